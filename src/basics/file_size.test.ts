/*
 * Pins both size limits and the downlink above which the larger one holds.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { isLargeFile } from './file_size';

afterEach(() => vi.restoreAllMocks());

test.each([
  { downlink: undefined, largest: 25_000_000 },
  { downlink: 5, largest: 25_000_000 },
  { downlink: 6, largest: 50_000_000 },
])('with a downlink of $downlink a file is large above $largest bytes', ({ downlink, largest }) => {
  // An undefined downlink makes the whole connection undefined, as in browsers without that API.
  vi.spyOn(navigator as Navigator & { connection: unknown }, 'connection', 'get').mockReturnValue(
    downlink && { downlink },
  );
  expect([isLargeFile(largest), isLargeFile(largest + 1)]).toEqual([false, true]);
});
