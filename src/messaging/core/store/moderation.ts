/*
 * Removes messages, blocks and unblocks people, and switches replies to a conversation on or off.
 * Each of these thunks sends a mutation through `request`, keeps the request's state in a map
 * under the id concerned, and passes the answer to an update thunk that changes the shared store.
 * Callers learn of a refusal from the state that the promise resolves with.
 */
import type { RequestState } from '../../../services/request_state';
import { isGroupConversation, participantsExcludingUser } from '../conversations';
import {
  removeMessageMutation,
  updateConversationRepliesMutation,
  updateUserBlockStatusMutation,
} from '../graphql/mutations';
import type { BlockChange, Conversation, ConversationPayload, MessagePayload } from '../records';
import { updateConversation, updateMessage } from './live_updates';
import { request } from './request';
import {
  changeConversation,
  edgesOf,
  findConversation,
  hasBlocked,
  type StoreApi,
  setEntry,
  type Thunk,
} from './state';

/** Resolves with the state of the request after the attempt, which tells of a failure. */
export const removeMessage =
  (messageId: string): Thunk<Promise<RequestState | undefined>> =>
  async (api) => {
    await request<MessagePayload>(api, {
      query: removeMessageMutation,
      variables: { messageId },
      setRequestState: (state) => setEntry(api, 'messageRemovalRequestStates', messageId, state),
      retry: () => api.dispatch(removeMessage(messageId)),
      onResult: (answer) => api.dispatch(updateMessage(answer)),
    });
    // The answer alone may have been lost, and what is removed can't be removed again.
    const { removedMessages, messageRemovalRequestStates } = api.getState();
    return removedMessages[messageId] ? undefined : messageRemovalRequestStates[messageId];
  };

export const isUserBlocked =
  (personId: string | undefined): Thunk<boolean> =>
  ({ getState }) =>
    hasBlocked(getState(), personId);

/** Resolves as `removeMessage` does. */
export const updateUserBlockStatus =
  (userId: string, isBlocked: boolean): Thunk<Promise<RequestState | undefined>> =>
  async (api) => {
    const requestState = () => api.getState().blockUserRequestStates[userId];
    // While one change for this person is in progress, a second call posts nothing, even if it
    // asks for the opposite, and gets the loading state of the first.
    if (requestState()?.isLoading) return requestState();
    await request<BlockChange>(api, {
      query: updateUserBlockStatusMutation,
      variables: { userId, isBlocked },
      setRequestState: (state) => setEntry(api, 'blockUserRequestStates', userId, state),
      retry: () => api.dispatch(updateUserBlockStatus(userId, isBlocked)),
      // The requested value comes first in the spread, so an `isBlocked` in the answer wins over
      // it.
      onResult: (answer) => api.dispatch(updateBlockUser(userId, { isBlocked, ...answer })),
    });
    return requestState();
  };

/** The user has blocked or unblocked somebody, or somebody the user. */
export const updateBlockUser =
  (blockedPersonId: string, { isBlocked = false, blockUserEdge }: BlockChange): Thunk =>
  (api) => {
    const { person } = api.getState();
    if (!person) return;
    // The user is the one blocked here, so the edge's `personId` names the blocker. Without it
    // nothing can be changed. The user's own block list stays as it is.
    if (blockedPersonId === person.id) {
      if (blockUserEdge?.personId) setBlockedBy(api, blockUserEdge.personId, person.id, isBlocked);
      return;
    }
    // An answer and an event may report the same change; without this check a repeated block would
    // append a second edge for the person.
    if (hasBlocked(api.getState(), blockedPersonId) === isBlocked) return;
    const held = person.blockUsersConnection?.edges ?? [];
    const edges = isBlocked
      ? [...held, { ...blockUserEdge, blockedPersonId }]
      : held.filter((edge) => edge.blockedPersonId !== blockedPersonId);
    const blockUsersConnection = { ...person.blockUsersConnection, edges };
    api.setState({ person: { ...person, blockUsersConnection } });
  };

/** Who is blocked can't reply to what the blocker began, nor where the two are alone. */
function setBlockedBy(api: StoreApi, blockerId: string, userId: string, isBlocked: boolean): void {
  const isAloneWithBlocker = (conversation: Conversation) => {
    // With only the blocker left after taking the user out, `another` is undefined and the two are
    // alone. With one more participant it is set, and the conversation doesn't count.
    const [other, another] = participantsExcludingUser(conversation, userId) ?? [];
    return !isGroupConversation(conversation) && other?.personId === blockerId && !another;
  };
  for (const { conversation } of edgesOf(api.getState())) {
    const { id, authorId, permissions, settings } = conversation;
    if (authorId !== blockerId && !isAloneWithBlocker(conversation)) continue;
    // Blocking always takes `canReply` away, but unblocking gives it back only where replies are
    // enabled. With `isBlocked` false and `repliesEnabled` false, the conversation is left
    // untouched.
    if (permissions && settings && (isBlocked || settings.repliesEnabled)) {
      changeConversation(api, id, () => ({
        permissions: { ...permissions, canReply: !isBlocked },
      }));
    }
  }
}

/**
 * Optimistic: the switch moves at once, and back if the server refuses. Resolves as `removeMessage`
 * does.
 */
export const updateConversationReplies =
  (conversationId: string, repliesEnabled: boolean): Thunk<Promise<RequestState | undefined>> =>
  async (api) => {
    // Inside an async function both of these throws reach the caller as a rejected promise, before
    // anything has been shown or posted.
    if (edgesOf(api.getState()).length === 0) {
      throw new Error(`Cannot find conversation edge for ${conversationId}`);
    }
    if (!findConversation(api.getState(), conversationId)) {
      throw new Error(`Pce not found for ${conversationId}`);
    }
    const show = (isEnabled: boolean) =>
      changeConversation(api, conversationId, ({ settings }) => ({
        settings: { ...settings, repliesEnabled: isEnabled },
      }));
    // The last state that this call wrote, compared by identity to tell whether a later call has
    // taken over the entry.
    let ownState: RequestState | undefined;
    /** Whoever has moved the switch since wants to hear of that alone. */
    const isLatest = () =>
      api.getState().conversationSettingsRequestStates[conversationId]?.updateReplies === ownState;

    show(repliesEnabled);
    await request<ConversationPayload>(api, {
      query: updateConversationRepliesMutation,
      variables: { conversationId, repliesEnabled },
      setRequestState(updateReplies) {
        // The first state is written unconditionally, which claims the entry. If the user switches
        // off and then on again, the second call's state replaces the first's; from then on the
        // first writes no more states, doesn't move the switch back on failure, and resolves with
        // undefined.
        if (ownState && !isLatest()) return;
        ownState = updateReplies;
        setEntry(api, 'conversationSettingsRequestStates', conversationId, { updateReplies });
      },
      // Runs the whole thunk again, so the switch moves once more and the new attempt claims the
      // entry for itself.
      retry: () => api.dispatch(updateConversationReplies(conversationId, repliesEnabled)),
      onResult: (answer) => api.dispatch(updateConversation(answer)),
      onError: () => isLatest() && show(!repliesEnabled),
    });
    return isLatest() ? ownState : undefined;
  };
