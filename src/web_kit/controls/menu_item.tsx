/*
 * MUI's menu item with a click that also records the usage event named by `instrument`, if there
 * is one.
 */
import MuiMenuItem, { type MenuItemProps } from '@mui/material/MenuItem';
import { type Instrumented, useInstrumented } from './use_instrumented';

export function MenuItem({
  instrument,
  eventProperties,
  onClick,
  ...props
}: MenuItemProps & Instrumented) {
  const handleClick = useInstrumented(onClick, { instrument, eventProperties });
  return <MuiMenuItem {...props} onClick={handleClick} />;
}
