/** Turns an item of the GraphQL service into the post that the viewer's pages and the host read. */

import type { FeedItemPageRecord, FeedItemRecord } from '../../../../one_up/page/feed_item_record';
import { readClickMap, readSize } from '../../../../one_up/page/read_feed_item';
import { pageLogger } from '../../../../webapp/session/logging/remote_log';
import type { Item, ItemPage } from '../../../core/records';

/** @public */
export function toFeedItemPageRecord(page: Partial<ItemPage>): FeedItemPageRecord {
  return {
    item_page_id: page.id,
    composite_image_url: page.compositeImageUrl,
    composite_image_resizable_url: page.compositeImageResizableUrl,
    composite_image_map: readClickMap(parseClickMap(page), (what) => skip(page, what)),
    composite_image_size: readSize(page.compositeImageSize),
    caption: page.caption,
    audio_caption_url: page.audioCaptionUrl,
    video_url: page.videoUrl,
    link_ref_id: page.linkRefId,
  };
}

/** Until its pages are loaded, an item tells of the first one itself. */
function pagesOf(item: Item): Partial<ItemPage>[] {
  const firstPage = {
    ...item,
    id: item.pageIds?.[0],
    compositeImageMapJson: item.firstPageCompositeImageMapJson,
    caption: item.text,
  };
  return item.pages ?? [firstPage];
}

export function toFeedItemRecord(item: Item) {
  const { attachment } = item;
  return {
    item_id: item.id,
    num_pages: item.pageIds?.length || 1,
    pages: { objects: pagesOf(item).map(toFeedItemPageRecord) },
    primary_item_type: item.primaryType,
    main_image_url: item.compositeImageUrl,
    audio_file_url: item.audioCaptionUrl,
    video_file_url: item.videoUrl,
    ...(attachment && { attachment: { url: attachment.url, source_url: attachment.sourceUrl } }),
  } satisfies FeedItemRecord;
}

/** What the host saves. It may know more of a click map than these pages, so it gets the whole. */
export function toDownload(item: Item) {
  const record = toFeedItemRecord(item);
  const maps = pagesOf(item).map(parseClickMap);
  const objects = record.pages.objects.map((page, index) => ({
    ...page,
    composite_image_map: maps[index],
  }));
  return { ...record, pages: { objects } };
}

const skip = ({ id }: Partial<ItemPage>, what: string) =>
  pageLogger.warn(`Skipped ${what} of an attached item`, { itemPageId: id });

/** A map that can't be read leaves the plain picture. */
function parseClickMap(page: Partial<ItemPage>): object {
  try {
    return JSON.parse(page.compositeImageMapJson || '{}');
  } catch {
    skip(page, 'the click map');
    return {};
  }
}
