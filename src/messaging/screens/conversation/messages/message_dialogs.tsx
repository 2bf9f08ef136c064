/**
 * The two questions of the message menu. Each closes at once, before the server has answered, and a
 * failure is told by an alert. The message may have left the page by then.
 */

import { mdiAccountCancel, mdiAccountCheck, mdiDeleteOutline } from '@mdi/js';
import DialogActions from '@mui/material/DialogActions';
import DialogContent from '@mui/material/DialogContent';
import DialogTitle from '@mui/material/DialogTitle';
import Typography from '@mui/material/Typography';
import type { ReactNode } from 'react';
import type { RequestState } from '../../../../services/request_state';
import { useTranslation } from '../../../../services/texts/i18n';
import { useAlert } from '../../../../web_kit/alerts/use_alert';
import { CoreButton } from '../../../../web_kit/controls/core_button';
import { Dialog } from '../../../../web_kit/dialog';
import { PathIcon } from '../../../../web_kit/path_icon';
import type { Person } from '../../../core/records';
import { useMessagingActions } from '../../../core/use_messaging';

/**
 * These ids tie the title and the text to the dialog's aria attributes. They are fixed, which
 * relies on one such dialog being open at a time.
 */
const TITLE_ID = 'confirm-dialog-title';
const DESCRIPTION_ID = 'confirm-dialog-description';

/**
 * The icon stands for what the action will do and not for the present state: a blocked person gets
 * the check mark, because the action unblocks.
 */
export const BlockIcon = ({ isBlocked }: { isBlocked: boolean }) => (
  <PathIcon path={isBlocked ? mdiAccountCheck : mdiAccountCancel} />
);

/**
 * Only supplies texts and the action. The promise of removeMessage goes back to ConfirmDialog,
 * which looks at its result.
 */
export function RemoveDialog({ messageId, onClose }: { messageId: string; onClose(): void }) {
  const { t } = useTranslation('messaging');
  const { removeMessage } = useMessagingActions();
  return (
    <ConfirmDialog
      title={t('removeMessage.confirmationTitle')}
      text={t('removeMessage.confirmationText')}
      confirmLabel={t('removeMessage.confirmationButton')}
      confirmIcon={<PathIcon path={mdiDeleteOutline} />}
      isDestructive
      cancelInstrument="removeMessageCancelButtonClick"
      confirmInstrument="removeMessageConfirmationButtonClick"
      onConfirm={() => removeMessage(messageId)}
      onClose={onClose}
    />
  );
}

interface BlockDialogProps {
  person: Person;
  /**
   * The state before the action. When true, the dialog asks about unblocking.
   */
  isBlocked: boolean;
  onClose(): void;
}

/**
 * Serves both directions. For a blocked person the texts come from unblockUser, the button has the
 * primary colour and the update is sent with false. Otherwise they come from blockUser, the button
 * has the error colour and the update is sent with true.
 */
export function BlockDialog({ person, isBlocked, onClose }: BlockDialogProps) {
  const { t } = useTranslation('messaging');
  const { updateUserBlockStatus } = useMessagingActions();
  // A person without a name leaves an empty place in the texts.
  const name = person.displayName ?? '';
  // Joins the direction and the part into one key: a blocked person and "confirmationText" give
  // "unblockUser.confirmationText". The display name fills both placeholders, so a text may use
  // either.
  const say = (
    key: 'confirmationTitle' | 'confirmationText' | 'confirmationSubtext' | 'confirmationButton',
  ) =>
    t(`${isBlocked ? 'unblockUser' : 'blockUser'}.${key}`, {
      blockeeName: name,
      blockeeFirstName: name,
    });
  return (
    <ConfirmDialog
      title={say('confirmationTitle')}
      text={say('confirmationText')}
      subtext={say('confirmationSubtext')}
      confirmLabel={say('confirmationButton')}
      confirmIcon={<BlockIcon isBlocked={isBlocked} />}
      isDestructive={!isBlocked}
      cancelInstrument="blockUserCancelButtonClick"
      confirmInstrument="updateBlockStatusConfirmationClick"
      onConfirm={() => updateUserBlockStatus(person.id, !isBlocked)}
      onClose={onClose}
    />
  );
}

interface ConfirmDialogProps {
  title: string;
  text: string;
  subtext?: string;
  confirmLabel: string;
  confirmIcon: ReactNode;
  isDestructive: boolean;
  cancelInstrument: string;
  confirmInstrument: string;
  /**
   * Tells of a failure by the error in the state it resolves with. Undefined, or a state without
   * an error, counts as done.
   */
  onConfirm(): Promise<RequestState | undefined>;
  onClose(): void;
}

/**
 * The frame shared by both questions. It has no open state: it is open as long as it is mounted,
 * and onClose must make the parent stop rendering it.
 */
function ConfirmDialog({
  title,
  text,
  subtext,
  onConfirm,
  onClose,
  ...buttons
}: ConfirmDialogProps) {
  const { t } = useTranslation('common');
  const { presentApiError } = useAlert();

  // Uses no state of the dialog, so it can finish after the dialog is gone. It hands itself to the
  // alert along with the error, so that the request can be repeated, and a repeat that fails is
  // reported in the same way.
  async function confirm(): Promise<void> {
    const requestState = await onConfirm();
    if (requestState?.error) presentApiError('userAction', requestState.error, confirm);
  }

  // The confirm button takes the focus on opening, so the Enter key confirms at once. The cancel
  // button and the dialog's own ways of closing lead to the same onClose, without a request.
  return (
    <Dialog
      open
      aria-labelledby={TITLE_ID}
      aria-describedby={DESCRIPTION_ID}
      onClose={onClose}
      slotProps={{ paper: { sx: { maxWidth: 365, m: 2, textAlign: 'center' } } }}
    >
      <DialogTitle id={TITLE_ID} style={{ fontSize: 24, fontWeight: 700, lineHeight: 1.3 }}>
        {title}
      </DialogTitle>
      {/* A long name leaves the text no room of its own, so the dialog scrolls as a whole. */}
      <DialogContent sx={{ flex: 'none' }}>
        <Typography id={DESCRIPTION_ID}>{text}</Typography>
        {subtext && (
          <Typography variant="caption" component="p" sx={{ mt: 1 }}>
            {subtext}
          </Typography>
        )}
      </DialogContent>
      <DialogActions sx={{ justifyContent: 'space-between', px: 3, pb: 2 }}>
        <CoreButton
          data-testid=":cancelDialogButton"
          variant="outlined"
          instrument={buttons.cancelInstrument}
          eventProperties={{ didRemove: false }}
          onClick={onClose}
        >
          {t('cancelButtonTitle')}
        </CoreButton>
        <CoreButton
          autoFocus
          data-testid=":confirmDialogButton"
          variant="contained"
          color={buttons.isDestructive ? 'error' : 'primary'}
          startIcon={buttons.confirmIcon}
          instrument={buttons.confirmInstrument}
          eventProperties={{ didRemove: true }}
          onClick={() => {
            // Deliberately not awaited, so the dialog closes within the same click. The request is
            // started first, before onClose lets the parent remove the dialog.
            confirm();
            onClose();
          }}
        >
          {buttons.confirmLabel}
        </CoreButton>
      </DialogActions>
    </Dialog>
  );
}
