/*
 * Gathers the participants of all the given conversations into one flat list and hands it to the
 * people cache after rendering.
 */
import { useEffect } from 'react';
import type { Conversation } from '../../core/records';
import { conversationParticipantIds, MAX_LABELED_PARTICIPANTS } from './participants';
import { usePeopleCacheActions } from './people_cache';

/** Warms the people cache with those whom the summaries of these conversations label. */
export function useParticipantDetails(userId: string, conversations: Conversation[]): void {
  const { updateBasicPeopleCache } = usePeopleCacheActions();
  // `conversations` is compared by identity, so a caller that builds a new array for each render
  // repeats the update each time.
  useEffect(() => {
    updateBasicPeopleCache(
      conversations.flatMap((conversation) =>
        conversationParticipantIds(userId, conversation, MAX_LABELED_PARTICIPANTS),
      ),
    );
  }, [userId, conversations, updateBasicPeopleCache]);
}
