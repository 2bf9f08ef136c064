import { readData } from './read_data.ts';
import type { ClassRole, School } from './school.ts';

export interface ClassRecipient {
  classId: string;
  roles: ClassRole[];
}

export interface Message {
  id: string;
  conversationId: string;
  authorId: string;
  content: string;
  /** As `Date.now()` tells it. */
  time: number;
  itemId?: string;
  removedById?: string;
  linkedConversationId?: string;
  linkedConversationSnippet?: string;
}

export interface Conversation {
  id: string;
  authorId: string;
  /** Those who were named one by one, the author first. */
  personIds: string[];
  classes: ClassRecipient[];
  label?: string;
  isClosedToGroup: boolean;
  repliesEnabled: boolean;
  /** Oldest first. */
  messages: Message[];
  /** The id of the newest message that each person has seen. */
  lastSeen: Map<string, string>;
}

/** A conversation as "data/conversations.json" or a journey writes it down. */
export interface ConversationSeed {
  id?: string;
  authorId: string;
  personIds?: string[];
  classes?: ClassRecipient[];
  label?: string;
  isClosedToGroup?: boolean;
  /** Oldest first. Without a time they are sent now. */
  messages?: (NewMessage & { minutesAgo?: number })[];
  /** So many numbered messages stand before those, a minute apart. */
  earlierMessages?: number;
  /** How many of the newest messages a person has not seen. Everybody else has seen all. */
  unread?: Record<string, number>;
}

export type NewMessage = Omit<Message, 'id' | 'conversationId' | 'time' | 'removedById'>;

/** What those who listen live are told of. */
export type MessagingEvent =
  | { kind: 'sent'; conversation: Conversation; message: Message; tempId?: string }
  | { kind: 'removed'; conversation: Conversation; message: Message }
  | { kind: 'replies'; conversation: Conversation }
  | { kind: 'seen'; conversation: Conversation; personId: string }
  | { kind: 'blocked'; personId: string; blockedPersonId: string; isBlocking: boolean };

const MINUTE_MS = 60_000;

/** Ids tell no order, neither as texts nor as numbers: pages may only ask whether two are equal. */
const messageId = (count: number) => `message.${[...String(count)].reverse().join('')}`;

export const lastUpdated = ({ messages }: Conversation) => messages.at(-1)?.time;

/** Everything that was written at the school. It checks no rights: callers from outside meet those first. */
export class Conversations {
  readonly #school: School;
  readonly #conversations = new Map<string, Conversation>();
  readonly #messages = new Map<string, Message>();
  readonly #blocked = new Map<string, Set<string>>();
  readonly #announce: (event: MessagingEvent) => void;
  #latestTime = 0;

  constructor(
    school: School,
    announce: (event: MessagingEvent) => void,
    seeds = readData<ConversationSeed[]>('conversations'),
  ) {
    this.#school = school;
    this.#announce = announce;
    for (const seed of seeds) this.add(seed);
  }

  /** Nobody is told of it, nor of the messages that it begins with. */
  add(seed: ConversationSeed): Conversation {
    const conversation: Conversation = {
      id: seed.id ?? `conversation.new-${this.#conversations.size + 1}`,
      authorId: seed.authorId,
      personIds: [...new Set([seed.authorId, ...(seed.personIds ?? [])])],
      classes: seed.classes ?? [],
      label: seed.label,
      isClosedToGroup: seed.isClosedToGroup ?? false,
      repliesEnabled: true,
      messages: [],
      lastSeen: new Map(),
    };
    this.#conversations.set(conversation.id, conversation);
    const now = Date.now();
    for (const { minutesAgo = 0, ...message } of messagesOfSeed(seed, conversation.personIds)) {
      this.#store(conversation, message, now - minutesAgo * MINUTE_MS);
    }
    for (const personId of this.memberIds(conversation)) {
      const seen = conversation.messages.at(-1 - (seed.unread?.[personId] ?? 0));
      if (seen) conversation.lastSeen.set(personId, seen.id);
    }
    return conversation;
  }

  get(id: string): Conversation | undefined {
    return this.#conversations.get(id);
  }

  getMessage(id: string): Message | undefined {
    return this.#messages.get(id);
  }

  /** Newest activity first. */
  of(personId: string): Conversation[] {
    return [...this.#conversations.values()]
      .filter((conversation) => this.memberIds(conversation).includes(personId))
      .sort((one, other) => (lastUpdated(other) ?? 0) - (lastUpdated(one) ?? 0));
  }

  memberIds({ personIds, classes }: Conversation): string[] {
    const throughClasses = classes.flatMap(({ classId, roles }) => {
      const schoolClass = this.#school.classes.get(classId);
      return schoolClass ? roles.flatMap((role) => this.#school.memberIds(schoolClass, role)) : [];
    });
    return [...new Set([...personIds, ...throughClasses])];
  }

  unreadCount(conversation: Conversation, personId: string): number {
    return conversation.messages
      .slice(countSeen(conversation, personId))
      .filter(({ authorId }) => authorId !== personId).length;
  }

  blockedBy(personId: string): string[] {
    return [...(this.#blocked.get(personId) ?? [])];
  }

  send(conversationId: string, fields: NewMessage, tempId?: string): Message {
    const conversation = this.#require(conversationId);
    // Searches by "updated since" tell two messages apart only by their times.
    const message = this.#store(conversation, fields, Math.max(Date.now(), this.#latestTime + 1));
    conversation.lastSeen.set(message.authorId, message.id);
    this.#announce({ kind: 'sent', conversation, message, tempId });
    return message;
  }

  remove(message: Message, removedById: string): void {
    Object.assign(message, { removedById, content: '', itemId: undefined });
    const conversation = this.#require(message.conversationId);
    this.#announce({ kind: 'removed', conversation, message });
  }

  /** The mark never moves back. */
  markSeen(conversation: Conversation, personId: string, messageId: string): void {
    const place = conversation.messages.findIndex(({ id }) => id === messageId);
    if (place < countSeen(conversation, personId)) return;
    conversation.lastSeen.set(personId, messageId);
    this.#announce({ kind: 'seen', conversation, personId });
  }

  setReplies(conversation: Conversation, repliesEnabled: boolean): void {
    conversation.repliesEnabled = repliesEnabled;
    this.#announce({ kind: 'replies', conversation });
  }

  setBlocked(personId: string, blockedPersonId: string, isBlocking: boolean): void {
    const blocked = new Set(this.#blocked.get(personId));
    if (isBlocking) blocked.add(blockedPersonId);
    else blocked.delete(blockedPersonId);
    this.#blocked.set(personId, blocked);
    this.#announce({ kind: 'blocked', personId, blockedPersonId, isBlocking });
  }

  #require(id: string): Conversation {
    const conversation = this.get(id);
    if (!conversation) throw new Error(`There is no conversation ${id}`);
    return conversation;
  }

  #store(conversation: Conversation, fields: NewMessage, time: number): Message {
    const id = messageId(this.#messages.size + 1);
    const message = { ...fields, id, conversationId: conversation.id, time };
    this.#messages.set(id, message);
    conversation.messages.push(message);
    this.#latestTime = Math.max(this.#latestTime, time);
    return message;
  }
}

/** How many messages stand up to the newest that a person has seen. */
const countSeen = ({ messages, lastSeen }: Conversation, personId: string) =>
  messages.findIndex(({ id }) => id === lastSeen.get(personId)) + 1;

function messagesOfSeed(
  { messages = [], earlierMessages = 0, authorId }: ConversationSeed,
  personIds: string[],
) {
  const earlier = Array.from({ length: earlierMessages }, (_, index) => ({
    authorId: personIds[index % personIds.length] ?? authorId,
    content: `Message ${index + 1}`,
    minutesAgo: (messages[0]?.minutesAgo ?? 0) + earlierMessages - index,
  }));
  return [...earlier, ...messages];
}
