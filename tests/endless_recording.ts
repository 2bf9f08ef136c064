import { wait } from './page_input';

/** A few seconds of video that, like many a phone's recording, don't say how long they are. */
export async function recordWithoutDuration(): Promise<{ address: string; seconds: number }> {
  const canvas = document.createElement('canvas');
  const pen = canvas.getContext('2d');
  const recorder = new MediaRecorder(canvas.captureStream());
  const parts: Blob[] = [];
  recorder.ondataavailable = ({ data }) => parts.push(data);
  const recorded = new Promise((resolve) => {
    recorder.onstop = resolve;
  });
  // In parts, of which the first can't tell the length; shorter ones are read to the end at once.
  recorder.start(100);
  const start = performance.now();
  for (let frame = 0; frame < 60; frame++) {
    pen?.fillRect(frame, 0, 1, 1);
    await wait(50);
  }
  recorder.stop();
  await recorded;
  return {
    address: URL.createObjectURL(new Blob(parts)),
    seconds: (performance.now() - start) / 1000,
  };
}
