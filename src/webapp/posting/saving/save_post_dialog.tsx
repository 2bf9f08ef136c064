import DialogContent from '@mui/material/DialogContent';
import DialogTitle from '@mui/material/DialogTitle';
import { type FormEvent, useEffect, useState } from 'react';
import { Carousel } from '../../../library/navigation/carousel';
import { FlexImage } from '../../../library/views/flex_image';
import { trackScreen, useTracking } from '../../../services/analytics/tracking';
import { useTranslation } from '../../../services/texts/i18n';
import { useAlert } from '../../../web_kit/alerts/use_alert';
import { Box } from '../../../web_kit/box';
import { CoreButton } from '../../../web_kit/controls/core_button';
import { Dialog, type DialogProps } from '../../../web_kit/dialog';
import { CloseDialogButton } from '../../widgets/close_dialog_button';
import { ProgressDialog } from '../../widgets/progress_dialog';
import { classIdOf, type PostDestination } from '../upload/post_destination';
import { useScopePicker } from './use_scope_picker';

const contentLayout = {
  paddingTop: 0,
  // On a low screen, such as a phone held sideways, Save stays in sight beside the pages.
  '@media (max-height: 640px) and (orientation: landscape)': {
    display: 'grid',
    gridTemplateColumns: 'repeat(2, minmax(0, 1fr))',
    alignItems: 'center',
    gap: 3,
  },
};

interface SavePostDialogProps extends Omit<DialogProps, 'open' | 'onClose'> {
  destination: PostDestination;
  thumbnailUrls: (string | undefined)[];
  onSavePost(choice: { chosenScopes: string[] }): void;
  onClose(): void;
}

/** Shows the pages once more, and asks with whom they are shared. */
export const SavePostDialog = trackScreen('savePostDialog')(function SavePostDialog({
  destination,
  thumbnailUrls,
  onSavePost,
  onClose,
  ...props
}: SavePostDialogProps) {
  const { t } = useTranslation('creativeTools');
  const { presentAlert } = useAlert();
  const { instrument } = useTracking();
  const [pageIndex, setPageIndex] = useState(0);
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
    if (chosenScopes) return onSavePost({ chosenScopes });
    presentAlert({
      title: t('savePostChooseScopeErrorTitle'),
      message: t('savePostChooseScopeErrorMessage'),
    });
  }

  if (scopePickerLoadingState === 'loading') {
    return <ProgressDialog shown flavor="circular" title="Preparing Post" />;
  }
  return (
    <Dialog
      fullWidth
      maxWidth="sm"
      {...props}
      open={scopePickerLoadingState === 'ready'}
      pageTitle={t('savePostDialogTitle')}
      onClose={onClose}
    >
      <Box sx={{ justifyContent: 'space-between', alignItems: 'center', paddingRight: 1 }}>
        <DialogTitle>{t('savePostDialogTitle')}</DialogTitle>
        <div>
          <CloseDialogButton onClose={onClose} />
        </div>
      </Box>
      <DialogContent sx={contentLayout}>
        <div>
          <Carousel
            items={thumbnailUrls}
            currentIndex={pageIndex}
            goToIndex={setPageIndex}
            showPagingDots
            renderItem={({ items, index }) => (
              <FlexImage
                source={items[index]}
                accessibilityLabel={`Page ${index + 1}`}
                aspectRatio={16 / 9}
                resizeMode="contain"
              />
            )}
          />
        </div>
        <form onSubmit={instrument('chooseSavePost', submit)}>
          {scopePicker}
          <CoreButton
            fullWidth
            type="submit"
            variant="contained"
            size="large"
            data-testid=":savePostButton"
            sx={{ marginTop: 2 }}
          >
            {t('savePostDialogSaveButton')}
          </CoreButton>
        </form>
      </DialogContent>
    </Dialog>
  );
});
