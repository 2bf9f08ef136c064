import ButtonBase from '@mui/material/ButtonBase';
import Tooltip, { type TooltipProps } from '@mui/material/Tooltip';
import { type ReactNode, useState } from 'react';
import { LightButton } from './light_button';

const OPEN_MS = 3000;

interface TapTooltipProps extends Omit<TooltipProps, 'children'> {
  children?: ReactNode;
}

/** A tooltip that also opens by a tap, for as long as it takes to read a few words. */
export function TapTooltip({ children, ...props }: TapTooltipProps) {
  const [isOpen, setOpen] = useState(false);
  const open = () => setOpen(true);
  const close = () => setOpen(false);
  return (
    <LightButton
      aria-label={typeof props.title === 'string' ? props.title : undefined}
      effects={(serving) => (
        <Tooltip open={isOpen} onOpen={open} onClose={close} leaveTouchDelay={OPEN_MS} {...props}>
          <ButtonBase {...serving} />
        </Tooltip>
      )}
      onClick={() => {
        open();
        // Not put off by a further tap.
        setTimeout(close, OPEN_MS);
      }}
    >
      {children}
    </LightButton>
  );
}
