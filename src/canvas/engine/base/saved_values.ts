/** Values as they are saved: whatever these functions hand out equals its own JSON text. */

type Fields = Record<string, unknown>;

/** Also says yes to what another window made, whose records have a prototype of their own. */
export function isPlainObject(value: unknown): value is Fields {
  if (typeof value !== 'object' || value === null) return false;
  const prototype = Object.getPrototypeOf(value);
  return prototype === null || Object.getPrototypeOf(prototype) === null;
}

/** Without keys that have no value, and with each number as JSON writes it. A value that is fine is returned itself. */
export function savedForm(value: unknown): unknown {
  if (typeof value === 'number') return Number.isFinite(value) ? value + 0 : null;
  if (Array.isArray(value)) {
    const items = value.map((item) => savedForm(item) ?? null);
    return items.every((item, index) => Object.is(item, value[index])) ? value : items;
  }
  if (!isPlainObject(value)) return value;
  const entries = Object.entries(value).map(([key, item]) => [key, savedForm(item)] as const);
  const isFine = entries.every(([key, item]) => item !== undefined && Object.is(item, value[key]));
  return isFine ? value : Object.fromEntries(entries.filter(([, item]) => item !== undefined));
}

export function areEqual(a: unknown, b: unknown): boolean {
  if (a === b) return true;
  if (Array.isArray(a)) {
    return (
      Array.isArray(b) &&
      a.length === b.length &&
      a.every((item, index) => areEqual(item, b[index]))
    );
  }
  if (!isPlainObject(a) || !isPlainObject(b)) return false;
  const keys = Object.keys(a);
  return (
    keys.length === Object.keys(b).length &&
    keys.every((key) => key in b && areEqual(a[key], b[key]))
  );
}

/** The fresh value, with each part that is equal to the old one's being that part itself; the old value if all are. */
export function keepEqualParts<Value extends Fields>(old: Value, fresh: Value): Value {
  const kept = Object.entries(fresh).map(([key, part]) => {
    const isEqual = areEqual(part, old[key]);
    return [key, isEqual ? old[key] : part, isEqual] as const;
  });
  if (kept.length === Object.keys(old).length && kept.every(([, , isEqual]) => isEqual)) return old;
  return Object.fromEntries(kept) as Value;
}
