/**
 * A message reaches the store as the answer to its send, as a live event and in pages of the
 * server, in any order, twice or never. All of them go through `mergeConversation`, which holds each
 * message once and in the order of sending, and never lets an older answer overwrite newer data.
 *
 * Ids tell no order. Pages do, and have no gaps. A message that comes alone stands above all that
 * came in pages, and among its like by date, until a page tells its place.
 */

import { holdsMessage, messageEdgesOf, newestMessageOf, placeOf } from '../conversations';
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
    case 'newestPage':
      return withNewestPage(held, arrival.conversation, userId, arrival.keepOlder);
    case 'olderPage':
      return withOlderPage(held, arrival.conversation, arrival.cursor);
  }
}

export const isDatedBefore = (message: Message, other: Message) =>
  message.createDate !== undefined &&
  other.createDate !== undefined &&
  message.createDate < other.createDate;

function withMessage(held: Conversation, message: Message, userId: string): Conversation {
  const edges = messageEdgesOf(held);
  const oldest = edges[edges.length - 1]?.message;
  // Paging brings such a message, together with those between it and the loaded ones.
  const isBeyondLoaded =
    oldest && held.messagesConnection?.pageInfo?.hasNextPage && isDatedBefore(message, oldest);
  if (holdsMessage(held, message.id) || isBeyondLoaded) return held;

  const place = edges.findIndex((edge) => !edge.cameAlone || !isDatedBefore(message, edge.message));
  return insert(held, { message, cameAlone: true }, place < 0 ? edges.length : place, userId);
}

/** A message that the conversation's counts don't know of yet. */
function insert(
  held: Conversation,
  edge: MessageEdge,
  place: number,
  userId: string,
): Conversation {
  const { message } = edge;
  const edges = [...messageEdgesOf(held)];
  edges.splice(place, 0, edge);
  const [, lastUpdated] = [held.lastUpdated ?? '', message.createDate ?? ''].sort();
  const conversation = {
    ...withEdges(held, edges),
    lastUpdated: lastUpdated || undefined,
    messageCount: (held.messageCount ?? 0) + 1,
  };

  const { lastSeenMessageId, unreadCount = 0 } = held.readStatus ?? {};
  if (placeOf(conversation, lastSeenMessageId) <= place) return conversation;
  if (message.authorId === userId) return readUpTo(conversation, message.id, userId);
  return { ...conversation, readStatus: { lastSeenMessageId, unreadCount: unreadCount + 1 } };
}

/** The page, with what was sent or read while it was in flight. */
function withNewestPage(
  held: Conversation,
  page: Conversation,
  userId: string,
  keepOlder = false,
): Conversation {
  const pageEdges = messageEdgesOf(page);
  const heldEdges = messageEdgesOf(held);
  const isShared = heldEdges.map(
    ({ message, cameAlone }) => !cameAlone && holdsMessage(page, message.id),
  );
  /** From here on the held messages continue the page. If both share none, there may be a gap. */
  const joint = isShared.lastIndexOf(true) + 1;
  if (!joint && isOvertaken(page, heldEdges)) return held;
  const oldest = pageEdges[pageEdges.length - 1]?.message;
  const newer = heldEdges.filter(({ message, cameAlone }, place) => {
    if (holdsMessage(page, message.id)) return false;
    return joint ? place < joint : cameAlone && !(oldest && isDatedBefore(message, oldest));
  });
  const older = keepOlder && joint ? heldEdges.slice(joint) : [];
  const { pageInfo } = (older.length > 0 ? held : page).messagesConnection ?? {};

  const edges = [...pageEdges, ...older];
  const merged = newer.reduceRight<Conversation>(
    (conversation, edge) => insert(conversation, edge, 0, userId),
    { ...page, messagesConnection: { pageInfo, edges } },
  );
  const seenId = held.readStatus?.lastSeenMessageId;
  const hasReadFurther =
    seenId && placeOf(merged, seenId) < placeOf(merged, merged.readStatus?.lastSeenMessageId);
  return hasReadFurther ? readUpTo(merged, seenId, userId) : merged;
}

/** Whether a later page has come before this one, with so many new messages that they share none. */
function isOvertaken(page: Conversation, heldEdges: MessageEdge[]): boolean {
  const newest = newestMessageOf(page);
  const newestHeld = heldEdges.find(({ cameAlone }) => !cameAlone)?.message;
  return Boolean(newest && newestHeld && isDatedBefore(newest, newestHeld));
}

function withOlderPage(held: Conversation, page: Conversation, cursor: string): Conversation {
  // A refresh has cut the messages back meanwhile: the page no longer joins them.
  if (held.messagesConnection?.pageInfo?.endCursor !== cursor) return held;

  const newer = messageEdgesOf(held).filter(({ message }) => !holdsMessage(page, message.id));
  // These three count the newest messages, of which the page may know more or fewer than we do.
  const { lastUpdated, messageCount, readStatus } = held;
  const edges = [...newer, ...messageEdgesOf(page)];
  return { ...withEdges(page, edges), lastUpdated, messageCount, readStatus };
}

function withRemovals(conversation: Conversation, removedMessages: ById<Message>): Conversation {
  const edges = messageEdgesOf(conversation);
  const tombstoneOf = ({ message }: MessageEdge) =>
    !message.isRemoved && removedMessages[message.id];
  if (!edges.some(tombstoneOf)) return conversation;
  return withEdges(
    conversation,
    edges.map((edge) => ({ ...edge, message: tombstoneOf(edge) || edge.message })),
  );
}

function readUpTo(conversation: Conversation, messageId: string, userId: string): Conversation {
  const unread = messageEdgesOf(conversation)
    .slice(0, placeOf(conversation, messageId))
    .filter(({ message }) => message.authorId !== userId);
  return {
    ...conversation,
    readStatus: { lastSeenMessageId: messageId, unreadCount: unread.length },
  };
}

export const withEdges = (conversation: Conversation, edges: MessageEdge[]): Conversation => ({
  ...conversation,
  messagesConnection: { ...conversation.messagesConnection, edges },
});
