import Button, { type ButtonProps } from '@mui/material/Button';
import type { ElementType } from 'react';
import { openAddress } from './open_address';
import { useRouteLink } from './route_link';
import { type Instrumented, useInstrumented } from './use_instrumented';

export type CoreButtonProps = ButtonProps &
  Instrumented & {
    /** What is rendered in place of a button. */
    component?: ElementType;
    /** Opened by a click, which then never reaches `onClick`. */
    href?: string;
    target?: string;
    /** A path of the page's router, gone to after `onClick`. */
    to?: string;
  };

export function CoreButton({
  instrument,
  eventProperties,
  onClick,
  href,
  target,
  to,
  ...props
}: CoreButtonProps) {
  const handleClick = useInstrumented(href ? () => openAddress(href, target) : onClick, {
    instrument,
    eventProperties,
  });
  const link = useRouteLink(to);
  return <Button {...props} {...link} onClick={handleClick} />;
}
