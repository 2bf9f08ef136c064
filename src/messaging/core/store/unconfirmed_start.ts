/**
 * When starting a conversation fails, the server may have started it, and only its answer was lost.
 * So each attempt leaves a note in the draft, and the next one first looks for that conversation.
 */

import { textOf } from '../../../basics/outside_values';
import { messageEdgesOf } from '../conversations';
import {
  type DraftOwner,
  DraftStorageKey,
  readDraftField,
  writeDraftField,
} from '../drafts/draft_storage';
import type { ClassRecipient, Conversation, DateTime } from '../records';
import { edgesOf, type MessagingState } from './state';

const { UNCONFIRMED_START } = DraftStorageKey;

export interface StartVariables {
  isClosedToGroup: boolean;
  personRecipients?: string[];
  classRecipients?: ClassRecipient[];
  initialMessageContent: string;
  initialMessageItemId?: string;
}

/** The time after which an earlier attempt would have started the conversation, if there was one. */
export function readUnconfirmedStart({ personId, conversationId }: DraftOwner) {
  const since = textOf(readDraftField(UNCONFIRMED_START, personId, conversationId));
  return Number.isNaN(Date.parse(`${since}Z`)) ? undefined : since;
}

/** The note goes with the draft. Its time is the server's wherever the list tells one. */
export function noteUnconfirmedStart(state: MessagingState, owner: DraftOwner): void {
  const since: DateTime =
    edgesOf(state)[0]?.conversation.lastUpdated ??
    new Date(state.person ? 0 : Date.now()).toISOString().slice(0, -1);
  writeDraftField(UNCONFIRMED_START, since, owner.personId, owner.conversationId);
}

/** Whether the user began this conversation after that time, with this message and these recipients. */
export function isStartedBy(
  start: StartVariables,
  conversation: Conversation,
  { userId, since }: { userId: string; since: DateTime },
): boolean {
  const { authorId, peopleConnection, classesConnection, messagesConnection } = conversation;
  const first = messageEdgesOf(conversation).at(-1)?.message;
  if (!first || messagesConnection?.pageInfo?.hasNextPage) return false;
  const personIds = peopleConnection?.edges.map(({ personId }) => personId);
  return (
    authorId === userId &&
    (first.createDate ?? '') > since &&
    (first.content ?? '') === start.initialMessageContent &&
    first.item?.id === start.initialMessageItemId &&
    Boolean(conversation.isClosedToGroup) === start.isClosedToGroup &&
    audienceOf(userId, personIds, classesConnection?.edges) ===
      audienceOf(userId, start.personRecipients, start.classRecipients)
  );
}

/** The same text for the same people and groups, in whatever order. */
function audienceOf(
  userId: string,
  personIds: string[] = [],
  classes: Partial<ClassRecipient>[] = [],
): string {
  const groups = classes.flatMap(({ classId, roles = [] }) =>
    roles.map((role) => `${classId} ${role}`),
  );
  return [...new Set([userId, ...personIds, ...groups])].sort().join();
}
