/*
 * Collects person ids from a conversation in an effect and hands them to the people cache in a
 * single call, again whenever the user, the conversation or the update function changes.
 */
import { useEffect } from 'react';
import { listedEdgesOf, messageEdgesOf } from '../../core/conversations';
import type { Conversation } from '../../core/records';
import { conversationParticipantIds, MAX_LABELED_PARTICIPANTS } from '../people/participants';
import { usePeopleCacheActions } from '../people/people_cache';

/** Warms the people cache up with the first recipients, and the authors whom nothing else names. */
export function useAuthorDetails(userId: string, conversation: Conversation | undefined): void {
  const { updateBasicPeopleCache } = usePeopleCacheActions();
  useEffect(() => {
    if (!conversation) return;
    const ids = new Set(
      messageEdgesOf(conversation).flatMap(({ message }) => message.authorId || []),
    );
    // Authors with a listed edge are taken out: with authors a and b and listed edges b and c, a
    // alone stays, ahead of the recipients.
    for (const { personId } of listedEdgesOf(conversation)) ids.delete(personId);
    const recipientIds = conversationParticipantIds(userId, conversation, MAX_LABELED_PARTICIPANTS);
    updateBasicPeopleCache([...ids, ...recipientIds]);
  }, [userId, conversation, updateBasicPeopleCache]);
}
