/** What the platform's GraphQL service tells of conversations. A field that it sends as null is absent. */

import type { ValueOf } from '../../basics/value_of';

export const ClassRole = { STUDENT: 'STUDENT', FAMILY: 'FAMILY', TEACHER: 'TEACHER' } as const;
export type ClassRole = ValueOf<typeof ClassRole>;

/** The members of a class who receive a conversation. */
export interface ClassRecipient {
  classId: string;
  roles: ClassRole[];
}

/** ISO 8601 in UTC, without a zone. Compared as texts, these sort by time. */
export type DateTime = string;

export interface Connection<Edge> {
  edges: Edge[];
  pageInfo?: { endCursor?: string; hasNextPage?: boolean };
}

export interface Person {
  id: string;
  displayName?: string;
  profilePhotoUrl?: string;
  /** The signed-in user may block this person. */
  canBlockUser?: boolean;
}

export interface Class {
  id: string;
  className?: string;
}

export interface Organization {
  id: string;
  name?: string;
}

/** A participant or a reader of a conversation, and how far they have read. */
export interface PersonEdge {
  __typename?: string;
  personId: string;
  person?: Person;
  lastSeenMessageId?: string;
}

export interface ClassEdge {
  classId: string;
  class?: {
    className?: string;
    iconUrl?: string;
    familyIds?: string[];
    studentIds?: string[];
    teacherIds?: string[];
  };
  roles?: ClassRole[];
}

export interface ConversationPermissions {
  canAccessInfoDrawer?: boolean;
  canTurnOffReplies?: boolean;
  canReply?: boolean;
}

export interface ConversationSettings {
  repliesEnabled?: boolean;
}

export interface Conversation {
  id: string;
  /** The recipients' answers go to the author alone. */
  isClosedToGroup?: boolean;
  lastUpdated?: DateTime;
  messageCount?: number;
  authorId?: string;
  author?: Person;
  label?: string;
  /** Of the signed-in user. */
  readStatus?: { lastSeenMessageId?: string; unreadCount?: number };
  permissions?: ConversationPermissions;
  settings?: ConversationSettings;
  peopleConnection?: Connection<PersonEdge>;
  /** Who has read it without being a participant, such as the members of its classes. */
  readConnection?: Connection<PersonEdge>;
  classesConnection?: Connection<ClassEdge>;
  /** Newest first. */
  messagesConnection?: Connection<MessageEdge>;
}

export interface ConversationRecipientEdge {
  conversation: Conversation;
}

export interface Message {
  id: string;
  content?: string;
  createDate?: DateTime;
  authorId?: string;
  isRemoved?: boolean;
  /** The conversation that this message answers, and what it quotes of it. */
  linkedConversationEdge?: { conversationId?: string; linkedConversationSnippet?: string };
  item?: Item;
  permissions?: { canRemove?: boolean };
  removedBy?: Pick<Person, 'id' | 'displayName'>;
  /** Only where a message arrives by itself. */
  conversationEdge?: { conversation?: { id: string } };
}

export interface MessageEdge {
  message: Message;
  /** No page has held it yet, so it may stand a little off its place, and above a gap. */
  cameAlone?: boolean;
}

interface ItemPicture {
  compositeImageUrl?: string;
  compositeImageResizableUrl?: string;
  compositeImageSize?: { width?: number; height?: number };
  audioCaptionUrl?: string;
  videoUrl?: string;
}

/** A post that is attached to a message. */
export interface Item extends ItemPicture {
  id: string;
  text?: string;
  primaryType?: string;
  pageIds?: string[];
  firstPageCompositeImageMapJson?: string;
  attachment?: { url?: string; sourceUrl?: string };
  version?: number;
  /** These two come with `loadMessageItem` and `loadPendingItem`. */
  createDate?: DateTime;
  pages?: ItemPage[];
}

export interface ItemPage extends ItemPicture {
  id: string;
  linkRefId?: string;
  compositeImageMapJson?: string;
  caption?: string;
}

export interface BlockUserEdge {
  /** Who blocks. */
  personId?: string;
  blockedPersonId: string;
  isBlocking?: boolean;
}

/** The signed-in person, with whom they have blocked and the conversations loaded so far. */
export interface MessagingPerson {
  id: string;
  blockUsersConnection?: Connection<BlockUserEdge>;
  /** Latest activity first. */
  conversationsConnection: Connection<ConversationRecipientEdge>;
}

export interface MessagePayload {
  message?: Message;
}

export interface NewMessagePayload extends MessagePayload {
  tempId?: string;
}

export interface ConversationPayload {
  conversation?: Conversation;
}

export interface SearchPayload {
  conversationsConnection?: Connection<{ conversation?: Conversation }>;
}

export interface ItemPayload {
  item?: Item;
}

export interface BlockChange {
  isBlocked?: boolean;
  blockUserEdge?: BlockUserEdge;
}
