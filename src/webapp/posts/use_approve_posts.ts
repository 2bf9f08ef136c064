import { useState } from 'react';
import { delay } from '../../library/delay';
import type { ApiResult } from '../../services/rest/api_error';
import { post } from '../../services/rest/rest_client';
import { useAlert } from '../../web_kit/alerts/use_alert';
import type { ObjectList } from '../session/auth/records';
import { useIsStillSignedIn } from '../session/auth/use_auth';
import { fetchPost } from './post_lists';
import { isWaitingForApproval, type PostRecord } from './post_record';
import { readPosts } from './read_post';

/** The card stays that long: else a double tap would approve the next post, which takes its place. */
const DOUBLE_TAP_MS = 500;

/** What a card needs in order to offer the approval of its post. */
export interface ApprovalProps {
  isApprovingPost?: boolean;
  onApprovePost?(): void;
}

async function approve(posts: PostRecord[]): Promise<ApiResult<PostRecord[]>> {
  const approval_requests = posts.map(({ post_id, version }) => ({
    post_id,
    version,
    action: 'approve',
  }));
  const { result, error } = await post<{ updated_posts: ObjectList<PostRecord> }>(
    '/api/falvendo/post/approve',
    { body: JSON.stringify({ approval_requests }) },
  );
  if (!error) return { result: readPosts(result.updated_posts) };
  if (error.suggestedAction !== 'cancel') return { error };
  // What is approved already is refused, as after an approval whose answer was lost.
  const approved: PostRecord[] = [];
  for (const { post_id } of posts) {
    const found = await fetchPost(post_id);
    if (found.error) return found;
    if (isWaitingForApproval(found.result)) return { error };
    approved.push(found.result);
  }
  return { result: approved };
}

/** Lets a teacher approve posts. `onApproved` gets the server's new records, to store them. */
export function useApprovePosts(onApproved: (posts: PostRecord[]) => void) {
  const isTeacherSignedIn = useIsStillSignedIn();
  const { presentApiError } = useAlert();
  const [inFlight, setInFlight] = useState<PostRecord[]>([]);

  /** Goes on when the screen is gone, as does the Retry of a failure. */
  async function approvePosts(posts: PostRecord[]) {
    setInFlight((others) => [...others, ...posts]);
    const [{ result, error }] = await Promise.all([approve(posts), delay(DOUBLE_TAP_MS)]);
    setInFlight((all) => all.filter((one) => !posts.includes(one)));
    if (!isTeacherSignedIn()) return;
    if (error) presentApiError('userAction', error, () => approvePosts(posts));
    else onApproved(result);
  }

  return {
    approvePosts,
    inFlightApprovalPostIds: new Set(inFlight.map(({ post_id }) => post_id)),
  };
}
