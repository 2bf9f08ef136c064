/** What a person has typed or chosen and not yet sent, kept in local storage across reloads. */

import { readStored, removeStored, writeStored } from '../../../bridge/page_storage';
import type { ValueOf } from '../../../bridge/value_of';

export const DraftStorageKey = {
  DRAFT_TEXT: 'messaging:draftText',
  DRAFT_ITEM_ID: 'messaging:draftItemId',
  DRAFT_PERSON_RECIPIENTS: 'messaging:draftPersonRecipients',
  DRAFT_CLASS_ROLE_KEY_RECIPIENTS: 'messaging:draftClassRoleKeyRecipients',
  IS_CLOSED_CONVERSATION: 'messaging:isClosedConversation',
  CONVERSATION_LABEL: 'messaging:conversationLabel',
  REPLY_ID: 'messaging:replyId',
  UNCONFIRMED_START: 'messaging:unconfirmedStart',
  VISIBLE_BLOCKED_MESSAGES: 'messaging:visibleBlockedMessages',
} as const;
export type DraftStorageKey = ValueOf<typeof DraftStorageKey>;

export interface DraftOwner {
  personId: string;
  /** None for a new conversation. */
  conversationId?: string;
}

const DEBOUNCE_MS = 500;

/** The debounced writes by their storage key. Any other use of a key settles its write first. */
const delayedWrites = new Map<string, { json: string; timer: number }>();

const keyOf = (field: DraftStorageKey, personId: string, conversationId?: string) =>
  conversationId ? `${field}:${personId}:${conversationId}` : `${field}:${personId}`;

/** Null where nothing is stored. What is not JSON comes back as the text that it is. */
export function readDraftField<Value = unknown>(
  field: DraftStorageKey,
  personId: string,
  conversationId?: string,
): Value | string | null {
  const key = keyOf(field, personId, conversationId);
  const stored = delayedWrites.get(key)?.json ?? readStored('local', key);
  try {
    return stored === null ? null : JSON.parse(stored);
  } catch {
    return stored;
  }
}

/** A field that holds a list. Anything else reads as an empty one. */
export function readDraftList<Entry>(
  field: DraftStorageKey,
  personId: string,
  conversationId?: string,
): Entry[] {
  const stored = readDraftField<Entry[]>(field, personId, conversationId);
  return Array.isArray(stored) ? stored : [];
}

export function writeDraftField(
  field: DraftStorageKey,
  value: unknown,
  personId: string,
  conversationId?: string,
): void {
  const key = keyOf(field, personId, conversationId);
  cancelWrite(key);
  if (value === null || value === undefined) removeStored('local', key);
  else writeStored('local', key, JSON.stringify(value));
}

export function removeDraftField(
  field: DraftStorageKey,
  personId: string,
  conversationId?: string,
): void {
  writeDraftField(field, null, personId, conversationId);
}

export function clearDraftFields(personId: string, conversationId?: string): void {
  for (const field of Object.values(DraftStorageKey)) {
    removeDraftField(field, personId, conversationId);
  }
}

/** Writes the text at the next pause in typing, or when the page goes away before that. */
export function saveDraftTextLater(text: string, personId: string, conversationId?: string): void {
  const key = keyOf(DraftStorageKey.DRAFT_TEXT, personId, conversationId);
  cancelWrite(key);
  const timer = window.setTimeout(() => flushWrite(key), DEBOUNCE_MS);
  delayedWrites.set(key, { json: JSON.stringify(text), timer });
}

/** For a sign-out, which empties the storage: nothing may be written after it. */
export function cancelDelayedDrafts(): void {
  for (const key of delayedWrites.keys()) cancelWrite(key);
}

function cancelWrite(key: string): void {
  clearTimeout(delayedWrites.get(key)?.timer);
  delayedWrites.delete(key);
}

function flushWrite(key: string): void {
  const write = delayedWrites.get(key);
  if (write) writeStored('local', key, write.json);
  cancelWrite(key);
}

function flushDelayedDrafts(): void {
  for (const key of delayedWrites.keys()) flushWrite(key);
}

// A phone may end a hidden web view without another word.
document.addEventListener('visibilitychange', flushDelayedDrafts);
window.addEventListener('pagehide', flushDelayedDrafts);
