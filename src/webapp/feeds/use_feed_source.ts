import { useCallback, useMemo, useState } from 'react';
import { fieldsOf, textOf } from '../../basics/outside_values';
import { get } from '../../services/rest/rest_client';
import { feedFilterParams, feedRequestParams } from '../posts/feed_filters';
import { type FeedSlot, useFeedForClass } from '../posts/feed_store';
import type { PostRecord } from '../posts/post_record';
import { useLocation } from '../session/routes/router';

/** One feed, and all that a list or a strip does with it. */
export interface FeedSource {
  feed: FeedSlot;
  /** Another function means another feed. */
  loadFeed(): void;
  loadMoreFeed(): void;
  /** Whether the server has posts that the last load didn't bring. A failure counts as no. */
  makeShouldRefreshRequest(): Promise<boolean>;
  storeUpdatedPost(post: PostRecord): void;
}

/** Reads the nearest feed store: the slot of the class, and without a class that of the person. */
export function useFeedSource(
  feedIdentifier: string,
  classId?: string,
  recentlyAddedPostId?: string,
): FeedSource {
  const [feed, store] = useFeedForClass(classId);
  const justSavedPostId = useJustSavedPostId();
  const recentId = recentlyAddedPostId ?? justSavedPostId;
  const filterParams = useMemo(
    () => ({ ...feedFilterParams(feedIdentifier), recently_added_post_id: recentId }),
    [feedIdentifier, recentId],
  );
  return {
    feed,
    loadFeed: useCallback(() => store.load(filterParams, classId), [store, filterParams, classId]),
    loadMoreFeed: () => store.loadMore(filterParams, classId),
    storeUpdatedPost: (post) => store.storeUpdatedPost(post, classId),
    async makeShouldRefreshRequest() {
      if (feed.lastLoadUnixTimestamp === undefined) return false;
      const { result } = await get<{ should_refresh?: boolean }>(
        '/api/falvendo/post/feed/should_refresh',
        {
          start_timestamp: feed.lastLoadUnixTimestamp,
          ...feedRequestParams(filterParams, classId),
        },
      );
      return result?.should_refresh === true;
    },
  };
}

/** Outlasts the history entry that named it: opening a post must not reload the feed beneath. */
function useJustSavedPostId(): string | undefined {
  const named = textOf(fieldsOf(useLocation().state).recentlyAddedPostId);
  const [known, setKnown] = useState(named);
  if (named && named !== known) setKnown(named);
  return named || known || undefined;
}

/** The first load begins only after the first render, which must not call the feed empty. */
export const isFeedLoading = ({ requestState, lastLoadUnixTimestamp }: FeedSlot): boolean =>
  requestState.isLoading || lastLoadUnixTimestamp === undefined;
