/*
 * Shows an activity's instructions in a dialog. The `activity` prop gives the ids and the name,
 * while the card gets its post from the post store; as long as the store has none, a spinner takes
 * the card's place.
 */
import DialogContent from '@mui/material/DialogContent';
import { CloseDialogButton } from '../../web_kit/controls/close_dialog_button';
import { Dialog } from '../../web_kit/dialog';
import { ActivityInstructionsCard } from '../posts/activity_post_card';
import type { PostRecord } from '../posts/post_record';
import { usePostStore } from '../posts/use_post_store';
import { CenteredSpinner } from '../widgets/centered_spinner';

interface ActivityInstructionsDialogProps {
  activity: PostRecord;
  onClose(): void;
}

export function ActivityInstructionsDialog({ activity, onClose }: ActivityInstructionsDialogProps) {
  // A sign-out empties the stores, and a card without its post would take the drawing down with it.
  const [{ post }] = usePostStore(activity.post_id, { classId: activity.class_id });
  // Undefined for a record that holds just an id and a type, as `EditPostPage` may pass; the
  // dialog then has no title.
  const name = activity.main_content?.name;
  return (
    <Dialog
      open
      fullWidth
      maxWidth="lg"
      pageTitle={name}
      slotProps={{ paper: { 'aria-label': name } }}
      onClose={onClose}
    >
      <CloseDialogButton onClose={onClose} />
      <DialogContent sx={{ padding: 2, paddingTop: 0.5 }}>
        {post ? <ActivityInstructionsCard post={post} /> : <CenteredSpinner />}
      </DialogContent>
    </Dialog>
  );
}
