import { useRef, useState } from 'react';
import { usePageEvent } from '../../library/event_dispatcher';
import type { PressEvent } from '../../library/primitives/press_tracker';
import { StyleSheet } from '../../library/style/discrete';
import { View } from '../../library/views/view';
import { Video } from '../../media/players/video_web';
import { resizableImageUrl } from '../../web_kit/resizable_image_url';
import { PageAreas, type PageSurroundings } from '../areas/page_areas';
import { STOP_AUDIO_EVENT } from '../areas/stop_audio_event';
import { TapArea } from '../areas/tap_area';
import { usePageMedia } from '../areas/use_page_media';
import { clickMapOf, type FeedItemPageRecord, pictureSizeOf } from '../page/feed_item_record';
import { MISSING_PICTURE_HEIGHT, MissingPicture } from '../page/missing_picture';
import { layOutPage } from '../page/page_layout';
import { PagePicture } from '../page/page_picture';
import type { Size } from '../page/picture_fit';
import { usePictureLoad } from '../page/use_picture_load';

export interface CollectionFeedItemPageProps extends PageSurroundings {
  page: FeedItemPageRecord;
  itemId?: string;
  /** The size of the room that the page has. */
  view: Size;
  /** What it is called, and what a tap on it does, for those who can't see it. */
  label: string;
  tapLabel: string;
  /** A page that is only about to be seen has no more than its picture. */
  isCurrent?: boolean;
  /** The area that was tapped to open the page. Its video plays at once. */
  activePayloadIndex?: number;
  /** The side of the square for which a small view asks the picture. */
  feedThumbnailImageSize?: number;
  onPress?: (event: PressEvent) => void;
  onDoubleTap?: () => void;
  onPageImageLoaded?: () => void;
}

const FILL_PARENT = { height: '100%', width: '100%', overflow: 'clip' } as const;

/** One page of a post: its picture, and whatever can be pressed on it. */
export function CollectionFeedItemPage({
  page,
  itemId,
  view,
  label,
  tapLabel,
  isCurrent = true,
  activePayloadIndex,
  feedThumbnailImageSize = 0,
  onPress,
  onDoubleTap,
  onPageImageLoaded,
  ...surroundings
}: CollectionFeedItemPageProps) {
  const { is1upView } = surroundings;
  const media = usePageMedia(page, isCurrent, activePayloadIndex);
  const [loadedSize, setLoadedSize] = useState<Size>();
  const video = useRef<HTMLVideoElement>(null);
  usePageEvent(STOP_AUDIO_EVENT, () => {
    if (video.current?.played.length === 0) video.current.pause();
  });

  const picture = is1upView
    ? page.composite_image_url
    : resizableImageUrl(
        feedThumbnailImageSize,
        feedThumbnailImageSize,
        page.composite_image_resizable_url,
      );
  const load = usePictureLoad(picture, isCurrent);
  const isPictureMissing = !page.video_url && (!picture || load.hasFailed);

  const pictureSize = pictureSizeOf(page) ?? loadedSize;
  const hasControls = clickMapOf(page).length > 0;
  const messageHeight = isPictureMissing && hasControls ? MISSING_PICTURE_HEIGHT : 0;
  const layout =
    pictureSize && layOutPage(pictureSize, { ...view, height: view.height - messageHeight });
  const logData = { itemId, itemPageId: page.item_page_id };
  return (
    <View style={FILL_PARENT} accessibilityLabel={label}>
      <TapArea
        accessibilityLabel={tapLabel}
        isButton={isCurrent && !page.video_url && !media.isVideoActive}
        onPress={onPress}
        onDoubleTap={onDoubleTap}
        endOther={media.focusedKey && (() => media.change({ focusedKey: undefined }))}
      >
        <PagePicture
          key={load.key}
          address={picture}
          testID={isCurrent ? `:item-${page.item_page_id}` : undefined}
          accessibilityLabel={label}
          style={layout ? { position: 'absolute', ...layout.picture } : StyleSheet.absoluteFill}
          // A neighbour arrives while the strip glides, and no frame may wait for its picture.
          decoding={isCurrent ? 'auto' : 'async'}
          logData={logData}
          onLoad={(size) => {
            if (!layout) setLoadedSize(size);
            onPageImageLoaded?.();
          }}
          onFail={load.onFail}
        />
      </TapArea>
      {isPictureMissing && (
        <MissingPicture
          hasAddress={Boolean(picture)}
          isAtLowerEdge={hasControls}
          onRetry={isCurrent ? load.retry : undefined}
        />
      )}
      {isCurrent && page.video_url && (
        <Video
          style={StyleSheet.absoluteFill}
          sources={[{ src: page.video_url }]}
          poster={picture}
          controls
          autoplay={false}
          preload="none"
          innerRef={(element) => {
            video.current = element;
          }}
        />
      )}
      {isCurrent && !page.video_url && layout && (
        <PageAreas {...{ page, layout, media, logData, surroundings }} />
      )}
    </View>
  );
}
