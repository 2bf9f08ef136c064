/** A deep copy that the host can read: JSON knows no NaN and no infinities. */
export function sanitizeObjectForJSON<T>(value: T): T {
  const text = JSON.stringify(value, (_key, member) => {
    if (Number.isNaN(member)) return 0;
    if (member === Number.POSITIVE_INFINITY) return Number.MAX_VALUE;
    if (member === Number.NEGATIVE_INFINITY) return Number.MIN_VALUE;
    return member;
  });
  return text && JSON.parse(text);
}
