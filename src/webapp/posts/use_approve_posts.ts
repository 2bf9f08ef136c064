import { useState } from 'react';
import { delay } from '../../library/delay';
import { post } from '../../services/rest/rest_client';
import { useAlert } from '../../web_kit/alerts/use_alert';
import type { ObjectList } from '../session/auth/records';
import { useIsStillSignedIn } from '../session/auth/use_auth';
import type { PostRecord } from './post_record';
import { readPosts } from './read_post';

/** The card stays that long: else a double tap would approve the next post, which takes its place. */
const DOUBLE_TAP_MS = 500;

/** What a card needs in order to offer the approval of its post. */
export interface ApprovalProps {
  isApprovingPost?: boolean;
  onApprovePost?(): void;
}

/** Lets a teacher approve posts. `onApproved` gets the server's new records, to store them. */
export function useApprovePosts(onApproved: (posts: PostRecord[]) => void) {
  const isTeacherSignedIn = useIsStillSignedIn();
  const { presentApiError } = useAlert();
  const [inFlight, setInFlight] = useState<PostRecord[]>([]);

  /** Goes on when the screen is gone, as does the Retry of a failure. */
  async function approvePosts(posts: PostRecord[]) {
    setInFlight((others) => [...others, ...posts]);
    const approval_requests = posts.map(({ post_id, version }) => ({
      post_id,
      version,
      action: 'approve',
    }));
    const [{ result, error }] = await Promise.all([
      post<{ updated_posts: ObjectList<PostRecord> }>('/api/falvendo/post/approve', {
        body: JSON.stringify({ approval_requests }),
      }),
      delay(DOUBLE_TAP_MS),
    ]);
    setInFlight((all) => all.filter((one) => !posts.includes(one)));
    if (!isTeacherSignedIn()) return;
    if (error) presentApiError('userAction', error, () => approvePosts(posts));
    else onApproved(readPosts(result.updated_posts));
  }

  return {
    approvePosts,
    inFlightApprovalPostIds: new Set(inFlight.map(({ post_id }) => post_id)),
  };
}
