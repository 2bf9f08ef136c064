/*
 * Runs the recorder on a live canvas stream and stops it with no wait in between, first while
 * recording and then while paused.
 */
import { expect, it } from 'vitest';
import { WebmRecorder } from './webm_recorder';

function record() {
  const canvas = document.createElement('canvas');
  canvas.getContext('2d')?.fillRect(0, 0, 9, 9);
  const recorder = new WebmRecorder(canvas.captureStream(), 'vp8');
  recorder.start();
  return recorder;
}

it('gives a video that plays however soon it is ended, or fails if it has no picture', async () => {
  const src = URL.createObjectURL(await record().stop());
  await new Promise((resolve, reject) =>
    Object.assign(document.createElement('video'), { onloadeddata: resolve, onerror: reject, src }),
  );

  const pausedAtOnce = record();
  // Paused, `stop` skips its wait for the first frame, so the file stays under MIN_FILE_BYTES.
  pausedAtOnce.pause();
  await expect(pausedAtOnce.stop()).rejects.toThrow('no data');
});
