/*
 * Wraps MUI's card action area so that a click also records the usage event named by `instrument`,
 * even without an `onClick`.
 */
import CardActionArea, { type CardActionAreaProps } from '@mui/material/CardActionArea';
import { type Instrumented, useInstrumented } from './use_instrumented';

export function CoreCardActionArea({
  instrument,
  eventProperties,
  onClick,
  ...props
}: CardActionAreaProps & Instrumented) {
  const handleClick = useInstrumented(onClick, { instrument, eventProperties });
  return <CardActionArea {...props} onClick={handleClick} />;
}
