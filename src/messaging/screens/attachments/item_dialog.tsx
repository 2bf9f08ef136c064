/*
 * Draws the full view of an attached item: a collection as pages that zoom and swipe, a text as a
 * scrolling note. The item and its page state come from the caller, and turning a page goes back
 * there through goToPage. Zoom, a playing video and an open audio player each switch swiping off,
 * so that a drag then turns no page.
 */
import { useId, useState } from 'react';
import { Swipeable } from '../../../one_up/gestures/swipeable';
import {
  type FeedItemPageRecord,
  type FeedItemRecord,
  pictureSizeOf,
} from '../../../one_up/page/feed_item_record';
import { useTranslation } from '../../../services/texts/i18n';
import { Box } from '../../../web_kit/box';
import { Dialog } from '../../../web_kit/dialog';
import { ItemType } from '../../../webapp/session/shared_enums';
import type { Item } from '../../core/records';
import { DialogHeader } from '../dialog_header';
import { CollectionFeedItem, hasFooter } from './item_view/collection_feed_item';
import { MODAL_ITEM_SIZE, THUMBNAIL_SIZE } from './item_view/layout';
import { NoteItemPage } from './item_view/note_item_page';
import { ZoomWrapper } from './item_view/zoom_wrapper';
import type { ItemPages } from './use_item_pages';

interface PagesProps {
  itemPages: ItemPages;
  /** The area whose video plays as the dialog opens. */
  activePayloadIndex?: number;
}

interface ItemDialogProps extends PagesProps {
  item: Item;
  onClose(): void;
}

/** An attached item in full size. It is open for as long as it is mounted. */
export function ItemDialog({ item, onClose, ...pages }: ItemDialogProps) {
  const { t } = useTranslation('messaging');
  const titleId = useId();
  return (
    <Dialog
      open
      maxWidth="xl"
      transitionDuration={0}
      pageTitle={t('common:attachment')}
      aria-labelledby={titleId}
      slotProps={{ paper: { sx: PAPER } }}
      onClose={() => onClose()}
    >
      <DialogHeader titleId={titleId} title={t('messageAttachment')} onClose={onClose} />
      <Box sx={{ flexDirection: 'column', height: MODAL_ITEM_SIZE.height, minHeight: 0 }}>
        {item.primaryType === ItemType.COLLECTION && <ZoomablePages {...pages} />}
        {item.primaryType === ItemType.TEXT && (
          <NoteItemPage height="100%" text={item.text} audioCaptionUrl={item.audioCaptionUrl} />
        )}
      </Box>
    </Dialog>
  );
}

/**
 * The content box asks for the modal's full height and the header comes on top of that. This
 * maxHeight caps the sum at 16px less than the container, and minHeight: 0 on the content box lets
 * it shrink where the sum is too tall.
 */
const PAPER = { width: MODAL_ITEM_SIZE.width, maxHeight: 'calc(100% - 16px)', m: 0 };

/** The page takes what its caption leaves: a finger that zooms can't scroll as well. */
const FILL = { flex: 1, height: 'auto', minHeight: 0 } as const;

function ZoomablePages({ itemPages, activePayloadIndex }: PagesProps) {
  const { itemRecord, pages, pageIndex, goToPage } = itemPages;
  // Set and cleared by the carousel's callbacks alone, like the flag below: a player that ended
  // without its callback would leave swiping off.
  const [isPlayingVideo, setIsPlayingVideo] = useState(false);
  const [isAudioPlayerOpen, setIsAudioPlayerOpen] = useState(false);
  // Taken from the item, as pages may hold just the first one until the rest is loaded.
  // toFeedItemRecord gives at least 1, so the remainder below has a divisor.
  const count = itemRecord.num_pages;
  // Wraps at both ends; adding count keeps the sum from going negative. Of 5 pages, a step of -1
  // from index 0 gives (0 - 1 + 5) % 5 = 4, and a step of 1 from index 4 gives 10 % 5 = 0.
  const turnPages = (by: number) => goToPage((pageIndex + by + count) % count);
  return (
    <ZoomWrapper picture={pictureToPan(itemRecord, pages[pageIndex])}>
      {(isZoomed) => (
        <Swipeable
          style={{ height: '100%' }}
          isSwipeDisabled={isZoomed || isPlayingVideo || isAudioPlayerOpen}
          swipeFns={{ onSwipedLeft: () => turnPages(1), onSwipedRight: () => turnPages(-1) }}
        >
          <CollectionFeedItem
            {...{ pages, pageIndex, activePayloadIndex, isZoomed }}
            item={itemRecord}
            style={FILL}
            feedThumbnailImageSize={THUMBNAIL_SIZE}
            onPage={goToPage}
            onPlayVideo={() => setIsPlayingVideo(true)}
            onStopVideo={() => setIsPlayingVideo(false)}
            onOpenAudioPlayer={() => setIsAudioPlayerOpen(true)}
            onCloseAudioPlayer={() => setIsAudioPlayerOpen(false)}
          />
        </Swipeable>
      )}
    </ZoomWrapper>
  );
}

/** A page that has the dialog to itself is panned up to its edges, not into the blank beside it. */
const pictureToPan = (item: FeedItemRecord, page: FeedItemPageRecord | undefined) =>
  page && hasFooter(item, page) ? undefined : pictureSizeOf(page);
