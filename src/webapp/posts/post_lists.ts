/** What the three stores of posts have in common. */

import { fieldsOf } from '../../basics/outside_values';
import type { RequestState } from '../../services/request_state';
import { type ApiResult, ParseError } from '../../services/rest/api_error';
import { get } from '../../services/rest/rest_client';
import type { PostRecord } from './post_record';
import { readPost } from './read_post';

/** One post as a store holds it, with the request for all its pages. */
export interface PostView {
  post?: PostRecord;
  requestState: RequestState;
}

/** By post id. The entry of a request that succeeded is removed. */
export type PostRequests = Record<string, RequestState | undefined>;

export async function fetchPost(postIdOrShortCode: string): Promise<ApiResult<PostRecord>> {
  const query = { post_id: postIdOrShortCode, load_pages: true };
  const { result, error } = await get<unknown>('/api/falvendo/post', query);
  if (error) return { error };
  const post = readPost(fieldsOf(result).post);
  return post ? { result: post } : { error: new ParseError('The answer holds no post') };
}

export const findPost = (posts: PostRecord[] | undefined, postId: string) =>
  posts?.find(({ post_id }) => post_id === postId);

export const replacePost = (posts: PostRecord[], post: PostRecord): PostRecord[] =>
  posts.map((held) => (held.post_id === post.post_id ? post : held));

export function withoutRequest(requests: PostRequests, postId: string): PostRequests {
  const { [postId]: _ended, ...others } = requests;
  return others;
}
