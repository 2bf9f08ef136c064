/** People and classes as they come from the server. A field of the wrong type counts as missing, and so does an entry without its id. */

import { fieldsOf, listOf, textOf } from '../../../basics/outside_values';
import type { AuthState } from './auth_state';
import type { ClassRecord, ObjectList, PersonRecord } from './records';

/**
 * No `objects` array gives undefined, but an empty one gives an empty list, so "not loaded" and
 * "none" stay apart. Unreadable entries become an empty array, which `flatMap` drops: three
 * people, one without an id, give a list of two.
 */
const readList = <Item>(value: unknown, read: (entry: unknown) => Item | undefined) => {
  const { objects } = fieldsOf(value);
  return Array.isArray(objects)
    ? ({ objects: objects.flatMap((entry) => read(entry) ?? []) } satisfies ObjectList<Item>)
    : undefined;
};

/**
 * Works recursively: a class reads its teachers as people, and each of those may list classes
 * again. It ends where the nesting of the answer ends.
 */
function readField([name, value]: [string, unknown]): [string, unknown] {
  if (name === 'students' || name === 'teachers') return [name, readList(value, readPerson)];
  if (['teaches', 'attends', 'access_to_classes'].includes(name)) {
    return [name, readList(value, readClass)];
  }
  // A single string in place of an id list becomes undefined, so that `includes` on such a field
  // searches a list and never a piece of text.
  if (name === 'seen_feature_nux' || name.endsWith('_ids')) {
    return [name, Array.isArray(value) ? listOf(value).filter(textOf) : undefined];
  }
  // Null turns into undefined, which is what the optional fields of the records allow for. Other
  // values pass as they came.
  return [name, value ?? undefined];
}

const readRecord = (value: unknown) =>
  Object.fromEntries(Object.entries(fieldsOf(value)).map(readField));

export function readPerson(value: unknown): PersonRecord | undefined {
  const record = readRecord(value);
  return textOf(record.person_id) ? (record as unknown as PersonRecord) : undefined;
}

export function readClass(value: unknown): ClassRecord | undefined {
  const record = readRecord(value);
  return textOf(record.class_id) ? (record as unknown as ClassRecord) : undefined;
}

/** Whom and what a sign-in names. */
export const readSession = (session: Partial<AuthState>): Partial<AuthState> => ({
  ...session,
  ...('authUser' in session && { authUser: readPerson(session.authUser) }),
  ...('switchUser' in session && { switchUser: readPerson(session.switchUser) }),
  ...('authClass' in session && { authClass: readClass(session.authClass) }),
});
