/*
 * Answers with one page of a person's feed, or with whether that feed has changed since a given
 * time. Both ways go through feedOf, which picks the source by feed_type and then drops what is
 * unpublished, out of sight or filtered out. The key that sorts the feed also marks where a page
 * ended, so sorting and paging must go on using the same one.
 */
import {
  badRequest,
  type Endpoints,
  notAllowed,
  type RestCall,
  requireParameter,
  requirePerson,
} from '../rest/rest_call.ts';
import { isInClass, maySee } from './access.ts';
import type { Post } from './posts.ts';
import { postRecord } from './records.ts';

const PAGE_SIZE = 20;

export const FEED_ENDPOINTS: Endpoints = {
  'GET /api/falvendo/post/feed': (call) => {
    const { start_key, limit = PAGE_SIZE } = call.query;
    const rest = feedOf(call).filter((post) => !start_key || keyOf(post) < start_key);
    // The next page takes only keys below start_key, so the last post isn't repeated. With 45
    // posts and a limit of 20, the pages hold 20, 20 and 5, and the third has null as its
    // last_key.
    const page = rest.slice(0, Number(limit));
    const last = page.at(-1);
    return {
      posts: { objects: page.map((post) => postRecord(call, post)) },
      last_key: last && rest.length > page.length ? keyOf(last) : null,
    };
  },

  'GET /api/falvendo/post/feed/should_refresh': (call) => {
    const since = Number(requireParameter(call, 'start_timestamp'));
    return { should_refresh: feedOf(call).some(({ changedAt }) => changedAt > since) };
  },
};

/** Sorts as the posts do, so that paging goes on in the right place when the feed has changed. */
const keyOf = ({ publishedAt = 0, id }: Post) => `${publishedAt.toFixed(3)} ${id}`;

/** The newest first. */
function feedOf(call: RestCall): Post[] {
  const { post_type, approval_filter } = call.query;
  const isApproved = (post: Post) => post.unapprovedScopes.length === 0;
  return call.posts
    .all()
    .filter(sourceOf(call))
    .filter((post) => post.publishedAt && maySee(call, post))
    .filter((post) => !post_type || post.type === post_type)
    .filter((post) => approval_filter !== 'approved_posts_only' || isApproved(post))
    .filter((post) => approval_filter !== 'unapproved_posts_only' || !isApproved(post))
    .sort((one, other) => (keyOf(one) < keyOf(other) ? 1 : -1));
}

/** Whose posts the feed is made of. */
function sourceOf(call: RestCall): (post: Post) => boolean {
  const person = requirePerson(call);
  const { feed_type, class_id } = call.query;
  switch (feed_type) {
    case 'class':
      if (!isInClass(call, class_id)) throw notAllowed('You are not in this class.');
      return ({ classId }) => classId === class_id;
    case 'user':
      return ({ ownerId, classId }) => ownerId === person.id && (!class_id || classId === class_id);
    case 'children':
      // Announcements of any class pass here; maySee in feedOf then narrows them to those this
      // person may see.
      return ({ type, ownerId }) =>
        type === 'announcement' ||
        (type === 'journal' && Boolean(person.childIds?.includes(ownerId)));
    default:
      throw badRequest(`"${feed_type}" is no kind of feed.`);
  }
}
