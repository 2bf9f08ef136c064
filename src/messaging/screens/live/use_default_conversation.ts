import { useEffect, useEffectEvent } from 'react';
import { GqlPayloadError } from '../../../services/graphql/gql_error';
import type { RequestState } from '../../../services/request_state';
import { useIsWide } from '../../../web_kit/theme/use_is_wide';
import { useAuth } from '../../../webapp/session/auth/use_auth';
import { isStudentOnly } from '../../../webapp/session/auth/user_roles';
import { useHistory } from '../../../webapp/session/routes/router';
import { DRAFT_CONVERSATION_ID, isReservedConversationId } from '../../core/conversations';
import { findConversation } from '../../core/store/state';
import { createMessagingHook } from '../../core/use_messaging';
import { conversationPath } from '../conversation_routes';

const useRouteConversation = createMessagingHook((state, id: string | undefined = '') => {
  const edges = state.person?.conversationsConnection.edges;
  return {
    hasList: Boolean(edges),
    latestId: edges?.[0]?.conversation.id,
    isListEmpty: edges?.length === 0,
    isMissing: Boolean(
      edges && id && !isReservedConversationId(id) && !findConversation(state, id),
    ),
    requestState: state.conversationRequestStates[id],
  };
});

/**
 * Sees to it that the route names a conversation that can be shown. One that is not in the list is
 * fetched; only if the route names none, or the server refuses it, a wide screen opens the latest.
 * Returns the request state of the missing one.
 */
export function useDefaultConversation(
  conversationId: string | undefined,
): RequestState | undefined {
  const history = useHistory();
  const [{ user }] = useAuth();
  const isWide = useIsWide();
  const [
    { hasList, latestId, isListEmpty, isMissing, requestState },
    { loadConversation, loadConversations },
  ] = useRouteConversation(conversationId);

  // Nothing can be shown without the list. It may have failed to load long ago.
  const loadMissingList = useEffectEvent(() => {
    if (user && !hasList) loadConversations(user.person_id);
  });
  useEffect(() => {
    if (conversationId && !isReservedConversationId(conversationId)) loadMissingList();
  }, [conversationId]);

  useEffect(() => {
    if (conversationId && isMissing) loadConversation(conversationId);
  }, [conversationId, isMissing, loadConversation]);

  // A student can start no conversation: the new conversation's route would lead back here.
  const canStart = user && !isStudentOnly(user);
  const defaultId = isListEmpty && canStart ? DRAFT_CONVERSATION_ID : latestId;
  const isRefused = isMissing && requestState?.error instanceof GqlPayloadError;
  const needsDefault = isWide && (!conversationId || isRefused);
  useEffect(() => {
    if (needsDefault && defaultId) history.replace(conversationPath(defaultId));
  }, [defaultId, history, needsDefault]);

  return isMissing ? requestState : undefined;
}
