/**
 * The pending messages, each with a copy in local storage from Send until the server's copy is
 * stored. Sending uses the draft up, so after a reload nothing else would be left of them.
 */

import { readStored, removeStored, writeStored } from '../../../basics/browser_storage';
import { fieldsOf, listOf, numberOf, textOf } from '../../../basics/outside_values';
import { readStoredItem } from '../drafts/stored_records';
import { type PendingMessage, type StoreApi, setEntry } from './state';

/** A message that nobody sends again can't be discarded by hand: so long it is kept. */
const KEPT_SECONDS = 7 * 24 * 60 * 60;

export interface PendingId {
  conversationId: string;
  tempId: string;
}

type OutboxEntry = PendingId & Omit<PendingMessage, 'requestState'>;

const keyOf = (personId: string) => `messaging:outbox:${personId}`;

export const findPending = ({ getState }: StoreApi, { conversationId, tempId }: PendingId) =>
  getState().pendingMessages[conversationId]?.[tempId];

/** Into the store alone. What is to outlast the page goes through `addPending` first. */
export function putPending(
  api: StoreApi,
  { conversationId, tempId }: PendingId,
  pending: PendingMessage,
): void {
  const held = api.getState().pendingMessages[conversationId];
  setEntry(api, 'pendingMessages', conversationId, { ...held, [tempId]: pending });
}

export function addPending(api: StoreApi, id: PendingId, pending: PendingMessage): void {
  const { requestState: _, ...message } = pending;
  putPending(api, id, pending);
  replaceStored(api, id, { ...id, ...message });
}

export function removePending(api: StoreApi, id: PendingId): void {
  const { [id.tempId]: removed, ...others } =
    api.getState().pendingMessages[id.conversationId] ?? {};
  if (!removed) return;
  setEntry(api, 'pendingMessages', id.conversationId, others);
  replaceStored(api, id, undefined);
}

function replaceStored(api: StoreApi, { tempId }: PendingId, entry: OutboxEntry | undefined): void {
  const personId = api.getState().person?.id;
  if (!personId) return;
  const entries = readOutbox(personId).filter((other) => other.tempId !== tempId);
  if (entry) entries.push(entry);
  if (entries.length > 0) writeStored('local', keyOf(personId), JSON.stringify(entries));
  else removeStored('local', keyOf(personId));
}

export function readOutbox(personId: string): OutboxEntry[] {
  try {
    const stored: unknown = JSON.parse(readStored('local', keyOf(personId)) ?? '[]');
    return listOf(stored).flatMap((value) => readEntry(value) ?? []);
  } catch {
    return [];
  }
}

function readEntry(value: unknown): OutboxEntry | undefined {
  const fields = fieldsOf(value);
  const conversationId = textOf(fields.conversationId);
  const tempId = textOf(fields.tempId);
  const clientCreateDate = numberOf(fields.clientCreateDate) ?? 0;
  const isExpired = Date.now() / 1000 - clientCreateDate > KEPT_SECONDS;
  if (!conversationId || !tempId || isExpired) return undefined;
  return {
    conversationId,
    tempId,
    clientCreateDate,
    content: textOf(fields.content) ?? '',
    item: readStoredItem(fields.item),
    linkedConversationId: textOf(fields.linkedConversationId),
    linkedConversationSnippet: textOf(fields.linkedConversationSnippet),
    precedingMessageId: textOf(fields.precedingMessageId),
  };
}
