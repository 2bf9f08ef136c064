/*
 * Turns the host's untyped answer into the data that the viewer opens with. What is skipped in the
 * post is logged as a warning.
 */
import { fieldsOf } from '../basics/outside_values';
import type { InitialClickInfo } from './opening_tap';
import type { FeedItemRecord } from './page/feed_item_record';
import { readFeedItem, readPoint, readSize } from './page/read_feed_item';

/** The host's answer to "requestOneUpData". */
export interface OneUpData {
  item: FeedItemRecord;
  initialPageIndex?: number;
  initialClickInfo?: InitialClickInfo;
  /** By the names that the server gives them. */
  featureFlags: Record<string, unknown>;
}

export function readOneUpData(answer: unknown, log: { warn(message: string): void }): OneUpData {
  const { item, initialPageIndex, initialClickInfo, featureFlags } = fieldsOf(answer);
  // A missing index becomes NaN and "1.5" becomes a fraction, so both end as 0 below, while "2" is
  // taken as 2. Negative integers pass.
  const pageIndex = Number(initialPageIndex);
  const point = readPoint(initialClickInfo);
  // The tap is kept only if both its point and this size can be read, as the point is scaled by
  // the size.
  const clickContainerSize = readSize(fieldsOf(initialClickInfo).clickContainerSize);
  return {
    item: readFeedItem(item, (what) => log.warn(`Skipped in a post: ${what}`)),
    initialPageIndex: Number.isInteger(pageIndex) ? pageIndex : 0,
    initialClickInfo: point && clickContainerSize && { ...point, clickContainerSize },
    featureFlags: fieldsOf(featureFlags),
  };
}
