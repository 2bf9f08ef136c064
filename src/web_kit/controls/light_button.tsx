import { styled } from '@mui/material/styles';
import type { ComponentProps } from 'react';
import { type Instrumented, useInstrumented } from './use_instrumented';

/**
 * A button for long lists, whose rows come while a finger scrolls: it costs little more than its element.
 * Where the kit's other buttons ripple, this one is shaded.
 */
export function LightButton({
  instrument,
  eventProperties,
  onClick,
  ...props
}: ComponentProps<'button'> & Instrumented) {
  const handleClick = useInstrumented(onClick, { instrument, eventProperties });
  return <PlainButton type="button" {...props} onClick={handleClick} />;
}

const PlainButton = styled('button')(({ theme: { palette } }) => ({
  display: 'inline-flex',
  alignItems: 'center',
  justifyContent: 'center',
  boxSizing: 'border-box',
  margin: 0,
  border: 0,
  padding: 0,
  outline: 0,
  background: 'none',
  color: 'inherit',
  font: 'inherit',
  verticalAlign: 'middle',
  cursor: 'pointer',
  userSelect: 'none',
  WebkitTapHighlightColor: 'transparent',
  '&:active, &:focus-visible': { background: palette.action.focus },
}));
