/**
 * Private replies that have no conversation yet share one draft. What was written to another author
 * waits beside it, under that author's id.
 */

import { messageEdgesOf, REPLY_CONVERSATION_ID } from '../conversations';
import type { Conversation } from '../records';
import { clearSentDraft, moveDraft } from './draft_places';
import { type DraftOwner, DraftStorageKey, readDraftField } from './draft_storage';
import { readPersonRecipients } from './stored_records';

const { DRAFT_TEXT, DRAFT_ITEM_ID, UNCONFIRMED_START } = DraftStorageKey;

const waitingIdOf = (authorId: string) => `${REPLY_CONVERSATION_ID}:${authorId}`;

/** To whom the shared draft is written. */
const readReplyAuthorId = (userId: string) =>
  readPersonRecipients(userId, REPLY_CONVERSATION_ID)[0]?.id;

/** The conversation id under which the reply to that author is kept at present. */
const replyDraftIdOf = (userId: string, authorId: string) =>
  readReplyAuthorId(userId) === authorId ? REPLY_CONVERSATION_ID : waitingIdOf(authorId);

/** Brings what was written to that author to the conversation in which the reply goes on, if there is one. */
export function moveReplyDraft(
  userId: string,
  authorId: string,
  existing?: Conversation | null,
): void {
  const draftId = replyDraftIdOf(userId, authorId);
  const targetId = existing?.id ?? REPLY_CONVERSATION_ID;
  if (draftId === targetId) return;
  if (existing) {
    const draft = { personId: userId, conversationId: draftId };
    const since = String(readDraftField(UNCONFIRMED_START, userId, draftId) ?? '');
    const sent = since ? findSentReply(draft, existing, since) : undefined;
    if (sent) clearSentDraft(draft, targetId, sent.item?.id);
    // Among the messages that aren't loaded it may have arrived long ago.
    else if (since && !isLoadedSince(existing, since)) return;
    const has = (field: DraftStorageKey) => Boolean(readDraftField(field, userId, targetId));
    if (has(DRAFT_TEXT) || has(DRAFT_ITEM_ID)) return;
  } else {
    const earlierId = readReplyAuthorId(userId);
    if (earlierId) moveDraft(userId, targetId, waitingIdOf(earlierId));
  }
  moveDraft(userId, draftId, targetId);
}

/** The draft's message, if it has arrived there although its start, at that time, seemed to fail. */
function findSentReply(
  { personId, conversationId }: DraftOwner,
  target: Conversation,
  since: string,
) {
  const read = (field: DraftStorageKey) =>
    String(readDraftField(field, personId, conversationId) ?? '');
  return messageEdgesOf(target).find(
    ({ message: { authorId, createDate = '', content, item } }) =>
      authorId === personId &&
      createDate > since &&
      (content ?? '') === read(DRAFT_TEXT) &&
      (item?.id ?? '') === read(DRAFT_ITEM_ID),
  )?.message;
}

function isLoadedSince(conversation: Conversation, since: string): boolean {
  const oldest = messageEdgesOf(conversation).at(-1)?.message;
  const hasOlder = conversation.messagesConnection?.pageInfo?.hasNextPage;
  return !hasOlder || (oldest?.createDate ?? '') <= since;
}
