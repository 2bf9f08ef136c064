import { useRef, useState } from 'react';
import { web_alert } from '../../../../library/dialogs/web_alert';
import type { FeedItemPageRecord, FeedItemRecord } from '../../../../one_up/page/feed_item_record';
import {
  CollectionFeedItemCarousel,
  type CollectionFeedItemCarouselProps,
} from '../../../../one_up/paging/collection_feed_item_carousel';
import { AttachmentButtons } from './attachment_buttons';
import { INLINE_ITEM_HEIGHT, ONE_UP_ITEM_HEIGHT } from './layout';
import { type CaptionTranslation, PageCaption } from './page_caption';

type CarouselProps = Pick<
  CollectionFeedItemCarouselProps,
  | 'item'
  | 'pages'
  | 'pageIndex'
  | 'onOpenItemModal'
  | 'activePayloadIndex'
  | 'feedThumbnailImageSize'
  | 'style'
  | 'isZoomed'
  | 'onPlayVideo'
  | 'onStopVideo'
  | 'onOpenAudioPlayer'
  | 'onCloseAudioPlayer'
  | 'onOneUpPageImageLoaded'
>;

interface CollectionFeedItemProps extends CarouselProps, CaptionTranslation {
  onPage(index: number): void;
  animateFeedItemPagingButtons?: boolean;
}

/** Controls that use the arrow keys themselves: in these, the keys don't turn the page. */
const PLAYER_CONTROLS = 'input, [role="slider"], .video-js';

/** Whether anything stands below the page. */
export const hasFooter = (item: FeedItemRecord, page: FeedItemPageRecord) =>
  Boolean(page.caption || page.audio_caption_url || item.attachment?.url);

/** An item's pages with their captions. With `onOpenItemModal` it is the small view that opens the full one. */
export function CollectionFeedItem({
  onPage,
  animateFeedItemPagingButtons,
  style,
  canShowTranslateButton,
  deviceService,
  isTranslated,
  isLoadingTranslation,
  onTranslate,
  translateMessage,
  ...carousel
}: CollectionFeedItemProps) {
  const { item, pages, pageIndex, onOpenItemModal } = carousel;
  const [freshOpen, setFreshOpen] = useState(true);
  const root = useRef<HTMLDivElement>(null);
  const page = pages[pageIndex];

  /** A conversation shows many items: the keys turn the one that has the focus, or whose dialog has. */
  function hasFocus({ target }: KeyboardEvent): boolean {
    const scope = root.current?.closest('[role="dialog"]')?.parentElement ?? root.current;
    if (!(target instanceof Element) || target.closest(PLAYER_CONTROLS)) return false;
    return scope?.contains(target) ?? false;
  }

  return (
    <div ref={root} style={COLUMN}>
      <CollectionFeedItemCarousel
        {...carousel}
        style={[{ height: onOpenItemModal ? INLINE_ITEM_HEIGHT : ONE_UP_ITEM_HEIGHT }, style]}
        freshOpen={freshOpen}
        goToIndex={(index) => {
          setFreshOpen(false);
          onPage(index);
        }}
        onPress={onOpenItemModal && (() => onOpenItemModal({ pageIndex }))}
        animatePagingButtons={animateFeedItemPagingButtons}
        hotkeyFilter={hasFocus}
        requestErrorAlert={({ errorTitle, errorMessage }) =>
          web_alert.error(errorTitle, errorMessage)
        }
      />
      {page && hasFooter(item, page) && (
        <div style={FOOTER}>
          <PageCaption
            {...{ item, page, canShowTranslateButton, deviceService, translateMessage }}
            {...{ isTranslated, isLoadingTranslation, onTranslate }}
          />
          <AttachmentButtons attachment={item.attachment} />
        </div>
      )}
    </div>
  );
}

const COLUMN = { display: 'flex', flexDirection: 'column', height: '100%' } as const;

/** In a box of a fixed height a long caption scrolls, and leaves most of the room to the page. */
const FOOTER = { flex: 'none', maxHeight: '40vh', paddingBottom: 10, overflowY: 'auto' } as const;
