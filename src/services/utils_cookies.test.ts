import { afterEach, expect, test } from 'vitest';
import { cookies } from './utils_cookies';

afterEach(() => cookies.remove('tried'));

test.each([
  ['%22abc%22', 'abc'],
  ['"abc"', 'abc'],
  ['%22', '"'],
  ['a%22', 'a"'],
  ['a%20b', 'a b'],
])('a cookie stored as %s reads as %s', (stored, read) => {
  // biome-ignore lint/suspicious/noDocumentCookie: the stored form is what is tried here.
  document.cookie = `tried=${stored}`;
  expect(cookies.get('tried')).toBe(read);
});
