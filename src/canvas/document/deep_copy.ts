import { isPlainObject } from '../engine/base/saved_values';

/** Copies lists and plain records all the way down. Anything else, such as a recording's blob, is shared. */
export function deepCopy<T>(value: T): T;
export function deepCopy(value: unknown): unknown {
  if (Array.isArray(value)) return value.map((member) => deepCopy(member));
  if (!isPlainObject(value)) return value;
  return Object.fromEntries(Object.entries(value).map(([key, member]) => [key, deepCopy(member)]));
}
