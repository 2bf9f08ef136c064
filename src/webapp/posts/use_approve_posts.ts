import { useEffect, useEffectEvent, useState } from 'react';
import { useApiPostWithAlert } from '../../services/alerting_requests';
import type { ApiResult } from '../../services/rest/api_error';
import type { ObjectList } from '../session/auth/records';
import type { PostRecord } from './post_record';
import { readPosts } from './read_post';

interface ApprovalAnswer {
  updated_posts: ObjectList<PostRecord>;
}

/** What a card needs in order to offer the approval of its post. */
export interface ApprovalProps {
  isApprovingPost?: boolean;
  onApprovePost?(): void;
}

/** Lets a teacher approve posts. `onApproved` gets the server's new records, to store them. */
export function useApprovePosts(onApproved: (posts: PostRecord[]) => void) {
  const [inFlight, setInFlight] = useState<PostRecord[]>([]);
  // A failed approval keeps its turn until its alert is answered: the next one would replace it.
  const { run, data } = useApiPostWithAlert<ApprovalAnswer>(
    '/api/falvendo/post/approve',
    undefined,
    'userAction',
    () => setInFlight([]),
  );
  // The request keeps only its newest answer, so approvals made meanwhile wait for their turn.
  const [waiting, setWaiting] = useState<PostRecord[]>([]);

  useEffect(() => {
    if (inFlight.length > 0 || waiting.length === 0) return;
    setInFlight(waiting);
    setWaiting([]);
    const approval_requests = waiting.map(({ post_id, version }) => ({
      post_id,
      version,
      action: 'approve',
    }));
    run(undefined, undefined, undefined, JSON.stringify({ approval_requests }));
  }, [inFlight, waiting, run]);

  const takeAnswer = useEffectEvent(({ result }: ApiResult<ApprovalAnswer>) => {
    if (!result) return;
    setInFlight([]);
    onApproved(readPosts(result.updated_posts));
  });
  useEffect(() => {
    if (data) takeAnswer(data);
  }, [data]);

  return {
    approvePosts: (posts: PostRecord[]) => setWaiting((earlier) => [...earlier, ...posts]),
    inFlightApprovalPostIds: new Set([...inFlight, ...waiting].map(({ post_id }) => post_id)),
  };
}
