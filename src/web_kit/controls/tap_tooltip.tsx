import Tooltip, { type TooltipProps } from '@mui/material/Tooltip';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { LightButton } from './light_button';

const OPEN_MS = 3000;
/** A mouse that only passes, or under which the page scrolls, opens nothing. */
const HOVER_MS = 100;

interface TapTooltipProps extends Omit<TooltipProps, 'children' | 'title'> {
  title: string;
  children?: ReactNode;
}

/**
 * A tooltip that also opens by a tap, for as long as it takes to read a few words. It is made when it is
 * first wanted: a list has hundreds of them.
 */
export function TapTooltip({ title, children, ...props }: TapTooltipProps) {
  const [anchorEl, setAnchorEl] = useState<HTMLElement>();
  const [isOpen, setOpen] = useState(false);
  const hover = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(hover.current), []);
  const open = (button: HTMLElement) => {
    setAnchorEl(button);
    setOpen(true);
  };
  const close = () => {
    clearTimeout(hover.current);
    setOpen(false);
  };
  return (
    <LightButton
      aria-label={title}
      onMouseEnter={({ currentTarget }) => {
        hover.current = setTimeout(open, HOVER_MS, currentTarget);
      }}
      onMouseLeave={close}
      onFocus={({ currentTarget }) => {
        if (currentTarget.matches(':focus-visible')) open(currentTarget);
      }}
      onBlur={close}
      onClick={({ currentTarget }) => {
        open(currentTarget);
        // Not put off by a further tap.
        setTimeout(close, OPEN_MS);
      }}
    >
      {children}
      {anchorEl && (
        <Tooltip
          title={title}
          open={isOpen}
          onClose={close}
          slotProps={{ popper: { anchorEl } }}
          {...props}
        >
          <span />
        </Tooltip>
      )}
    </LightButton>
  );
}
