import { useState } from 'react';
import { useInterval } from '../widgets/use_interval';
import type { FeedSource } from './use_feed_source';

const POLL_MS = 10_000;

/** Polls for posts that the feed doesn't hold. They are only offered: nothing moves under the reader. */
export function useNewPosts(
  { feed, makeShouldRefreshRequest }: Pick<FeedSource, 'feed' | 'makeShouldRefreshRequest'>,
  { keepsAsking }: { keepsAsking: boolean },
) {
  const [hasNewPosts, setHasNewPosts] = useState(false);
  useInterval(async () => {
    if (feed.requestState.isLoading || (hasNewPosts && !keepsAsking)) return;
    if (await makeShouldRefreshRequest()) setHasNewPosts(true);
  }, POLL_MS);
  return { hasNewPosts, clearNewPosts: () => setHasNewPosts(false) };
}
