/*
 * Puts a carousel of page pictures into the audience dialog, which does the asking and the loading
 * of the options. The only state here is the page in view; the chosen scopes pass straight through
 * to the caller.
 */
import { useState } from 'react';
import { Carousel } from '../../../library/navigation/carousel';
import { FlexImage } from '../../../library/views/flex_image';
import { trackScreen } from '../../../services/analytics/tracking';
import { useTranslation } from '../../../services/texts/i18n';
import type { PostDestination } from '../upload/post_destination';
import { AudienceDialog, type AudienceDialogFrame } from './audience_dialog';

interface SavePostDialogProps extends AudienceDialogFrame {
  destination: PostDestination;
  /**
   * A page without a picture keeps its place, so the page numbers in the labels still fit.
   */
  thumbnailUrls: (string | undefined)[];
  onSavePost(choice: { chosenScopes: string[] }): void;
}

/** Shows the pages once more, and asks with whom they are shared. */
export const SavePostDialog = trackScreen('savePostDialog')(function SavePostDialog({
  thumbnailUrls,
  onSavePost,
  ...props
}: SavePostDialogProps) {
  const { t } = useTranslation('creativeTools');
  // Counts from 0, while the label of a picture counts from 1: index 0 is read out as "Page 1".
  const [pageIndex, setPageIndex] = useState(0);
  // The spread comes first, so the titles and `onChoose` that are set here win over anything
  // passed in.
  return (
    <AudienceDialog
      {...props}
      title={t('savePostDialogTitle')}
      submitTitle={t('savePostDialogSaveButton')}
      onChoose={(chosenScopes) => onSavePost({ chosenScopes })}
    >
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
    </AudienceDialog>
  );
});
