import { useMemo } from 'react';
import { useTranslation } from '../../../../services/texts/i18n';
import { useAuth } from '../../../../webapp/session/auth/use_auth';
import { listedEdgesOf } from '../../../core/conversations';
import type { Conversation, Person } from '../../../core/records';
import { useBlockedUsers } from '../../../core/use_messaging';
import { usePeopleCache } from '../../people/people_cache';
import { participantRoleLabels } from '../../people/role_labels';

/** Its values keep their identity, so that they can be handed to a memoised row. */
export interface AuthorDescription {
  /** With the author's role, once the people cache knows it. */
  displayName?: string;
  profilePhotoUrl?: string;
  /** From the people cache. */
  author?: Person;
}

/** Describes the authors of a conversation's messages by the best that is known of them. */
export function useAuthors(conversation: Conversation | undefined) {
  const { t } = useTranslation('messaging');
  const [{ user }] = useAuth();
  const [{ basicPeopleCache }] = usePeopleCache();
  const [blocks] = useBlockedUsers();
  const { peopleConnection, readConnection, author: starter } = conversation ?? {};

  return useMemo(() => {
    const listed = listedEdgesOf({ peopleConnection, readConnection });
    const people = new Map(
      [...listed.map(({ person }) => person), starter].map((person) => [person?.id, person]),
    );
    const isBlocked = (id: string) => blocks.some(({ blockedPersonId }) => blockedPersonId === id);

    const describe = (authorId: string | undefined): AuthorDescription => {
      const entry = authorId ? basicPeopleCache[authorId] : undefined;
      const author = entry?.person?.person;
      const { displayName, profilePhotoUrl } = author ?? people.get(authorId) ?? {};
      const label =
        entry && author && participantRoleLabels(t, [entry], user, undefined, true, isBlocked);
      return {
        displayName: (typeof label === 'string' && label) || displayName,
        profilePhotoUrl,
        author,
      };
    };
    const described = new Map<string | undefined, AuthorDescription>();
    return (authorId: string | undefined) => {
      const description = described.get(authorId) ?? describe(authorId);
      described.set(authorId, description);
      return description;
    };
  }, [t, user, basicPeopleCache, blocks, peopleConnection, readConnection, starter]);
}
