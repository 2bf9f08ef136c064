import { useEffect } from 'react';
import { messageEdgesOf } from '../../core/conversations';
import type { Conversation } from '../../core/records';
import { conversationParticipantIds, MAX_LABELED_PARTICIPANTS } from '../people/participants';
import { usePeopleCacheActions } from '../people/people_cache';

/** Warms the people cache up with the first recipients, and the authors whom nothing else names. */
export function useAuthorDetails(userId: string, conversation: Conversation | undefined): void {
  const { updateBasicPeopleCache } = usePeopleCacheActions();
  useEffect(() => {
    if (!conversation) return;
    const { peopleConnection, readConnection } = conversation;
    const ids = new Set(
      messageEdgesOf(conversation).flatMap(({ message }) => message.authorId || []),
    );
    for (const { personId } of [
      ...(peopleConnection?.edges ?? []),
      ...(readConnection?.edges ?? []),
    ]) {
      ids.delete(personId);
    }
    for (const id of conversationParticipantIds(userId, conversation, MAX_LABELED_PARTICIPANTS))
      ids.add(id);
    if (ids.size > 0) updateBasicPeopleCache([...ids]);
  }, [userId, conversation, updateBasicPeopleCache]);
}
