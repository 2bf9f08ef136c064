import { readFileAsArrayBuffer } from '../../../basics/file_contents';
import { delay } from '../../../library/delay';
import { readWavSamples } from '../voice/wav_file';

const KILOBITS_PER_SECOND = 64;
/** One MP3 frame. */
const BLOCK_SAMPLES = 1152;
/** After this much work the page gets its turn, so that drawing stays smooth meanwhile. */
const MAX_EXECUTION_TIME = 30;

/** Works in slices, so that a page that has no worker for it stays usable meanwhile. */
export async function encodeMp3(audioBlob: Blob, sampleRate: number): Promise<Blob> {
  const samples = readWavSamples(await readFileAsArrayBuffer(audioBlob));
  const { Mp3Encoder } = await loadEncoder();
  // Loading the encoder, building its tables and its first frame each take as long as a slice.
  await delay();
  const encoder = new Mp3Encoder(1, sampleRate, KILOBITS_PER_SECOND);
  const frames: ArrayLike<number>[] = [];
  let position = 0;
  while (position < samples.length) {
    await delay();
    const sliceEnd = performance.now() + MAX_EXECUTION_TIME;
    do {
      const block = samples.subarray(position, position + BLOCK_SAMPLES);
      frames.push(encoder.encodeBuffer(block).slice());
      position += BLOCK_SAMPLES;
    } while (position < samples.length && performance.now() < sliceEnd);
  }
  await delay();
  return new Blob([concatenate([...frames, encoder.flush()])], { type: 'audio/mpeg' });
}

/** A blob of thousands of parts takes long to make. */
function concatenate(parts: ArrayLike<number>[]): Uint8Array<ArrayBuffer> {
  const bytes = new Uint8Array(parts.reduce((sum, { length }) => sum + length, 0));
  let offset = 0;
  for (const part of parts) {
    bytes.set(part, offset);
    offset += part.length;
  }
  return bytes;
}

/** The phone app stores recordings as they are, so the tool's own page doesn't carry the encoder. */
function loadEncoder() {
  if (__PAGE__ === 'messaging') return import('@breezystack/lamejs');
  throw new Error('Only the web app transcodes recordings');
}
