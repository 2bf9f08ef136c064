/*
 * An icon button whose click either opens an address or calls the caller's handler, and is
 * recorded as a usage event when one is named.
 */
import MuiIconButton, {
  type IconButtonProps as MuiIconButtonProps,
} from '@mui/material/IconButton';
import { openAddress } from './open_address';
import { type Instrumented, useInstrumented } from './use_instrumented';

export type IconButtonProps = MuiIconButtonProps &
  Instrumented & {
    /** Opened by a click, which then never reaches `onClick`. */
    href?: string;
    target?: string;
  };

export function IconButton({
  instrument,
  eventProperties,
  onClick,
  href,
  target,
  ...props
}: IconButtonProps) {
  // An empty `href` counts as none, so `onClick` is kept; `target` matters only beside an `href`.
  const handleClick = useInstrumented(href ? () => openAddress(href, target) : onClick, {
    instrument,
    eventProperties,
  });
  return <MuiIconButton {...props} onClick={handleClick} />;
}
