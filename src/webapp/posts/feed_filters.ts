/*
 * Maps feed identifiers to filters and turns a filter, a class and a paging key into the
 * parameters of a feed request.
 */
import { PostType } from '../session/shared_enums';

export interface FeedFilterParams {
  feed_type?: 'class' | 'user' | 'children';
  approval_filter?:
    | 'approved_posts_only'
    | 'unapproved_posts_only'
    | 'approved_and_unapproved_posts';
  post_type?: PostType;
  limit?: number;
  /** A post that was saved a moment ago, which the server's index may not hold yet. */
  recently_added_post_id?: string;
  post_states?: string[];
}

const FILTERS = new Map<string, FeedFilterParams>([
  [
    'feed.classJournal',
    { feed_type: 'class', approval_filter: 'approved_posts_only', post_type: PostType.JOURNAL },
  ],
  ['feed.unapprovedPosts', { feed_type: 'class', approval_filter: 'unapproved_posts_only' }],
  [
    'feed.myJournal',
    {
      feed_type: 'user',
      approval_filter: 'approved_and_unapproved_posts',
      post_type: PostType.JOURNAL,
    },
  ],
  ['feed.myFamily', { feed_type: 'children' }],
  ['feed.announcements', { feed_type: 'class', post_type: PostType.ANNOUNCMENT, limit: 1 }],
  ['feed.studentActivities', { feed_type: 'class', post_type: PostType.ACTIVITY }],
  ['feed.myActivities', { feed_type: 'user', post_type: PostType.ACTIVITY }],
]);

/**
 * One shared object, so that unknown identifiers get a stable result too; a new literal per call
 * would look like a changed filter to code that compares by identity.
 */
const NO_FILTER: FeedFilterParams = {};

/** The filter of a feed. The same identifier always gives the same object. */
export const feedFilterParams = (identifier: string): FeedFilterParams =>
  FILTERS.get(identifier) ?? NO_FILTER;

export function feedRequestParams(
  filterParams: FeedFilterParams,
  classId?: string,
  pagingKey?: string,
): Record<string, unknown> {
  // `post_states` has to follow the spread, which would otherwise put the array back: `['a', 'b']`
  // is sent as `a,b`.
  const params = {
    class_id: classId,
    ...filterParams,
    post_states: filterParams.post_states?.join(','),
    start_key: pagingKey,
  };
  // Drops `undefined` and `null` but keeps 0 and empty strings. A first page has no paging key, so
  // `start_key` is left out.
  return Object.fromEntries(Object.entries(params).filter(([, value]) => value != null));
}
