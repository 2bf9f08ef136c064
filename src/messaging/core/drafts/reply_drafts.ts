/**
 * Private replies that have no conversation yet share one draft. What was written to another author
 * waits beside it, under that author's id.
 */

import { REPLY_CONVERSATION_ID } from '../conversations';
import { moveDraft } from './draft_places';
import { DraftStorageKey, readDraftField } from './draft_storage';
import { readPersonRecipients } from './stored_records';

const { DRAFT_TEXT, DRAFT_ITEM_ID, UNCONFIRMED_START } = DraftStorageKey;

const waitingIdOf = (authorId: string) => `${REPLY_CONVERSATION_ID}:${authorId}`;

/** To whom the shared draft is written. */
const readReplyAuthorId = (userId: string) =>
  readPersonRecipients(userId, REPLY_CONVERSATION_ID)[0]?.id;

/** The conversation id under which the reply to that author is kept at present. */
const replyDraftIdOf = (userId: string, authorId: string) =>
  readReplyAuthorId(userId) === authorId ? REPLY_CONVERSATION_ID : waitingIdOf(authorId);

/** Brings what was written to that author to the conversation in which the reply goes on. */
export function moveReplyDraft(userId: string, authorId: string, targetId: string): void {
  const draftId = replyDraftIdOf(userId, authorId);
  if (draftId === targetId) return;
  const has = (field: DraftStorageKey, id: string) => Boolean(readDraftField(field, userId, id));
  if (targetId === REPLY_CONVERSATION_ID) {
    const earlierId = readReplyAuthorId(userId);
    if (earlierId) moveDraft(userId, targetId, waitingIdOf(earlierId));
  } else if (
    has(DRAFT_TEXT, targetId) ||
    has(DRAFT_ITEM_ID, targetId) ||
    // It may be the message with which that conversation began.
    has(UNCONFIRMED_START, draftId)
  ) {
    return;
  }
  moveDraft(userId, draftId, targetId);
}
