/*
 * Checks how the type of a data URL is read, and that decoding gives back the exact bytes.
 */
import { expect, test } from 'vitest';
import {
  getBlobFromDataUrl,
  getBlobFromDataUrlChunked,
  getTypeFromDataURL,
  isDataURL,
} from './data_urls';

const RECORDING_TYPE = 'video/webm;codecs=vp8,opus';

// Undefined stands for a data URL that names no type, null for text that is not accepted as one;
// the SVG fails on its "<".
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
  // The bytes run through all values from 0 to 255 and fill slices of 512, 512 and 276, so a
  // shorter last slice is covered.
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
