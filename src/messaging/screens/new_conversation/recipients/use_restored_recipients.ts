import { useEffect, useLayoutEffect, useState } from 'react';
import { DraftStorageKey, writeDraftField } from '../../../core/drafts/draft_storage';
import { useDraftConversationRecipients } from '../../../core/drafts/new_conversation_recipients';
import {
  readClassRoleKeyRecipients,
  readPersonRecipients,
} from '../../../core/drafts/stored_records';

const { DRAFT_PERSON_RECIPIENTS: PEOPLE, DRAFT_CLASS_ROLE_KEY_RECIPIENTS: GROUPS } =
  DraftStorageKey;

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
    initDraftConversationRecipients(
      readPersonRecipients(personId),
      readClassRoleKeyRecipients(personId),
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
