/*
 * Pins what sanitizeObjectForJSON makes of values that JSON has no form for.
 */
import { expect, test } from 'vitest';
import { sanitizeObjectForJSON } from './json_values';

test('what JSON cannot carry reaches the host as the nearest number, or not at all', () => {
  const record = {
    a: Number.NaN,
    b: Number.POSITIVE_INFINITY,
    c: [Number.NEGATIVE_INFINITY],
    d: undefined,
    e: 1,
  };
  // Entries are compared because toEqual on objects would overlook a key left behind as undefined.
  expect(Object.entries(sanitizeObjectForJSON(record))).toEqual([
    ['a', 0],
    ['b', 1.7976931348623157e308],
    ['c', [5e-324]],
    ['e', 1],
  ]);
});
