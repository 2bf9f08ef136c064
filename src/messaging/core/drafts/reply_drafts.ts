/**
 * Private replies that have no conversation yet share one draft. What was written to another author
 * waits beside it, under that author's id.
 */

import { REPLY_CONVERSATION_ID } from '../conversations';
import { moveDraftFields } from './draft_storage';
import { readPersonRecipients } from './stored_records';

const waitingIdOf = (authorId: string) => `${REPLY_CONVERSATION_ID}:${authorId}`;

/** To whom the shared draft is written. */
export const readReplyAuthorId = (userId: string) =>
  readPersonRecipients(userId, REPLY_CONVERSATION_ID)[0]?.id;

/** The conversation id under which the reply to that author is kept at present. */
export const replyDraftIdOf = (userId: string, authorId: string) =>
  readReplyAuthorId(userId) === authorId ? REPLY_CONVERSATION_ID : waitingIdOf(authorId);

/** Gives the shared draft to the reply to that author. */
export function openReplyDraft(userId: string, authorId: string): void {
  const earlierId = readReplyAuthorId(userId);
  if (earlierId === authorId) return;
  if (earlierId) moveDraftFields(userId, REPLY_CONVERSATION_ID, waitingIdOf(earlierId));
  moveDraftFields(userId, waitingIdOf(authorId), REPLY_CONVERSATION_ID);
}
