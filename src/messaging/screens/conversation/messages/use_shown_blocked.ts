import { useState } from 'react';
import {
  DraftStorageKey,
  readDraftList,
  writeDraftField,
} from '../../../core/drafts/draft_storage';

const { VISIBLE_BLOCKED_MESSAGES } = DraftStorageKey;

/** Whether the user chose to see this message although its author is blocked, and the switch for it. */
export function useShownBlocked(userId: string | undefined, messageId: string | undefined) {
  const readIds = () => (userId ? readDraftList<string>(VISIBLE_BLOCKED_MESSAGES, userId) : []);
  const [isShown, setShown] = useState(() => readIds().some((id) => id === messageId));

  function toggle(): void {
    if (!userId) return;
    // Read afresh: other rows write the same list.
    const others = readIds().filter((id) => id !== messageId);
    writeDraftField(VISIBLE_BLOCKED_MESSAGES, isShown ? others : [...others, messageId], userId);
    setShown(!isShown);
  }

  return [isShown, toggle] as const;
}
