/*
 * Checks that drafts reach local storage late but surely, and that recipients are gathered by
 * class. The storage tests drive the module's timers and its pagehide listener, then compare the
 * whole storage.
 */
import { defaultRegistry } from 'react-sweet-state';
import { afterEach, expect, it, vi } from 'vitest';
import {
  clearDraftFields,
  DraftStorageKey,
  readDraftField,
  saveDraftTextLater,
  writeDraftField,
} from './draft_storage';
import { draftConversationRecipientsStore } from './new_conversation_recipients';

afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

it('writes the last text of each conversation after a pause, unless its draft was cleared', () => {
  localStorage.clear();
  vi.useFakeTimers();
  // The second text has the same key as the first and replaces its timer, so "Hel" is never
  // written.
  saveDraftTextLater('Hel', 'me', 'a');
  saveDraftTextLater('Hello', 'me', 'a');
  saveDraftTextLater('Bye', 'me', 'b');
  saveDraftTextLater('To a new one', 'me');
  // Without a conversation id this clears only the draft of the new conversation; those of a and b
  // still wait.
  clearDraftFields('me');
  expect(localStorage).toHaveLength(0);

  vi.advanceTimersByTime(500);
  expect({ ...localStorage }).toEqual({
    'messaging:draftText:me:a': '"Hello"',
    'messaging:draftText:me:b': '"Bye"',
  });
});

it('holds what a full storage refuses, and writes it once there is room', () => {
  const { DRAFT_ITEM_ID } = DraftStorageKey;
  localStorage.clear();
  const full = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('Full', 'QuotaExceededError');
  });
  writeDraftField(DRAFT_ITEM_ID, 'item', 'me', 'a');
  // Leaving the page tries the write again. It fails once more, and the value must still be
  // readable.
  window.dispatchEvent(new Event('pagehide'));
  expect(readDraftField(DRAFT_ITEM_ID, 'me', 'a')).toBe('item');

  full.mockRestore();
  window.dispatchEvent(new Event('pagehide'));
  expect({ ...localStorage }).toEqual({ 'messaging:draftItemId:me:a': '"item"' });
});

it('gathers the chosen roles by class, in order and each once', () => {
  const { actions } = defaultRegistry.getStore(draftConversationRecipientsStore);
  const [first, second] = [{ id: 'c1' }, { id: 'c2' }];
  actions.addClassRoleKeys([{ classFilter: second, role: 'STUDENT' }]);
  actions.addClassRoleKeys([
    { classFilter: first, role: 'TEACHER' },
    { classFilter: second, role: 'STUDENT' },
    { classFilter: first, role: 'FAMILY' },
  ]);
  // Classes and roles come out sorted, not as they were added: c2 and TEACHER came first. The
  // repeated STUDENT counts once.
  expect(actions.generateClassRoleKeyApiPayload()).toEqual([
    { classId: 'c1', roles: ['FAMILY', 'TEACHER'] },
    { classId: 'c2', roles: ['STUDENT'] },
  ]);
});
