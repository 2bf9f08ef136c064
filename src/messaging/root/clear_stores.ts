import { useMemo } from 'react';
import { createActionsHook } from 'react-sweet-state';
import { useLoadedFeatureFlags } from '../../services/feature_flags/feature_flags';
import { useFeedActions } from '../../webapp/posts/feed_store';
import { usePostResponsesActions } from '../../webapp/posts/post_responses_store';
import { useStandalonePostsActions } from '../../webapp/posts/standalone_posts_store';
import { useRecipientsActions } from '../core/drafts/new_conversation_recipients';
import { useMessagingActions } from '../core/use_messaging';
import { messageLinks } from '../screens/attachments/links/message_links';
import { conversationClassDirectory } from '../screens/new_conversation/directory/class_directory';
import { usePeopleCacheActions } from '../screens/people/people_cache';

const useDirectoryActions = createActionsHook(conversationClassDirectory);
const useLinkActions = createActionsHook(messageLinks);

/** Empties the stores, in this order, of what belongs to a person who leaves or to a role that ends. */
export function useClearStores() {
  const stores = [
    useLoadedFeatureFlags()[1],
    useFeedActions(),
    usePostResponsesActions(),
    useStandalonePostsActions(),
    useMessagingActions(),
    usePeopleCacheActions(),
    useRecipientsActions(),
    useDirectoryActions(),
    useLinkActions(),
  ];
  // biome-ignore lint/correctness/useExhaustiveDependencies: the actions of a store never change.
  return useMemo(
    () => ({
      clearUserData() {
        for (const store of stores) store.clearUserData();
      },
      clearRoleData(role?: string) {
        for (const store of stores) store.clearRoleData(role);
      },
    }),
    [],
  );
}
