/*
 * Works out who takes part in a conversation and what title it gets. Both functions are pure and
 * read the same edges: one collects ids for loading and labelling, the other joins names and class
 * roles into text. Callers pass in whether it is a group and who the others are.
 */
import type { Translate } from '../../../services/texts/i18n';
import type { Conversation, PersonEdge } from '../../core/records';

/** So many people of a conversation get their details loaded and a label. */
export const MAX_LABELED_PARTICIPANTS = 10;

const MEMBERS_OF_ROLE = {
  TEACHER: 'teacherIds',
  FAMILY: 'familyIds',
  STUDENT: 'studentIds',
} as const;

/** Everybody but the viewer, each once: those who are named, then the members of its classes. */
export function conversationParticipantIds(
  viewerPersonId: string | undefined,
  conversation: Conversation,
  limit?: number,
): string[] {
  const { isClosedToGroup, authorId, peopleConnection, classesConnection } = conversation;
  // The set drops repeats and keeps first insertion, so a named person who is also a class member
  // stays in front.
  const ids = new Set([
    ...(isClosedToGroup && authorId ? [authorId] : []),
    ...(peopleConnection?.edges.flatMap(({ person }) => person?.id ?? []) ?? []),
    ...(classesConnection?.edges ?? []).flatMap(({ class: members, roles = [] }) =>
      roles.flatMap((role) => members?.[MEMBERS_OF_ROLE[role]] ?? []),
    ),
  ]);
  // The viewer is removed before the cut and so takes up no place within the limit. Without a
  // limit, slice keeps all.
  return [...ids].filter((id) => id !== viewerPersonId).slice(0, limit);
}

export function conversationTitle(
  t: Translate,
  viewerPersonId: string | undefined,
  conversation: Conversation,
  isGroup: boolean,
  otherPeopleEdges: PersonEdge[] | undefined,
): string | undefined {
  const { label, author, authorId, isClosedToGroup, classesConnection } = conversation;
  if (label) return label;
  if (!isGroup) return (otherPeopleEdges ? otherPeopleEdges[0]?.person : author)?.displayName;
  // The author of a closed conversation skips this branch and sees the full list.
  if (isClosedToGroup && (authorId ?? author?.id) !== viewerPersonId) {
    return `${author?.displayName ?? ''} ${t('andUndisclosedRecipients')}`;
  }
  const people = otherPeopleEdges?.flatMap(({ person }) => person?.displayName ?? []) ?? [];
  const classes = (classesConnection?.edges ?? []).flatMap(({ class: named, roles = [] }) =>
    roles.map((role) => `${role} - ${named?.className ?? ''}`),
  );
  return [...people, ...classes].join(', ');
}
