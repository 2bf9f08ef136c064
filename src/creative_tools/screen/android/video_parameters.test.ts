/*
 * Compares the video parameters, as an object and as the JSON text sent to the host, with a plain
 * read of the same file.
 */
import { expect, it } from 'vitest';
import { readFileAsDataUrl } from '../../../basics/file_contents';
import { toJsonText } from '../../../bridge/json_text';
import { toVideoParameters } from './video_parameters';

it('gives the host the data URL of the whole video, however many chunks it was read in', async () => {
  // With chunks of 786,432 bytes this takes three reads, the last one of 427,136 bytes.
  const bytes = new Uint8Array(2_000_000).map((_, index) => index % 251);
  // The quotes in the type must be escaped in the JSON text.
  const video = new Blob([bytes], { type: 'video/webm;codecs="vp8"' });
  const videoDataUrl = await readFileAsDataUrl(video);
  const parameters = await toVideoParameters(video, 'data:,"');
  const sent = JSON.parse(toJsonText({ action: 'a', messageId: '1', parameters })).parameters;
  // Compared here, since a failure would print megabytes.
  expect([parameters.videoDataUrl === videoDataUrl, sent.videoDataUrl === videoDataUrl]).toEqual([
    true,
    true,
  ]);
  expect(sent.thumbnailDataUrl).toBe('data:,"');
});
