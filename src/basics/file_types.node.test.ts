/*
 * Guards the audio lookup: a type without an extension would put undefined into the set.
 */
import { expect, test } from 'vitest';
import { AUDIO_MIME_TYPES, getFileExtensionFromMimeType } from './file_types';

test('every accepted kind of audio has an extension to pick files by', () => {
  const extensions = new Set(AUDIO_MIME_TYPES.map(getFileExtensionFromMimeType));
  expect([...extensions]).toEqual(['mp3', 'm4a', 'wav']);
});
