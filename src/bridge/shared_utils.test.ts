/*
 * Checks the helpers for data URLs, values bound for the host and web addresses against known
 * results. Null and undefined differ in the first table: undefined still means a data URL, only
 * one without a type.
 */
import { expect, test } from 'vitest';
import {
  getBlobFromDataUrl,
  getBlobFromDataUrlChunked,
  getTypeFromDataURL,
  isDataURL,
  sanitizeObjectForJSON,
  URL_REGEXP,
} from './shared_utils';

const RECORDING_TYPE = 'video/webm;codecs=vp8,opus';

test.each([
  ['data:image/jpeg;base64,/9j/4AAQ', 'image/jpeg'],
  [`data:image/png;base64,${'A'.repeat(3_000_000)}`, 'image/png'],
  [`data:${RECORDING_TYPE};base64,GkXf`, 'video/webm'],
  ['data:;base64,AAAA', undefined],
  ['data:image/svg+xml,<svg xmlns="">', null],
  ['https://files.example/data:,', null],
  ['', null],
])('the type that %.40s names', (url, type) => {
  expect(getTypeFromDataURL(url)).toBe(type);
  expect(isDataURL(url)).toBe(type !== null);
});

test('a recording whose type holds a comma keeps every byte', async () => {
  // 1300 bytes fill two slices of 512 and leave 276 for a third, so a wrong offset or a lost
  // remainder would show.
  const bytes = Uint8Array.from({ length: 1300 }, (_, index) => index % 256);
  const dataUrl = `data:${RECORDING_TYPE};base64,${btoa(String.fromCharCode(...bytes))}`;
  const blob = getBlobFromDataUrl(dataUrl);
  expect(blob.type).toBe('video/webm');
  expect(new Uint8Array(await blob.arrayBuffer())).toEqual(bytes);
  expect(getBlobFromDataUrlChunked(dataUrl, 'video/mp4')).toMatchObject({
    type: 'video/mp4',
    size: 1300,
  });
});

test('what JSON cannot carry reaches the host as the nearest number, or not at all', () => {
  const record = {
    a: Number.NaN,
    b: Number.POSITIVE_INFINITY,
    c: [Number.NEGATIVE_INFINITY],
    d: undefined,
    e: 1,
  };
  // Entries are compared because `toEqual` on the records would overlook a key `d` left with the
  // value undefined.
  expect(Object.entries(sanitizeObjectForJSON(record))).toEqual([
    ['a', 0],
    ['b', 1.7976931348623157e308],
    ['c', [5e-324]],
    ['e', 1],
  ]);
});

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
