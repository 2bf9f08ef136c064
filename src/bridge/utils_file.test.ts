/*
 * Checks the size above which a file counts as large on slower and faster connections, and the
 * file extensions of the accepted audio types.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { AUDIO_MIME_TYPES, getFileExtensionFromMimeType, isLargeFile } from './utils_file';

afterEach(() => vi.restoreAllMocks());

test.each([
  { downlink: undefined, largest: 25_000_000 },
  { downlink: 5, largest: 25_000_000 },
  { downlink: 6, largest: 50_000_000 },
])('with a downlink of $downlink a file is large above $largest bytes', ({ downlink, largest }) => {
  // Without a downlink the getter returns undefined, as in a browser that has no
  // `navigator.connection`.
  vi.spyOn(navigator as Navigator & { connection: unknown }, 'connection', 'get').mockReturnValue(
    downlink && { downlink },
  );
  expect([isLargeFile(largest), isLargeFile(largest + 1)]).toEqual([false, true]);
});

test('every accepted kind of audio has an extension to pick files by', () => {
  const extensions = new Set(AUDIO_MIME_TYPES.map(getFileExtensionFromMimeType));
  expect([...extensions]).toEqual(['mp3', 'm4a', 'wav']);
});
