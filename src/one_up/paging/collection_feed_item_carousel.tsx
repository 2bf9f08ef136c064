import { type ComponentProps, useRef, useState } from 'react';
import { Carousel, type CarouselProps } from '../../library/navigation/carousel';
import type { PressEvent } from '../../library/primitives/press_tracker';
import type { StyleValue } from '../../library/primitives/style';
import { ActivityIndicator } from '../../library/status/activity_indicator';
import { Colors } from '../../library/style/colors';
import { StyleSheet } from '../../library/style/discrete';
import { Text } from '../../library/views/text';
import { View } from '../../library/views/view';
import type { ObjectLink } from '../../links/canvas_link_utils';
import { openWebLink } from '../../links/open_web_link';
import { useTranslation } from '../../services/texts/i18n';
import { describeLink } from '../areas/link_details';
import type { PageSurroundings } from '../areas/page_areas';
import type { ClickMapAction, FeedItemPageRecord, FeedItemRecord } from '../page/feed_item_record';
import { CollectionFeedItemPage } from './collection_feed_item_page';
import { PageStrip } from './page_strip';

type PlaybackReports = Pick<
  PageSurroundings,
  'onPlayVideo' | 'onStopVideo' | 'onOpenAudioPlayer' | 'onCloseAudioPlayer'
>;

export interface CollectionFeedItemCarouselProps extends PlaybackReports {
  item: FeedItemRecord;
  /** The pages known so far: there may be fewer than the item has. */
  pages: readonly FeedItemPageRecord[];
  pageIndex: number;
  goToIndex: (index: number) => void;
  /** Turns so many pages on or back, counted from the latest one, which may not be rendered yet. */
  turnPages?: (by: number) => void;
  requestErrorAlert: PageSurroundings['requestErrorAlert'];
  /** Whether no page has been turned yet. Only then the opening tap counts. */
  freshOpen: boolean;
  /** The area that the opening tap hit. */
  activePayloadIndex?: number;
  isZoomed?: boolean;
  onPress?: (event: PressEvent) => void;
  onDoubleTap?: () => void;
  /** Without it, links to the web open in a window of their own. */
  followExternalLink?: (url: string) => void;
  animatePagingButtons?: boolean;
  hotkeyFilter?: CarouselProps<unknown>['hotkeyFilter'];
  style?: StyleValue;
  /** Makes this a small view, in which whatever is pressed opens the full one. */
  onOpenItemModal?: (opening: { pageIndex: number; activePayloadIndex?: number }) => void;
  feedThumbnailImageSize?: number;
  /** Told once, of the first picture in the full view. */
  onOneUpPageImageLoaded?: () => void;
}

const styles = StyleSheet.create({
  waiting: { height: '100%' },
  empty: { alignItems: 'center', justifyContent: 'center' },
});

/** The pages of a post, one at a time. */
export function CollectionFeedItemCarousel({
  item,
  pages,
  pageIndex,
  goToIndex,
  turnPages = (by) => goToIndex(pageIndex + by),
  freshOpen,
  activePayloadIndex,
  followExternalLink = openWebLink,
  animatePagingButtons,
  hotkeyFilter,
  style,
  onOpenItemModal,
  onOneUpPageImageLoaded,
  ...surroundings
}: CollectionFeedItemCarouselProps) {
  const { t } = useTranslation('accessibility');
  const { isZoomed = false } = surroundings;
  const numPages = item.num_pages ?? pages.length;
  const is1upView = onOpenItemModal === undefined;
  const [startPageIndex] = useState(pageIndex);
  const hasLoadedPicture = useRef(false);

  const getPageIndexByLinkRefId = (linkRefId: string) =>
    item.pages?.objects.findIndex((page) => page.link_ref_id === linkRefId) ?? -1;

  function goToPage(index: number) {
    if (index >= 0 && index < numPages) goToIndex(index);
  }

  function followLink(link: ObjectLink) {
    const page = { index: pageIndex, numPages, getPageIndexByLinkRefId };
    const { url, linkedPageIndex = -1 } = describeLink(link, page);
    if (url) followExternalLink(url);
    else goToPage(linkedPageIndex);
  }

  function takeAction(action: ClickMapAction, areaIndex: number) {
    if (onOpenItemModal) {
      const isVideo = action.action === 'video';
      onOpenItemModal({ pageIndex, ...(isVideo && { activePayloadIndex: areaIndex }) });
    } else if (action.action === 'link') followLink(action.payload);
  }

  function reportFirstPicture() {
    if (!is1upView || hasLoadedPicture.current) return;
    hasLoadedPicture.current = true;
    onOneUpPageImageLoaded?.();
  }

  const renderPage: ComponentProps<typeof PageStrip>['children'] = ({ index, isCurrent, view }) => {
    const page = pages[index];
    if (!page) {
      return <ActivityIndicator size={50} color={Colors.primary} style={styles.waiting} />;
    }
    return (
      <CollectionFeedItemPage
        {...surroundings}
        {...{ page, index, numPages, is1upView, isCurrent, view }}
        {...{ takeAction, getPageIndexByLinkRefId }}
        label={numPages > 1 ? t('pagedPost', { page: index + 1 }) : t('post')}
        tapLabel={t('openPost')}
        itemId={item.item_id}
        activePayloadIndex={freshOpen && index === startPageIndex ? activePayloadIndex : undefined}
        onPageImageLoaded={reportFirstPicture}
      />
    );
  };
  if (numPages === 0) {
    return (
      <View style={[style, styles.empty]}>
        <Text>This post has no pages.</Text>
      </View>
    );
  }
  return (
    <Carousel
      style={style}
      items={Array.from({ length: numPages })}
      currentIndex={pageIndex}
      goToIndex={(index) => {
        // A video in full screen has the arrow keys for itself.
        if (!document.fullscreenElement) turnPages(index - pageIndex);
      }}
      hidePagingControls={isZoomed}
      animatePagingButtons={animatePagingButtons}
      hotkeyFilter={hotkeyFilter}
      renderItem={({ index }) => (
        <PageStrip index={index} count={numPages} hasNeighbours={!isZoomed}>
          {renderPage}
        </PageStrip>
      )}
    />
  );
}
