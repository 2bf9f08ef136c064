import { Box } from '../../web_kit/box';
import { CircularProgress } from '../../web_kit/circular_progress';

/** Fills what is left of a pane whose content is loading. */
export function CenteredSpinner({ size }: { size?: number }) {
  return (
    <Box sx={{ flex: 1, padding: 2, alignItems: 'center', justifyContent: 'center' }}>
      <CircularProgress size={size} />
    </Box>
  );
}
