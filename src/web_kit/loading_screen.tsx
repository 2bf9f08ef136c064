import { Box } from './box';
import { CircularProgress } from './circular_progress';

interface LoadingScreenProps {
  /** Says in the code what is being waited for. It is never shown. */
  debugMessage?: string;
}

export function LoadingScreen({ debugMessage }: LoadingScreenProps) {
  return (
    <Box sx={{ position: 'fixed', inset: 0, alignItems: 'center', justifyContent: 'center' }}>
      <CircularProgress debugMessage={debugMessage} />
    </Box>
  );
}
