/*
 * Draws a page's picture in a box that measures itself, and lays over it either the page's own
 * video or its pressable areas. The measured view and the size of the picture together give the
 * layout, which places both the picture and the areas; until it exists the picture fills the box
 * and no areas are drawn. What plays or is pointed at lives in one media state, which the areas
 * receive and which also decides whether taps on the picture count.
 */
import { useState } from 'react';
import { StyleSheet } from '../library/discrete';
import { MeasuredView } from '../library/measured';
import type { PressEvent } from '../library/primitives/press_tracker';
import type { StyleValue } from '../library/primitives/style';
import { Video } from '../media/video_web';
import { useTranslation } from '../services/i18n';
import { resizableImageUrl } from '../webapp/kit/resizable_image_url';
import { type FeedItemPageRecord, pictureSizeOf } from './feed_item_record';
import { PageAreas, type PageSurroundings } from './page_areas';
import { layOutPage } from './page_layout';
import { PagePicture } from './page_picture';
import type { Size } from './picture_fit';
import { TapArea } from './tap_area';
import { usePageMedia } from './use_page_media';

export interface CollectionFeedItemPageProps extends PageSurroundings {
  page: FeedItemPageRecord;
  itemId?: string;
  /** A page that is only about to be seen has no more than its picture. */
  isCurrent?: boolean;
  /** The area that was tapped to open the page. Its video plays at once. */
  activePayloadIndex?: number;
  /** The side of the square for which a small view asks the picture. */
  feedThumbnailImageSize?: number;
  onPress?: (event: PressEvent) => void;
  onDoubleTap?: () => void;
  onPageImageLoaded?: () => void;
  style?: StyleValue;
}

const FILL_PARENT = { height: '100%', width: '100%', overflow: 'hidden' } as const;

/** One page of a post: its picture, and whatever can be pressed on it. */
export function CollectionFeedItemPage({
  page,
  itemId,
  isCurrent = true,
  activePayloadIndex,
  feedThumbnailImageSize = 0,
  onPress,
  onDoubleTap,
  onPageImageLoaded,
  style,
  ...surroundings
}: CollectionFeedItemPageProps) {
  // These three are only read here. `surroundings` goes on whole to `PageAreas`, so a prop taken
  // out of it in the parameter list no longer reaches the areas.
  const { index, numPages, is1upView } = surroundings;
  const { t } = useTranslation('accessibility');
  // This starts afresh when the page, `isCurrent` or the opening area changes, so an instance can
  // be given another page without carrying over what played.
  const media = usePageMedia(page, isCurrent, activePayloadIndex);
  const [view, setView] = useState<Size>();
  const [loadedSize, setLoadedSize] = useState<Size>();

  // The size in the record wins, and the loaded one only fills in for a record without any. Such a
  // page gets its layout, and with it its areas, after `onLoad` has set the size and caused
  // another render.
  const pictureSize = pictureSizeOf(page) ?? loadedSize;
  const layout = pictureSize && view && layOutPage(pictureSize, view);
  // `index` counts from zero: with `index` 0 and `numPages` 3 the label is made for page 1. A
  // single page gets the label without a number.
  const label = numPages > 1 ? t('pagedPost', { page: index + 1 }) : t('post');
  const logData = { itemId, itemPageId: page.item_page_id };
  const picture = is1upView
    ? page.composite_image_url
    : resizableImageUrl(
        feedThumbnailImageSize,
        feedThumbnailImageSize,
        page.composite_image_resizable_url,
      );
  // When this is false `TapArea` gets no `onPress`, so single taps are not reported from a page
  // that is not current, has its own video or is playing the video of an area.
  const hasTaps = isCurrent && !page.video_url && !media.isVideoActive;
  return (
    <MeasuredView
      style={[FILL_PARENT, style]}
      accessibilityLabel={label}
      onMeasure={({ width, height }) => setView({ width, height })}
    >
      <TapArea
        onPress={hasTaps ? onPress : undefined}
        onDoubleTap={onDoubleTap}
        endOther={media.focusedKey && (() => media.change({ focusedKey: undefined }))}
      >
        <PagePicture
          address={picture}
          testID={isCurrent ? `:item-${page.item_page_id}` : undefined}
          accessibilityLabel={label}
          style={layout ? { position: 'absolute', ...layout.picture } : StyleSheet.absoluteFill}
          logData={logData}
          onLoad={(size) => {
            setLoadedSize(size);
            onPageImageLoaded?.();
          }}
        />
      </TapArea>
      {isCurrent && page.video_url && (
        <Video
          style={StyleSheet.absoluteFill}
          sources={[{ src: page.video_url }]}
          poster={picture}
          controls
          autoplay={false}
          preload="none"
        />
      )}
      {isCurrent && !page.video_url && layout && (
        <PageAreas {...{ page, layout, media, logData, surroundings }} />
      )}
    </MeasuredView>
  );
}
