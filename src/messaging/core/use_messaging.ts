/**
 * How screens read the `messaging` store. Each hook gives `[selection, actions]`, and its component
 * re-renders only when the selection changes: take the narrowest one that will do.
 */

import { gql } from '@apollo/client';
import { createGqlActionsHook, createGqlHook } from '../../services/graphql/create_gql_store';
import { NOT_LOADING } from '../../services/request_state';
import { isReservedConversationId } from './conversations';
import { BasicPersonFieldsFragment } from './graphql/fragments';
import { useLiveEvents } from './graphql/use_live_events';
import type { BlockUserEdge, PersonEdge } from './records';
import { messagingStore } from './store/messaging_store';
import {
  findConversation,
  findEdge,
  hasBlocked,
  type MessagingState,
  type PendingMessage,
} from './store/state';

/** For a selection that none of the hooks below makes. It is compared shallowly. */
export const createMessagingHook = <Selected, Argument = void>(
  selector: (state: MessagingState, argument: Argument) => Selected,
) => createGqlHook(messagingStore, { selector });

const NO_PENDING: Record<string, PendingMessage> = {};
const NO_BLOCKS: BlockUserEdge[] = [];

export const useMessagingActions = createGqlActionsHook(messagingStore);

/** `edges` is absent until the first page has come, and always in the order of the latest activity. */
export const useConversationList = createMessagingHook(({ person, requestState }) => ({
  edges: person?.conversationsConnection.edges,
  hasNextPage: person?.conversationsConnection.pageInfo?.hasNextPage ?? false,
  requestState,
}));

export const useConversation = createMessagingHook((state, id: string | undefined = '') => {
  const edge = findEdge(state, id);
  return {
    edge,
    requestState: state.conversationRequestStates[id] ?? NOT_LOADING,
    pendingMessages: state.pendingMessages[id] ?? NO_PENDING,
    previousLastSeenMessageId:
      state.conversationPreviousLastSeenMessageId[id] ||
      edge?.conversation.readStatus?.lastSeenMessageId,
  };
});

/** The conversation alone: a request that runs for it causes no render. */
export const useStoredConversation = createMessagingHook(findConversation);

export const useMessageItem = createMessagingHook((state, messageId: string) => ({
  item: state.messageIdItemMap[messageId],
  requestState: state.messageItemRequestStates[messageId] ?? NOT_LOADING,
}));

export const useIsUserBlocked = createMessagingHook(hasBlocked);

/** For a component that calls `isUserBlocked` while it renders, and must re-render on a change. */
export const useBlockedUsers = createMessagingHook(
  ({ person }) => person?.blockUsersConnection?.edges ?? NO_BLOCKS,
);

export const useNewConversation = createMessagingHook((state) => ({
  draftConversationPersonRecipients: state.draftConversationPersonRecipients,
  draftLinkedConversationId: state.draftLinkedConversationId,
  draftLinkedConversationSnippet: state.draftLinkedConversationSnippet,
  conversationCreationRequestState: state.conversationCreationRequestState,
}));

const convSeenStatusSubscription = gql`
  subscription convSeenStatus($conversationId: ConversationID!) {
    conversationSeenStatus(input: { conversationId: $conversationId }) {
      __typename
      ... on Error { debugMessage }
      ... on ConversationReadStatusEdge {
        person { ...BasicPersonFieldsFragment }
        personId
        lastSeenMessageId
      }
    }
  }
  ${BasicPersonFieldsFragment}
`;

/** Keeps the store told how far the others have read this conversation. */
export function useConvSeenStatusSubscription(conversationId: string): void {
  const { _storeUpdatedConvSeenStatus } = useMessagingActions();
  useLiveEvents<PersonEdge>(
    convSeenStatusSubscription,
    isReservedConversationId(conversationId) ? undefined : { conversationId },
    (event) => _storeUpdatedConvSeenStatus(conversationId, event),
  );
}
