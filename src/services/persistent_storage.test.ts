/*
 * Checks that a value survives a round trip through cookies under a hashed name.
 */
import Cookies from 'js-cookie';
import { afterEach, expect, test } from 'vitest';
import { persistentStorage } from './persistent_storage';

afterEach(() => {
  for (const name of Object.keys(Cookies.get())) Cookies.remove(name);
});

// The last key hashes to -2147483648, whose absolute value no longer fits 32 signed bits.
test.each([
  ['abc', 'UP-22ci'],
  ['', 'UP-0'],
  ['polygenelubricants', 'UP-zik0zk'],
])('the key "%s" is shortened to %s', async (key, name) => {
  expect(await persistentStorage.getHashed(key)).toBeUndefined();
  await persistentStorage.setHashed(key, '"a; b"');
  expect(await persistentStorage.getHashed(key)).toBe('"a; b"');
  expect(await persistentStorage.get(name)).toBe('"a; b"');
});
