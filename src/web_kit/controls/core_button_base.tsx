import ButtonBase, { type ButtonBaseProps } from '@mui/material/ButtonBase';
import type { ElementType } from 'react';
import { useRouteLink } from './route_link';
import { type Instrumented, useInstrumented } from './use_instrumented';

export type CoreButtonBaseProps = ButtonBaseProps &
  Instrumented & {
    /** What is rendered in place of a button. */
    component?: ElementType;
    /** A path of the page's router, gone to after `onClick`. */
    to?: string;
  };

export function CoreButtonBase({
  instrument,
  eventProperties,
  onClick,
  to,
  ...props
}: CoreButtonBaseProps) {
  const handleClick = useInstrumented(onClick, { instrument, eventProperties });
  const link = useRouteLink(to);
  return <ButtonBase focusRipple {...props} {...link} onClick={handleClick} />;
}
