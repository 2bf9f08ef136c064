/**
 * A message reaches the store as the answer to its send, as a live event and in pages of the
 * server, in any order, twice or never. All of them go through `mergeConversation`, which holds each
 * message once and in the order of sending, and never lets an older answer overwrite newer data.
 */

import { isSentAfter, messageEdgesOf, newestMessageOf } from '../conversations';
import type { Conversation, Message, MessageEdge } from '../records';
import type { ById } from './state';

export type Arrival =
  /** One message by itself. */
  | { kind: 'message'; message: Message }
  /** The conversation with its newest messages. Older ones are dropped unless they are to be kept. */
  | { kind: 'newestPage'; conversation: Conversation; keepOlder?: boolean }
  /** The conversation with the messages behind a cursor. */
  | { kind: 'olderPage'; conversation: Conversation; cursor: string };

interface MergeContext {
  userId: string;
  removedMessages: ById<Message>;
}

/** Returns `held` itself when a single message changes nothing. */
export function mergeConversation(
  held: Conversation,
  arrival: Arrival,
  { userId, removedMessages }: MergeContext,
): Conversation {
  return withRemovals(mergeArrival(held, arrival, userId), removedMessages);
}

function mergeArrival(held: Conversation, arrival: Arrival, userId: string): Conversation {
  switch (arrival.kind) {
    case 'message':
      return withMessage(held, arrival.message, userId);
    case 'newestPage': {
      const page = arrival.keepOlder ? withOlder(arrival.conversation, held) : arrival.conversation;
      return withLocalUpdates(held, page, userId);
    }
    case 'olderPage':
      return withOlderPage(held, arrival.conversation, arrival.cursor);
  }
}

function withMessage(held: Conversation, message: Message, userId: string): Conversation {
  const edges = messageEdgesOf(held);
  const place = edges.findIndex((edge) => !isSentAfter(edge.message.id, message.id));
  const isKnown = edges[place]?.message.id === message.id;
  // Paging brings such a message, together with those between it and the loaded ones.
  const isBeyondLoaded =
    place < 0 && edges.length > 0 && held.messagesConnection?.pageInfo?.hasNextPage;
  if (isKnown || isBeyondLoaded) return held;

  const merged = [...edges];
  merged.splice(place < 0 ? edges.length : place, 0, { message });
  const conversation = {
    ...withEdges(held, merged),
    lastUpdated: (merged[0]?.message === message && message.createDate) || held.lastUpdated,
    messageCount: (held.messageCount ?? 0) + 1,
  };

  const { lastSeenMessageId, unreadCount = 0 } = held.readStatus ?? {};
  if (!isSentAfter(message.id, lastSeenMessageId)) return conversation;
  if (message.authorId === userId) return readUpTo(conversation, message.id, userId);
  return { ...conversation, readStatus: { lastSeenMessageId, unreadCount: unreadCount + 1 } };
}

/** The page, with what was sent or read while it was in flight. */
function withLocalUpdates(held: Conversation, page: Conversation, userId: string): Conversation {
  const newestId = newestMessageOf(page)?.id;
  const merged = messageEdgesOf(held)
    .filter(({ message }) => isSentAfter(message.id, newestId))
    .reduceRight((conversation, { message }) => withMessage(conversation, message, userId), page);

  const seenId = held.readStatus?.lastSeenMessageId;
  const hasReadFurther = seenId && isSentAfter(seenId, merged.readStatus?.lastSeenMessageId);
  return hasReadFurther ? readUpTo(merged, seenId, userId) : merged;
}

/** The page with the held messages behind it. Without an overlap there may be a gap between them. */
function withOlder(page: Conversation, held: Conversation): Conversation {
  const pageEdges = messageEdgesOf(page);
  const heldEdges = messageEdgesOf(held);
  const oldestId = pageEdges[pageEdges.length - 1]?.message.id;
  const overlap = heldEdges.findIndex(({ message }) => message.id === oldestId);
  const older = overlap < 0 ? [] : heldEdges.slice(overlap + 1);
  if (older.length === 0) return page;
  const messagesConnection = { ...held.messagesConnection, edges: [...pageEdges, ...older] };
  return { ...page, messagesConnection };
}

function withOlderPage(held: Conversation, page: Conversation, cursor: string): Conversation {
  // A refresh has cut the messages back meanwhile: the page no longer joins them.
  if (held.messagesConnection?.pageInfo?.endCursor !== cursor) return held;

  const edges = messageEdgesOf(held);
  const oldestId = edges[edges.length - 1]?.message.id;
  const older = messageEdgesOf(page).filter(
    ({ message }) => !oldestId || isSentAfter(oldestId, message.id),
  );
  // These three count the newest messages, of which the page may know more or fewer than we do.
  const { lastUpdated, messageCount, readStatus } = held;
  return { ...withEdges(page, [...edges, ...older]), lastUpdated, messageCount, readStatus };
}

function withRemovals(conversation: Conversation, removedMessages: ById<Message>): Conversation {
  const edges = messageEdgesOf(conversation);
  const tombstoneOf = ({ message }: MessageEdge) =>
    !message.isRemoved && removedMessages[message.id];
  if (!edges.some(tombstoneOf)) return conversation;
  return withEdges(
    conversation,
    edges.map((edge) => ({ message: tombstoneOf(edge) || edge.message })),
  );
}

function readUpTo(conversation: Conversation, messageId: string, userId: string): Conversation {
  const unread = messageEdgesOf(conversation).filter(
    ({ message }) => isSentAfter(message.id, messageId) && message.authorId !== userId,
  );
  return {
    ...conversation,
    readStatus: { lastSeenMessageId: messageId, unreadCount: unread.length },
  };
}

export const withEdges = (conversation: Conversation, edges: MessageEdge[]): Conversation => ({
  ...conversation,
  messagesConnection: { ...conversation.messagesConnection, edges },
});
