import { holdsMessage, messageEdgesOf, placeOf } from '../conversations';
import type {
  Conversation,
  ConversationPayload,
  Message,
  MessageEdge,
  MessagePayload,
  NewMessagePayload,
} from '../records';
import { isDatedBefore, withEdges } from './merge';
import { renewConversation } from './one_conversation';
import { removePending } from './outbox';
import { resetPreviousLastSeen } from './read_status';
import { receive } from './receive';
import { listSettled } from './request';
import { changeConversation, findConversation, setEntry, type Thunk } from './state';

/** Takes the answer to a send and the event of a new message alike, whichever comes first. */
export const storeNewMessage =
  (payload: NewMessagePayload | undefined, userId: string): Thunk<Promise<void>> =>
  async (api) => {
    const { message, tempId } = payload ?? {};
    const conversationId = message?.conversationEdge?.conversation?.id;
    if (!message || !conversationId) return;
    const { session } = api.getState();
    const isForHeldPerson = () =>
      api.getState().session === session && api.getState().person?.id === userId;

    // The first page of the list may have left the server before this message.
    if (!api.getState().person) await listSettled(api);
    if (!isForHeldPerson()) return;

    if (!findConversation(api.getState(), conversationId)) {
      await api.dispatch(renewConversation(conversationId));
      if (!isForHeldPerson()) return;
    }
    const before = findConversation(api.getState(), conversationId);
    receive(api, conversationId, { kind: 'message', message });
    const isKnown = holdsMessage(before, message.id);
    if (message.authorId === userId) {
      if (tempId) removePending(api, { conversationId, tempId });
      if (!isKnown) api.dispatch(resetPreviousLastSeen(conversationId));
    }
    if (isOrderInDoubt(before, message)) await api.dispatch(renewConversation(conversationId));
  };

/**
 * Answers overtake events, and servers' clocks differ: only a page tells which message came first.
 * Events keep their order, so one that comes after that of a message above its own is a doubt too.
 */
function isOrderInDoubt(held: Conversation | undefined, message: Message): boolean {
  const edges = messageEdgesOf(held);
  const place = placeOf(held, message.id);
  if (!Number.isFinite(place))
    return Boolean(edges[0] && !isDatedBefore(edges[0].message, message));
  const isFromAnother = (edge: MessageEdge) => edge.message.authorId !== message.authorId;
  return Boolean(edges[place]?.cameAlone) && edges.slice(0, place).some(isFromAnother);
}

/** A message has changed in its place. Counts and order stay. */
export const updateMessage =
  (payload: MessagePayload | undefined): Thunk =>
  (api) => {
    const message = payload?.message;
    if (!message) return;
    if (message.isRemoved) setEntry(api, 'removedMessages', message.id, message);
    changeConversation(api, message.conversationEdge?.conversation?.id, (held) => {
      const edges = messageEdgesOf(held);
      const changed = edges.find((edge) => edge.message.id === message.id);
      if (!changed) return undefined;
      return withEdges(
        held,
        edges.map((edge) => (edge === changed ? { ...edge, message } : edge)),
      );
    });
  };

/** Overlays the fields that the payload names. */
export const updateConversation =
  (payload: ConversationPayload | undefined): Thunk =>
  (api) =>
    changeConversation(api, payload?.conversation?.id, () => payload?.conversation);
