/*
 * Sets a dialog's heading and its close button side by side: the title takes the remaining width
 * and breaks long words, so the button keeps its place.
 */
import DialogTitle from '@mui/material/DialogTitle';
import { Box } from '../../web_kit/box';
import { CloseDialogButton } from '../../web_kit/controls/close_dialog_button';

export function ClosableDialogTitle({ title, onClose }: { title: string; onClose(): void }) {
  return (
    <Box sx={{ alignItems: 'flex-start' }}>
      <DialogTitle sx={{ flex: 1, minWidth: 0, paddingRight: 0, overflowWrap: 'anywhere' }}>
        {title}
      </DialogTitle>
      <Box sx={{ padding: 1 }}>
        <CloseDialogButton onClose={onClose} />
      </Box>
    </Box>
  );
}
