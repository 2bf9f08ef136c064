/** The records of drafts and outbox, read field by field: a damaged one would break its screen at every opening. */

import { fieldsOf, listOf, numberOf, textOf } from '../../../basics/outside_values';
import { ClassRole, type Item, type Person } from '../records';
import { DraftStorageKey, readDraftList } from './draft_storage';
import type { ClassRoleKey } from './new_conversation_recipients';

const { DRAFT_PERSON_RECIPIENTS, DRAFT_CLASS_ROLE_KEY_RECIPIENTS } = DraftStorageKey;

/** Those of the named fields that hold a text. */
function textsOf<Name extends string>(value: unknown, ...names: Name[]) {
  const fields = fieldsOf(value);
  const entries = names.map((name) => [name, textOf(fields[name])]);
  // Object.fromEntries forgets the names in its type, so the cast brings them back. The type is
  // partial because any of the fields may lack a text.
  return Object.fromEntries(entries) as Partial<Record<Name, string>>;
}

/**
 * Keeps the stored order, on which readReplyAuthorId relies when it takes the first person as the
 * one replied to.
 */
export function readPersonRecipients(personId: string, conversationId?: string): Person[] {
  return readDraftList(DRAFT_PERSON_RECIPIENTS, personId, conversationId).flatMap((stored) => {
    const { id, ...details } = textsOf(stored, 'id', 'displayName', 'profilePhotoUrl');
    // An entry with a missing or empty id is dropped, since an empty array adds nothing in
    // flatMap. The other details are optional.
    return id ? { id, ...details } : [];
  });
}

export function readClassRoleKeyRecipients(personId: string): ClassRoleKey[] {
  return readDraftList(DRAFT_CLASS_ROLE_KEY_RECIPIENTS, personId).flatMap((stored) => {
    const fields = fieldsOf(stored);
    // Looks the stored value up among the known roles instead of casting it, so an unknown role
    // gives undefined.
    const role = Object.values(ClassRole).find((known) => known === fields.role);
    const { id, ...details } = textsOf(
      fields.classFilter,
      'id',
      'className',
      'gradeLevel',
      'iconUrl',
    );
    // Both parts are required because compareKeys orders and matches keys by class id and role.
    return id && role ? { classFilter: { id, ...details }, role } : [];
  });
}

/**
 * Rebuilds the fields of ItemFieldsFragment. The createDate and pages of a whole item are not
 * read, so a restored item comes without them.
 */
export function readStoredItem(stored: unknown): Item | undefined {
  const { id, ...texts } = textsOf(
    stored,
    'id',
    'text',
    'primaryType',
    'firstPageCompositeImageMapJson',
    'compositeImageUrl',
    'compositeImageResizableUrl',
    'audioCaptionUrl',
    'videoUrl',
  );
  if (!id) return undefined;
  // The same value is read a second time, because textsOf picks out texts only and these are
  // lists, records and numbers.
  const { pageIds, attachment, compositeImageSize, version } = fieldsOf(stored);
  const { width, height } = fieldsOf(compositeImageSize);
  return {
    id,
    ...texts,
    pageIds: listOf(pageIds).flatMap((pageId) => textOf(pageId) ?? []),
    attachment: attachment ? textsOf(attachment, 'url', 'sourceUrl') : undefined,
    compositeImageSize: { width: numberOf(width), height: numberOf(height) },
    version: numberOf(version),
  };
}
