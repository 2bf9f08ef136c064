import { useEffect } from 'react';
import type { RequestState } from '../../../services/request_state';
import { useTranslation } from '../../../services/texts/i18n';
import { useRequestStateErrorAlert } from '../../../web_kit/alerts/use_request_state_error_alert';
import { usePageTitle } from '../../../web_kit/page_title';
import { useAuth } from '../../../webapp/session/auth/use_auth';
import { createMessagingHook } from '../../core/use_messaging';
import { useMessagingSubscriptions } from './subscriptions';
import { useCatchUp } from './use_catch_up';
import { useDefaultConversation } from './use_default_conversation';
import { useUnreadMessagingCount } from './use_unread_count';

/** A catch-up that failed is tried again by itself: to the person it still runs. */
const useListRequest = createMessagingHook(({ requestState, failedCatchUp }) =>
  failedCatchUp && failedCatchUp.error === requestState.error ? { isLoading: true } : requestState,
);

interface LiveConversationsProps {
  personId: string;
  conversationId?: string;
}

/** Fills the store and keeps it current. It shows nothing, so its updates re-render no screen. */
export function LiveConversations({ personId, conversationId }: LiveConversationsProps) {
  const { t } = useTranslation('messaging');
  const [{ role }] = useAuth();
  const [requestState, { loadConversations, refreshConversations }] = useListRequest();
  const unread = useUnreadMessagingCount(personId);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a change of role empties the store.
  useEffect(() => {
    loadConversations(personId);
  }, [loadConversations, personId, role]);
  useRequestStateErrorAlert('pageLoad', requestState);
  const missingState = useDefaultConversation(conversationId);

  useCatchUp((gap) => {
    refreshConversations(personId, { ...gap, openId: conversationId });
    unread.refetch();
  });
  useMessagingSubscriptions(personId);

  usePageTitle(unread.count > 0 ? `(${unread.count}) ${t('messages')}` : t('messages'));
  // The latest conversation may take the place of one that failed, which mends nothing.
  return <ConversationFailure key={conversationId} requestState={missingState} />;
}

function ConversationFailure({ requestState }: { requestState?: RequestState }) {
  useRequestStateErrorAlert('pageLoad', requestState);
  return null;
}
