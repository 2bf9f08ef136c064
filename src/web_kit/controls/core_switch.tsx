import Switch, { type SwitchProps } from '@mui/material/Switch';
import { type Instrumented, useInstrumented } from './use_instrumented';

const checked = (color: 'primary' | 'secondary') => ({
  [`& .MuiSwitch-color${color === 'primary' ? 'Primary' : 'Secondary'}.Mui-checked`]: {
    transform: 'translateX(20px)',
    color: 'common.white',
    '& + .MuiSwitch-track': {
      opacity: 1,
      backgroundColor: `${color}.dark`,
      borderColor: `${color}.dark`,
    },
  },
});

/** The compact look, by the keys of `classes`: a class of the caller's takes the place of its part. */
const compactLook = {
  root: {
    width: 40,
    height: 20,
    padding: 0,
    display: 'flex',
    // So small, it has no room for the ripple by which MUI shows the focus.
    '&:has(:focus-visible)': { outline: '2px solid', outlineOffset: 2, borderRadius: '10px' },
  },
  switchBase: { '& .MuiSwitch-switchBase': { padding: '2px', color: 'common.white' } },
  colorPrimary: checked('primary'),
  colorSecondary: checked('secondary'),
  thumb: {
    '& .MuiSwitch-thumb': { width: 14, height: 14, marginTop: '1px', boxShadow: 'none' },
  },
  track: {
    '& .MuiSwitch-track': {
      boxSizing: 'border-box',
      border: '1px solid',
      borderColor: 'grey.500',
      borderRadius: '10px',
      opacity: 1,
      backgroundColor: 'grey.600',
    },
  },
};

interface CoreSwitchProps extends SwitchProps, Instrumented {
  /** False gives MUI's own look. */
  useUpdatedStyling?: boolean;
}

export function CoreSwitch({
  instrument,
  eventProperties,
  onChange,
  useUpdatedStyling = true,
  sx,
  ...props
}: CoreSwitchProps) {
  const handleChange = useInstrumented(onChange, { instrument, eventProperties });
  const isReplaced = (part: string) => part in (props.classes ?? {});
  const look = Object.entries(compactLook).flatMap(([part, style]) =>
    useUpdatedStyling && !isReplaced(part) ? [style] : [],
  );
  return (
    <Switch {...props} sx={[...look, ...(Array.isArray(sx) ? sx : [sx])]} onChange={handleChange} />
  );
}
