import { fieldsOf } from '../../../basics/outside_values';
import { get } from '../../../services/rest/rest_client';
import type { PostUploadData } from '../../posting/upload/post_uploader';
import { PostType } from '../../session/shared_enums';
import type { PostRecord } from '../post_record';
import { readPosts } from '../read_post';

export interface SentComment {
  parentPostId: string;
  ownerId: string | undefined;
  data: PostUploadData;
  /** Of the comments that were there before it was first sent. */
  earlierIds: string[];
}

/**
 * A save whose answer was lost may have been carried out, and the request has no id by which the
 * server would know a repetition. Rejects with an `ApiError` if the server can't be asked.
 */
export async function findSavedComment(sent: SentComment): Promise<PostRecord | undefined> {
  const { result, error } = await get<unknown>('/api/falvendo/post/responses', {
    post_id: sent.parentPostId,
  });
  if (error) throw error;
  return readPosts(fieldsOf(fieldsOf(result).responses_info).filtered_response_objs).find(
    ({ post_id, post_type, owner_id, main_content: content }) =>
      post_type === PostType.COMMENT &&
      owner_id === sent.ownerId &&
      !sent.earlierIds.includes(post_id) &&
      (content?.text ?? '') === sent.data.text &&
      (content?.num_pages ?? 0) === sent.data.sortedPageIds.length,
  );
}
