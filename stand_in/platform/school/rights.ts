/** What a person may do in a conversation and to other people: pages are told it, and held to it. */
import type { Conversation, Conversations, Message } from './conversations.ts';
import type { Person, School } from './school.ts';

export function mayReply(
  conversations: Conversations,
  { authorId, personIds, classes, repliesEnabled }: Conversation,
  { id }: Person,
): boolean {
  const isDirect = personIds.length === 2 && classes.length === 0;
  const isBlocked = (isDirect ? personIds : [authorId]).some((otherId) =>
    conversations.blockedBy(otherId).includes(id),
  );
  return !isBlocked && (repliesEnabled || id === authorId);
}

/** Those who get a conversation that is closed to its group don't learn of each other. */
export function mayKnowOf(
  { isClosedToGroup, authorId }: Conversation,
  { id }: Person,
  otherId: string,
): boolean {
  return !isClosedToGroup || id === authorId || otherId === authorId || otherId === id;
}

/** A teacher keeps order in the conversations that they began. */
export function mayModerate(school: School, { authorId }: Conversation, person: Person): boolean {
  return authorId === person.id && school.isStaff(person);
}

export function mayRemove(
  school: School,
  conversation: Conversation,
  message: Message,
  person: Person,
): boolean {
  if (message.removedById) return false;
  return message.authorId === person.id || mayModerate(school, conversation, person);
}

export function mayBlock(school: School, person: Person, other: Person): boolean {
  return person !== other && !school.isPupil(person);
}

/** The staff writes to everybody, everybody else to the staff. */
export function mayMessage(school: School, person: Person, other: Person): boolean {
  return person !== other && (school.isStaff(person) || school.isStaff(other));
}
