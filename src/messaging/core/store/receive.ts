import { messageEdgesOf, placeOf } from '../conversations';
import type { Conversation, Message } from '../records';
import { type Arrival, mergeConversation } from './merge';
import { removePending } from './outbox';
import { findConversation, putConversation, type StoreApi } from './state';

/** Stands in for a conversation that the store doesn't hold yet: all its messages are missing. */
const unknownConversation = (id: string): Conversation => ({
  id,
  messagesConnection: { edges: [], pageInfo: { hasNextPage: true } },
});

/** Merges what has arrived into the conversation as the store holds it now. */
export function receive(api: StoreApi, conversationId: string, arrival: Arrival): void {
  const state = api.getState();
  if (!state.person) return;
  const held = findConversation(state, conversationId) ?? unknownConversation(conversationId);
  const userId = state.person.id;
  const { removedMessages } = state;
  putConversation(api, mergeConversation(held, arrival, { userId, removedMessages }));

  if (arrival.kind === 'message' || !state.pendingMessages[conversationId]) return;
  const knownIds = new Set(messageEdgesOf(held).map(({ message }) => message.id));
  for (const { message } of messageEdgesOf(arrival.conversation)) {
    if (message.authorId === userId && !knownIds.has(message.id)) {
      settleByContent(api, conversationId, message);
    }
  }
}

/**
 * A page names no temporary ids. When both answer and event of a send were lost, its message would
 * stand beside a row that invites sending it again. Where it could be one of several it counts as
 * the oldest, unless one of them is in progress: that one's answer will tell.
 */
function settleByContent(api: StoreApi, conversationId: string, message: Message): void {
  const conversation = findConversation(api.getState(), conversationId);
  const place = placeOf(conversation, message.id);
  const matches = Object.entries(api.getState().pendingMessages[conversationId] ?? {}).filter(
    ([, { content, item, precedingMessageId }]) =>
      content === (message.content ?? '') &&
      item?.id === message.item?.id &&
      place < placeOf(conversation, precedingMessageId),
  );
  const [oldest, another] = matches;
  const isInDoubt = another && matches.some(([, { requestState }]) => requestState.isLoading);
  if (oldest && !isInDoubt) removePending(api, { conversationId, tempId: oldest[0] });
}
