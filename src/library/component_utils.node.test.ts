/*
 * Checks the two helpers on plain values, without a page.
 */
import { expect, it } from 'vitest';
import { getMimeTypeFromUrl, secondsToTimeString } from './component_utils';

it('writes lengths of time as minutes and seconds', () => {
  // There is no part for hours, so 4530 seconds stay 75 minutes and 30 seconds.
  expect([7.9, 65, 4530, Number.NaN, Number.POSITIVE_INFINITY].map(secondsToTimeString)).toEqual([
    '0:07',
    '1:05',
    '75:30',
    '0:00',
    '0:00',
  ]);
});

// The dots in the host, in `v1.2` and in the query must not pass for the start of an extension.
it.each([
  ['https://files.example/v1.2/recording.MP4?signature=a.webm', 'video/mp4'],
  ['file:///storage/recording.webm#t=5', 'video/webm'],
  ['https://files.example/v1.2/recording', undefined],
])('reads the type of %s from its extension', (url, type) => {
  expect(getMimeTypeFromUrl(url)).toBe(type);
});
