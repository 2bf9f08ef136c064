/*
 * Holds `URL_REGEXP` alone against a table of addresses, with and without scheme, port, path and
 * blanks.
 */
import { expect, test } from 'vitest';
import { URL_REGEXP } from './web_address';

test.each([
  ['https://classes.example:8080/a/b?c=d', true],
  ['HTTP://localhost', true],
  ['http://127.0.0.1/', true],
  ['https://classes.example?q=1', true],
  ['classes.example', false],
  ['https://classes.example/a b', false],
  ['https://classes', false],
])('%s is a whole web address: %s', (address, isWhole) => {
  expect(URL_REGEXP.test(address)).toBe(isWhole);
});
