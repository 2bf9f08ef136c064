/*
 * Shows a post's pages and keeps the state that its gestures and media share. Swipes and the
 * carousel both change page through one function, which tells the host, resets the zoom and then
 * renders the new page. Zoom, video and audio state come back up through callbacks, and each of
 * them can switch swiping off.
 */
import { startTransition, useEffect, useRef, useState } from 'react';
import { Mobile1upBridge } from '../bridge/mobile_1up_bridge';
import { useIsOnline } from '../library/use_is_online';
import { FeatureFlagsContainer } from '../services/containers/feature_flags_container';
import { LoggingContainer } from '../services/containers/logging_container';
import { NetworkConnectionContainer } from '../services/containers/network_connection_container';
import { getMobileWeviewLogger } from '../services/containers/webview_logger';
import type { ErrorAlert } from './areas/page_areas';
import { PanZoom, type PanZoomHandle } from './gestures/pan_zoom';
import { Swipeable } from './gestures/swipeable';
import type { OneUpData } from './one_up_data';
import { findTappedArea } from './opening_tap';
import { type FeedItemRecord, pictureSizeOf } from './page/feed_item_record';
import { CollectionFeedItemCarousel } from './paging/collection_feed_item_carousel';

/**
 * Only the item is renamed. The other names must stay those of OneUpData, because the entry point
 * spreads them in.
 */
interface Mobile1upWrapperProps extends Omit<OneUpData, 'item'> {
  itemData: FeedItemRecord;
}

const UPDATE_REQUEST = {
  errorTitle: 'Update Orvane',
  errorMessage: 'Please update the Orvane app to use feature.',
};

/**
 * Taken out once for the module, so it is the same function in every render and the effect below
 * needs no dependencies.
 */
const { send } = Mobile1upBridge.helpers;
const logging = getMobileWeviewLogger(Mobile1upBridge);

/** A post in full screen, which tells the host whatever is done with it. */
export function Mobile1upWrapper({
  itemData,
  initialPageIndex = 0,
  initialClickInfo,
  featureFlags,
}: Mobile1upWrapperProps) {
  const pages = itemData.pages?.objects ?? [];
  // The record's own count wins over the number of pages held, even when it is 0. Turning pages
  // wraps by it: back from index 0 of 5 gives (0 - 1 + 5) % 5 = 4. A count of 0 would make that
  // NaN, which is why swiping is disabled then.
  const numPages = itemData.num_pages ?? pages.length;
  const panZoom = useRef<PanZoomHandle>(null);
  // An index without a page, such as 7 in a post of 3 or a negative one, opens the first page
  // instead.
  const [pageIndex, setPageIndex] = useState(pages[initialPageIndex] ? initialPageIndex : 0);
  // Runs ahead of the state, which waits for its transition. Two quick swipes from index 1 so
  // reach 2 and then 3; counted from the rendered index, both could end at 2.
  const latestIndex = useRef(pageIndex);
  // True until the first change of page, and never again after that.
  const [freshOpen, setFreshOpen] = useState(true);
  const [isZoomed, setIsZoomed] = useState(false);
  const [isPlayingVideo, setIsPlayingVideo] = useState(false);
  const [isAudioPlayerOpen, setIsAudioPlayerOpen] = useState(false);
  const isOnline = useIsOnline();
  useEffect(() => {
    send(null, 'didFinishLoading', null);
  }, []);

  function goToIndex(index: number) {
    send(null, 'didPage', { pageIndex: index });
    latestIndex.current = index;
    panZoom.current?.reset();
    // The next page is already gliding in: what is rendered for it must not hold it up.
    startTransition(() => {
      setPageIndex(index);
      setFreshOpen(false);
    });
  }

  /** Over the ends: behind the last page comes the first. */
  const turnPages = (by: number) => goToIndex((latestIndex.current + by + numPages) % numPages);

  // The zoom is toggled while the message is put together, since the toggle's result is what tells
  // the host the direction.
  const handleDoubleTap = () =>
    send(null, 'handleDoubleTap', { willZoom: panZoom.current?.toggle() });

  // The update texts are spread last, so they replace the error's own title and message while its
  // other fields stay.
  function requestErrorAlert(error: ErrorAlert) {
    const isFromNewerApp = error.errorType === 'UnrecognizedClickMapAction';
    send(null, 'errorAlertRequested', isFromNewerApp ? { ...error, ...UPDATE_REQUEST } : error);
  }

  return (
    <>
      <NetworkConnectionContainer isOnline={isOnline} />
      <LoggingContainer logging={logging} />
      <FeatureFlagsContainer featureFlags={featureFlags} />
      <PanZoom
        ref={panZoom}
        picture={pictureSizeOf(pages[pageIndex])}
        onZoomChange={(isNowZoomed) => startTransition(() => setIsZoomed(isNowZoomed))}
      >
        <Swipeable
          style={{ height: '100%' }}
          isSwipeDisabled={isZoomed || isPlayingVideo || isAudioPlayerOpen || numPages === 0}
          swipeFns={{ onSwipedLeft: () => turnPages(1), onSwipedRight: () => turnPages(-1) }}
        >
          <CollectionFeedItemCarousel
            style={{ height: '100%' }}
            item={itemData}
            pages={pages}
            activePayloadIndex={findTappedArea(pages[pageIndex], initialClickInfo)}
            animatePagingButtons={false}
            {...{ pageIndex, goToIndex, turnPages, freshOpen, isZoomed, requestErrorAlert }}
            onPress={(event) => send(event, 'handleOnPress', null)}
            onDoubleTap={handleDoubleTap}
            followExternalLink={(url) => send(null, 'followExternalLink', { externalUrl: url })}
            onPlayVideo={() => {
              setIsPlayingVideo(true);
              send(null, 'didPlayVideo', null);
            }}
            onStopVideo={() => {
              setIsPlayingVideo(false);
              send(null, 'didStopVideo', null);
            }}
            onOpenAudioPlayer={() => setIsAudioPlayerOpen(true)}
            onCloseAudioPlayer={() => setIsAudioPlayerOpen(false)}
          />
        </Swipeable>
      </PanZoom>
    </>
  );
}
