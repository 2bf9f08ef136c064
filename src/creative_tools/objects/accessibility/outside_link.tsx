import Link, { type LinkProps } from '@mui/material/Link';

/** Opens in a window of its own, so that the drawing stays. */
export function OutsideLink(props: LinkProps) {
  return <Link target="_blank" rel="noopener noreferrer" {...props} />;
}
