/** What a person has typed or chosen and not yet sent, kept in local storage across reloads. */

import { readStored, removeStored, writeStored } from '../../../basics/browser_storage';
import type { ValueOf } from '../../../basics/value_of';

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

/**
 * What is not in the storage yet, by its key: the debounced writes, and those that a full storage
 * refused. Those last as long as the page, and are tried again when it is hidden.
 */
const delayedWrites = new Map<string, { json: string; timer?: number }>();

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
  else write(key, JSON.stringify(value));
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

/** Replaces whatever stands at the other place. */
export function moveDraftFields(personId: string, fromId: string, toId: string): void {
  for (const field of Object.values(DraftStorageKey)) {
    writeDraftField(field, readDraftField(field, personId, fromId), personId, toId);
    removeDraftField(field, personId, fromId);
  }
}

/** Writes the text at the next pause in typing, or when the page goes away before that. */
export function saveDraftTextLater(text: string, personId: string, conversationId?: string): void {
  const key = keyOf(DraftStorageKey.DRAFT_TEXT, personId, conversationId);
  const json = JSON.stringify(text);
  cancelWrite(key);
  delayedWrites.set(key, { json, timer: window.setTimeout(() => write(key, json), DEBOUNCE_MS) });
}

/** For a sign-out, which empties the storage: nothing may be written after it. */
export function cancelDelayedDrafts(): void {
  for (const key of delayedWrites.keys()) cancelWrite(key);
}

function cancelWrite(key: string): void {
  clearTimeout(delayedWrites.get(key)?.timer);
  delayedWrites.delete(key);
}

function write(key: string, json: string): void {
  cancelWrite(key);
  if (!writeStored('local', key, json)) delayedWrites.set(key, { json });
}

function flushDelayedDrafts(): void {
  for (const [key, { json }] of [...delayedWrites]) write(key, json);
}

// A phone may end a hidden web view without another word.
document.addEventListener('visibilitychange', flushDelayedDrafts);
window.addEventListener('pagehide', flushDelayedDrafts);
