import { useEffect, useLayoutEffect, useState } from 'react';
import { fieldsOf, textOf } from '../../../../bridge/outside_values';
import {
  type ClassRoleKey,
  useDraftConversationRecipients,
} from '../../../core/drafts/draft_recipients';
import {
  DraftStorageKey,
  readDraftList,
  writeDraftField,
} from '../../../core/drafts/draft_storage';
import { ClassRole, type Person } from '../../../core/records';

const { DRAFT_PERSON_RECIPIENTS: PEOPLE, DRAFT_CLASS_ROLE_KEY_RECIPIENTS: GROUPS } =
  DraftStorageKey;

const hasId = (stored: unknown) => Boolean(textOf(fieldsOf(stored).id));

function isWholeKey(stored: unknown): boolean {
  const { classFilter, role } = fieldsOf(stored);
  return hasId(classFilter) && Object.values<unknown>(ClassRole).includes(role);
}

/**
 * Fills the recipients store from the person's draft, and from then on keeps the draft in step with
 * it. Says whether the store is filled: what it held before is neither to be shown nor written.
 */
export function useRestoredRecipients(personId: string): boolean {
  const [{ personRecipients, classRoleKeyRecipients }, { initDraftConversationRecipients }] =
    useDraftConversationRecipients();
  const [restoredFor, setRestoredFor] = useState<string>();
  const isRestored = restoredFor === personId;

  useLayoutEffect(() => {
    // A damaged entry would break the screen at every opening.
    initDraftConversationRecipients(
      readDraftList<Person>(PEOPLE, personId).filter(hasId),
      readDraftList<ClassRoleKey>(GROUPS, personId).filter(isWholeKey),
    );
    setRestoredFor(personId);
  }, [initDraftConversationRecipients, personId]);

  useEffect(() => {
    if (isRestored) writeDraftField(PEOPLE, personRecipients, personId);
  }, [isRestored, personRecipients, personId]);
  useEffect(() => {
    if (isRestored) writeDraftField(GROUPS, classRoleKeyRecipients, personId);
  }, [isRestored, classRoleKeyRecipients, personId]);

  return isRestored;
}
