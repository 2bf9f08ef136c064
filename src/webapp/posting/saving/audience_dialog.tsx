import DialogContent from '@mui/material/DialogContent';
import { type FormEvent, type ReactNode, useEffect } from 'react';
import { useTracking } from '../../../services/analytics/tracking';
import { useTranslation } from '../../../services/texts/i18n';
import { useAlert } from '../../../web_kit/alerts/use_alert';
import { CoreButton } from '../../../web_kit/controls/core_button';
import { Dialog, type DialogProps } from '../../../web_kit/dialog';
import { ClosableDialogTitle } from '../../widgets/closable_dialog_title';
import { ProgressDialog } from '../../widgets/progress_dialog';
import { classIdOf, type PostDestination } from '../upload/post_destination';
import { useScopePicker } from './use_scope_picker';

const contentLayout = {
  paddingTop: 0,
  // On a low screen, such as a phone held sideways, the button stays in sight beside the post.
  '@media (max-height: 640px) and (orientation: landscape)': {
    display: 'grid',
    gridTemplateColumns: 'repeat(2, minmax(0, 1fr))',
    alignItems: 'center',
    gap: 3,
  },
};

export interface AudienceDialogFrame extends Omit<DialogProps, 'open' | 'onClose'> {
  onClose(): void;
}

interface AudienceDialogProps extends AudienceDialogFrame {
  destination: PostDestination;
  title: string;
  submitTitle: string;
  /** Shown in place of the dialog, which keeps the choice for another try. */
  progressTitle?: string;
  /** A tap beside the dialog, as for putting the keyboard away, then doesn't close it. */
  hasUnsavedInput?: boolean;
  /** There is nothing to post yet. */
  isEmpty?: boolean;
  onChoose(scopes: string[]): void;
  /** The post, above the question. */
  children: ReactNode;
}

/** The last step of posting: asks with whom the post is shared. */
export function AudienceDialog({
  destination,
  title,
  submitTitle,
  progressTitle,
  hasUnsavedInput,
  isEmpty,
  onChoose,
  onClose,
  children,
  ...props
}: AudienceDialogProps) {
  const { t } = useTranslation('creativeTools');
  const { presentAlert } = useAlert();
  const { instrument } = useTracking();
  const { scopePicker, scopePickerLoadingState, chosenScopes } = useScopePicker({
    postId: destination.editPostId,
    classId: classIdOf(destination),
    inResponseToPostId: destination.inResponseToPostId,
  });

  useEffect(() => {
    if (scopePickerLoadingState === 'cancelled') onClose();
  }, [scopePickerLoadingState, onClose]);

  function submit(event: FormEvent) {
    event.preventDefault();
    if (chosenScopes) return onChoose(chosenScopes);
    presentAlert({
      title: t('savePostChooseScopeErrorTitle'),
      message: t('savePostChooseScopeErrorMessage'),
    });
  }

  if (scopePickerLoadingState === 'loading' || progressTitle) {
    return <ProgressDialog shown flavor="circular" title={progressTitle ?? 'Preparing Post'} />;
  }
  return (
    <Dialog
      fullWidth
      maxWidth="sm"
      {...props}
      open={scopePickerLoadingState === 'ready'}
      pageTitle={title}
      onClose={(_, reason) => {
        if (reason !== 'backdropClick' || !hasUnsavedInput) onClose();
      }}
    >
      <ClosableDialogTitle title={title} onClose={onClose} />
      <DialogContent sx={contentLayout}>
        {children}
        <form onSubmit={instrument('chooseSavePost', submit)}>
          {scopePicker}
          <CoreButton
            fullWidth
            type="submit"
            variant="contained"
            size="large"
            data-testid=":savePostButton"
            disabled={isEmpty}
            sx={{ marginTop: 2 }}
          >
            {submitTitle}
          </CoreButton>
        </form>
      </DialogContent>
    </Dialog>
  );
}
