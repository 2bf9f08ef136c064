import type { Conversation, Message, MessageEdge, PersonEdge, SearchPayload } from './records';

/** In a route: the conversation that is being composed. */
export const DRAFT_CONVERSATION_ID = 'draft';
/** In a route: a private reply to the author of a closed conversation, before its first message. */
export const REPLY_CONVERSATION_ID = 'reply';

/** Such an id names no conversation of the server. */
export const isReservedConversationId = (id: string) =>
  id === DRAFT_CONVERSATION_ID || id === REPLY_CONVERSATION_ID;

export function isGroupConversation(conversation: Conversation): boolean {
  return (
    Boolean(conversation.isClosedToGroup) ||
    (conversation.peopleConnection?.edges.length ?? 0) > 2 ||
    Boolean(conversation.classesConnection?.edges.length)
  );
}

export function participantsExcludingUser(
  conversation: Conversation,
  personId: string | undefined,
): PersonEdge[] | undefined {
  return conversation.peopleConnection?.edges.filter(({ person }) => person?.id !== personId);
}

export const conversationsOf = ({ conversationsConnection }: SearchPayload) =>
  conversationsConnection?.edges.flatMap(({ conversation }) =>
    conversation?.id ? conversation : [],
  ) ?? [];

const NO_MESSAGES: MessageEdge[] = [];

/** The loaded messages, newest first. */
export const messageEdgesOf = (conversation: Conversation | undefined) =>
  conversation?.messagesConnection?.edges ?? NO_MESSAGES;

export const newestMessageOf = (conversation: Conversation | undefined) =>
  messageEdgesOf(conversation)[0]?.message;

const placesByEdges = new WeakMap<MessageEdge[], Map<string, number>>();

/**
 * How many of the loaded messages are newer: ids tell no order. One that isn't loaded stands behind
 * all others.
 */
export function placeOf(conversation: Conversation | undefined, messageId: string | undefined) {
  const edges = messageEdgesOf(conversation);
  let places = placesByEdges.get(edges);
  if (!places) {
    places = new Map(edges.map(({ message }, place) => [message.id, place]));
    placesByEdges.set(edges, places);
  }
  return places.get(messageId ?? '') ?? Number.POSITIVE_INFINITY;
}

export const holdsMessage = (conversation: Conversation | undefined, messageId?: string) =>
  Number.isFinite(placeOf(conversation, messageId));

/** The participants, then the readers. Somebody may be both. */
export const listedEdgesOf = ({
  peopleConnection,
  readConnection,
}: Partial<Conversation> = {}): PersonEdge[] => [
  ...(peopleConnection?.edges ?? []),
  ...(readConnection?.edges ?? []),
];

/** Who has read as far as this message, besides its author. */
export function seenByEdgesOf(
  conversation: Conversation | undefined,
  message: Message,
): PersonEdge[] {
  const place = placeOf(conversation, message.id);
  const haveSeen = listedEdgesOf(conversation).filter(
    ({ personId, lastSeenMessageId }) =>
      personId !== message.authorId && placeOf(conversation, lastSeenMessageId) <= place,
  );
  return [...new Map(haveSeen.map((edge) => [edge.personId, edge])).values()];
}
