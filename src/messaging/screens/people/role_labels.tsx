/*
 * Turns cached person details into the line that says what people are to the viewer. A
 * conversation is reduced to its ids and then to cache entries, which may be absent, and each
 * known person becomes one part of the joined text. The relationship titles supply the wording;
 * names and blocks are added here.
 */
import Skeleton from '@mui/material/Skeleton';
import type { ReactElement } from 'react';
import type { Translate } from '../../../services/texts/i18n';
import type { PersonRecord } from '../../../webapp/session/auth/records';
import type { Conversation } from '../../core/records';
import { conversationParticipantIds, MAX_LABELED_PARTICIPANTS } from './participants';
import type { PersonCache, PersonCacheEntry } from './people_records';
import { type ContextStudent, classRelationshipTitle, orgRelationshipTitle } from './relationships';

type IsUserBlocked = (personId: string) => boolean;

/** A text, or a placeholder while there is nothing to say yet. */
export type RoleLabels = string | ReactElement;

export function participantRoleLabels(
  t: Translate,
  entries: (PersonCacheEntry | undefined)[],
  viewer: PersonRecord | undefined,
  contextStudent: ContextStudent | undefined,
  withNames: boolean,
  isUserBlocked?: IsUserBlocked,
): RoleLabels {
  const people = entries.map((entry) => viewer && entry?.person?.person);
  // Returning an empty list drops a person without leaving a gap between commas.
  const parts = people.flatMap((person) => {
    if (!person) return [];
    // A shared class says more than a shared school, so the school is the fallback.
    const label =
      classRelationshipTitle(t, viewer, person, contextStudent) ??
      orgRelationshipTitle(t, viewer, person);
    const blocked = isUserBlocked?.(person.id) ? t('blocked') : undefined;
    // Without names a block is shown only next to a label, as on its own it would not tell whom it
    // concerns.
    if (!withNames) return label && blocked ? `(${blocked}) ${label}` : (label ?? []);
    const notes = [blocked, label].filter(Boolean).join(', ');
    return [person.displayName, notes && `(${notes})`].filter(Boolean).join(' ');
  });
  // The length check matters: with no participants at all the result is an empty text and not a
  // placeholder.
  const isWaiting = parts.length === 0 && people.length > 0 && !people.at(-1);
  return isWaiting ? <Skeleton variant="text" animation={false} /> : parts.join(', ');
}

export function conversationRoleLabels(
  t: Translate,
  viewer: PersonRecord | undefined,
  conversation: Conversation | undefined,
  basicPeopleCache: PersonCache,
  withNames: boolean,
  isUserBlocked?: IsUserBlocked,
): RoleLabels | undefined {
  if (!viewer || !conversation) return undefined;
  const ids = conversationParticipantIds(viewer.person_id, conversation, MAX_LABELED_PARTICIPANTS);
  const entries = ids.map((id) => basicPeopleCache[id]);
  return participantRoleLabels(t, entries, viewer, undefined, withNames, isUserBlocked);
}
