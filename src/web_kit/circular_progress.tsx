import MuiCircularProgress, { type CircularProgressProps } from '@mui/material/CircularProgress';

interface Diagnostics {
  /** Says in the code what is being waited for. It is never shown. */
  debugMessage?: string;
  debugInline?: boolean;
}

export function CircularProgress({
  debugMessage,
  debugInline,
  ...props
}: CircularProgressProps & Diagnostics) {
  return <MuiCircularProgress aria-label="Loading" {...props} />;
}
