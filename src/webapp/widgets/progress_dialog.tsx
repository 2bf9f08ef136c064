/*
 * Shows a titled dialog with a round or a straight progress indicator for as long as the caller
 * keeps it open. One title element names both the dialog and the indicator for assistive
 * technology.
 */
import DialogContent from '@mui/material/DialogContent';
import DialogTitle from '@mui/material/DialogTitle';
import LinearProgress from '@mui/material/LinearProgress';
import { CircularProgress } from '../../web_kit/circular_progress';
import { Dialog } from '../../web_kit/dialog';

const TITLE_ID = 'progress-dialog-title';

export interface ProgressDialogProps {
  flavor: 'circular' | 'linear';
  shown: boolean;
  title: string;
  determinate?: boolean;
  /** From 0 to 100. */
  progress?: number;
}

export function ProgressDialog({
  flavor,
  shown,
  title,
  determinate,
  progress = 0,
}: ProgressDialogProps) {
  // The value is handed on only with determinate; without it, progress is ignored and the
  // indicator keeps its default variant. Determinate without a progress stands at 0.
  const indicator = {
    'aria-labelledby': TITLE_ID,
    ...(determinate && ({ variant: 'determinate', value: progress } as const)),
  };
  return (
    <Dialog open={shown} fullWidth maxWidth="xs" pageTitle={title} aria-labelledby={TITLE_ID}>
      <DialogTitle id={TITLE_ID} align="center">
        {title}
      </DialogTitle>
      <DialogContent sx={{ display: 'flex', justifyContent: 'center', overflow: 'hidden' }}>
        {flavor === 'circular' ? (
          <CircularProgress {...indicator} />
        ) : (
          <LinearProgress {...indicator} sx={{ width: '100%' }} />
        )}
      </DialogContent>
    </Dialog>
  );
}
