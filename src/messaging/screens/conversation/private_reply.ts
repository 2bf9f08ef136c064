/**
 * A recipient of a closed conversation answers its author in a conversation of the two, quoting the
 * newest message. The quotation is stored as a draft of that conversation, and shows in no other.
 */

import { useLayoutEffect, useState } from 'react';
import { fieldsOf, textOf } from '../../../basics/outside_values';
import { newestMessageOf, REPLY_CONVERSATION_ID } from '../../core/conversations';
import { DraftStorageKey, readDraftField, writeDraftField } from '../../core/drafts/draft_storage';
import { moveReplyDraft } from '../../core/drafts/reply_drafts';
import { readPersonRecipients } from '../../core/drafts/stored_records';
import type { Conversation, Person } from '../../core/records';
import { useMessagingActions } from '../../core/use_messaging';

const { DRAFT_PERSON_RECIPIENTS, REPLY_ID } = DraftStorageKey;

/** Prepares the drafts, and returns the id of the conversation in which the reply is written. */
export function beginPrivateReply(
  actions: ReturnType<typeof useMessagingActions>,
  userId: string,
  closed: Conversation,
  author: Person,
): string {
  const quotation = { id: closed.id, snippet: newestMessageOf(closed)?.content };
  const existing = actions.retrieveEstablishedDirectConversation(userId, author.id);
  const targetId = existing?.id ?? REPLY_CONVERSATION_ID;
  moveReplyDraft(userId, author.id, existing);
  writeDraftField(DRAFT_PERSON_RECIPIENTS, [author], userId, targetId);
  writeDraftField(REPLY_ID, quotation, userId, targetId);
  return targetId;
}

/** Puts the conversation's stored reply, or none, into the store. False until that is done. */
export function useRestoredReply(userId: string, conversationId: string): boolean {
  const actions = useMessagingActions();
  const [isRestored, setRestored] = useState(false);
  useLayoutEffect(() => {
    const quotation = fieldsOf(readDraftField(REPLY_ID, userId, conversationId));
    const quotedId = textOf(quotation.id);
    // A start that failed has left its recipients there. They would get the reply too.
    actions.deleteDraftConversation();
    if (quotedId) actions.updateLinkedConversationParameters(quotedId, textOf(quotation.snippet));
    actions.setDraftPersonRecipients(readPersonRecipients(userId, conversationId));
    setRestored(true);
  }, [actions, userId, conversationId]);
  return isRestored;
}
