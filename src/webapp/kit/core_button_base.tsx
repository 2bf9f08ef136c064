/*
 * Wraps the Material button base so that clicks go through instrumentation, and can turn it into a
 * route link.
 */
import ButtonBase, { type ButtonBaseProps } from '@mui/material/ButtonBase';
import { type ElementType, useContext } from 'react';
import { RouteLinkContext } from './route_link';
import { type Instrumented, useInstrumented } from './use_instrumented';

export type CoreButtonBaseProps = ButtonBaseProps<ElementType, { component?: ElementType }> &
  Instrumented & {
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
  const RouteLink = useContext(RouteLinkContext);
  const handleClick = useInstrumented(onClick, { instrument, eventProperties });
  // Spread after the caller's props: with a path, the route link replaces any component passed in;
  // without one, the caller's component stands.
  const link = to === undefined ? {} : { component: RouteLink, to };
  return <ButtonBase focusRipple {...props} {...link} onClick={handleClick} />;
}
