/**
 * A draft can move while the host still stores a photo for it: into the conversation that it began, or aside
 * for another private reply. Each composer holds the place of its draft, which moves along.
 */

import {
  cancelDelayedDrafts,
  clearDraftFields,
  type DraftOwner,
  DraftStorageKey,
  moveDraftFields,
  readDraftField,
  writeDraftField,
} from './draft_storage';

const { DRAFT_ITEM_ID } = DraftStorageKey;

interface DraftPlace extends DraftOwner {
  /** While the composer is open. */
  showItem?(itemId: string | undefined): void;
}

/** Also those of composers that were left: a photo may come at any time. */
const places = new Set<DraftPlace>();

const placesAt = (personId: string, conversationId?: string) =>
  [...places].filter(
    (place) => place.personId === personId && place.conversationId === conversationId,
  );

export function addDraftPlace(owner: DraftOwner): DraftPlace {
  const place = { ...owner };
  places.add(place);
  return place;
}

/** Does nothing once the draft's person has signed out. */
export function attachItem(place: DraftPlace, itemId: string | undefined): void {
  if (places.has(place)) writeItem(itemId, place.personId, place.conversationId);
}

function writeItem(itemId: string | undefined, personId: string, conversationId?: string): void {
  writeDraftField(DRAFT_ITEM_ID, itemId, personId, conversationId);
  for (const place of placesAt(personId, conversationId)) place.showItem?.(itemId);
}

/** Replaces whatever stands at the other place. */
export function moveDraft(personId: string, fromId: string, toId: string): void {
  moveDraftFields(personId, fromId, toId);
  for (const place of placesAt(personId, fromId)) place.conversationId = toId;
}

/** Clears a draft that is now a message of that conversation. A photo that came after Send waits there. */
export function clearSentDraft(
  { personId, conversationId }: DraftOwner,
  sentToId: string,
  sentItemId: string | undefined,
): void {
  const itemId = readDraftField<string>(DRAFT_ITEM_ID, personId, conversationId) ?? undefined;
  clearDraftFields(personId, conversationId);
  for (const place of placesAt(personId, conversationId)) place.conversationId = sentToId;
  if (itemId && itemId !== sentItemId) writeItem(itemId, personId, sentToId);
}

/** For a sign-out, which empties the storage: nothing may be written after it, nor a late photo attached. */
export function forgetDrafts(): void {
  cancelDelayedDrafts();
  places.clear();
}
