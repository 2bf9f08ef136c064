import { FeedList } from './feed_list';
import { useFeedSource } from './use_feed_source';

/** The posts of a family's children, from all their classes. */
export function FamilyFeed() {
  return <FeedList {...useFeedSource('feed.myFamily')} />;
}
