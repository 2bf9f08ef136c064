/** Turns an item of the GraphQL service into the post that the viewer's pages and the host read. */

import type { FeedItemPageRecord, FeedItemRecord } from '../../../../one_up/page/feed_item_record';
import { readClickMap, readSize } from '../../../../one_up/page/read_feed_item';
import { pageLogger } from '../../../../webapp/session/logging/remote_log';
import type { Item, ItemPage } from '../../../core/records';

export function toFeedItemPageRecord(page: Partial<ItemPage>): FeedItemPageRecord {
  return {
    item_page_id: page.id,
    composite_image_url: page.compositeImageUrl,
    composite_image_resizable_url: page.compositeImageResizableUrl,
    composite_image_map: parseClickMap(page),
    composite_image_size: readSize(page.compositeImageSize),
    caption: page.caption,
    audio_caption_url: page.audioCaptionUrl,
    video_url: page.videoUrl,
    link_ref_id: page.linkRefId,
  };
}

/** Until its pages are loaded, an item tells of the first one itself. */
export function toFeedItemPageRecords(item: Item): FeedItemPageRecord[] {
  const firstPage = {
    ...item,
    id: item.pageIds?.[0],
    compositeImageMapJson: item.firstPageCompositeImageMapJson,
    caption: item.text,
  };
  return (item.pages ?? [firstPage]).map(toFeedItemPageRecord);
}

export function toFeedItemRecord(item: Item) {
  const { attachment } = item;
  return {
    item_id: item.id,
    num_pages: item.pageIds?.length || 1,
    pages: { objects: toFeedItemPageRecords(item) },
    primary_item_type: item.primaryType,
    main_image_url: item.compositeImageUrl,
    audio_file_url: item.audioCaptionUrl,
    video_file_url: item.videoUrl,
    ...(attachment && { attachment: { url: attachment.url, source_url: attachment.sourceUrl } }),
  } satisfies FeedItemRecord;
}

/** A map that can't be read leaves the plain picture. */
function parseClickMap({ id, compositeImageMapJson }: Partial<ItemPage>) {
  if (!compositeImageMapJson) return {};
  const skip = (what: string) =>
    pageLogger.warn(`Skipped ${what} of an attached item`, { itemPageId: id });
  try {
    return readClickMap(JSON.parse(compositeImageMapJson), skip);
  } catch {
    skip('the click map');
    return {};
  }
}
