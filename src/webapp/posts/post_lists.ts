/** What the three stores of posts have in common. */

import type { ApiResult } from '../../services/rest/api_error';
import { get } from '../../services/rest/rest_client';
import type { RequestState } from '../../services/store_error';
import type { PostRecord } from './post_record';

export const IDLE: RequestState = { isLoading: false };

/** One post as a store holds it, with the request for all its pages. */
export interface PostView {
  post?: PostRecord;
  requestState: RequestState;
}

/** By post id. The entry of a request that succeeded is removed. */
export type PostRequests = Record<string, RequestState | undefined>;

export function fetchPost(postIdOrShortCode: string): Promise<ApiResult<{ post: PostRecord }>> {
  return get('/api/falvendo/post', { post_id: postIdOrShortCode, load_pages: true });
}

export const findPost = (posts: PostRecord[] | undefined, postId: string) =>
  posts?.find(({ post_id }) => post_id === postId);

export const replacePost = (posts: PostRecord[], post: PostRecord): PostRecord[] =>
  posts.map((held) => (held.post_id === post.post_id ? post : held));

export function withoutRequest(requests: PostRequests, postId: string): PostRequests {
  const { [postId]: _ended, ...others } = requests;
  return others;
}
