/*
 * Tests the conversion by decoding a real MP3 again and measuring its loudness, and tests
 * `TranscodingWorker` against small scripts that stand in for the transcoder. Those scripts are
 * served from a link in the page's head, which is how the worker class finds them.
 */
import { expect, it, onTestFinished } from 'vitest';
import { readWavSamples, toWavFile } from '../voice/wav_file';
import { TranscodingWorker } from './transcoding_worker';
import { convertWavToMp3 } from './wav_to_mp3';

const SAMPLE_RATE = 44_100;

it('encodes all of the sound and none of the header', async () => {
  document.documentElement.dataset.page = 'messaging';
  const silence = new Int16Array(SAMPLE_RATE / 2);
  // Mapping an `Int16Array` gives another one, so the sines become whole numbers. The peak of
  // 16,000 out of 32,768 is about 0.49, which leaves some room above the 0.4 expected after
  // encoding.
  const tone = silence.map((_, index) => 16_000 * Math.sin(index / 10));
  const wav = toWavFile([silence, tone], SAMPLE_RATE);
  expect(readWavSamples(await wav.arrayBuffer())).toHaveLength(SAMPLE_RATE);

  const mp3 = await convertWavToMp3(wav, SAMPLE_RATE);
  expect(mp3.type).toBe('audio/mpeg');
  const context = new OfflineAudioContext(1, 1, SAMPLE_RATE);
  const sound = (await context.decodeAudioData(await mp3.arrayBuffer())).getChannelData(0);
  // The bounds are in seconds. The tone starts at 0.5, so the quiet window ends before it at 0.4,
  // while the window from 0.98 to 1 shows that the end was not cut off.
  const loudest = (from: number, to: number) =>
    Math.max(...sound.subarray(from * SAMPLE_RATE, to * SAMPLE_RATE).map(Math.abs));
  expect(loudest(0, 0.4)).toBeLessThan(0.001);
  expect(loudest(0.98, 1)).toBeGreaterThan(0.4);
  await expect(convertWavToMp3(new Blob(['not a recording']), SAMPLE_RATE)).rejects.toThrow('WAV');
});

/**
 * The link has to be in the document before `start()` looks for it. Its `rel` holds a second word,
 * so the match must work on a part of the value.
 */
function startWorker(script: string) {
  const href = `data:text/javascript,${encodeURIComponent(script)}`;
  const link = Object.assign(document.createElement('link'), { rel: 'x orvane-wav-to-mp3', href });
  document.head.append(link);
  onTestFinished(() => link.remove());
  return TranscodingWorker.start();
}

it("takes a worker's own answer to each request, and its error as it is", async () => {
  // The script first posts an answer with the id 2, which no request can have, since
  // `Math.random()` stays below 1. Then a rate of 0 brings an error and any other rate returns the
  // blob.
  const worker = startWorker(`onmessage = ({ data: { command, id, options: { data } } }) => {
    postMessage({ command, type: 'response', id: 2, error: 'not yours' });
    const outcome = data.sampleRate ? { body: data.audioBlob } : { error: 'no rate' };
    postMessage({ command, type: 'response', id, ...outcome });
  }`);
  const blob = new Blob(['sound']);
  const outcomes = await Promise.allSettled([
    worker?.transcode(blob, 0),
    worker?.transcode(blob, 1),
  ]);
  expect(outcomes).toMatchObject([{ reason: 'no rate' }, { value: { size: 5 } }]);
});

it('does not wait for a worker whose script is broken', async () => {
  // The thrown error fires the worker's `error` event, which ends the race with `undefined`
  // although no answer comes.
  expect(await startWorker('throw 1')?.transcode(new Blob(), SAMPLE_RATE)).toBeUndefined();
});
