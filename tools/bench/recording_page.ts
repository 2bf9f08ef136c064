// What runs inside the built creative tool, after the host of drawing_page.ts, and inside the messaging
// page: a user who records, and the recorders alone.
import { convertWavToMp3 } from '../../src/creative_tools/recording/mp3/wav_to_mp3';
import { toWavFile } from '../../src/creative_tools/recording/voice/wav_file';
import { WavRecorder } from '../../src/creative_tools/recording/voice/wav_recorder';

const STROKE_MS = 4000;
const SAMPLE_RATE = 48_000;

const nextFrame = () => new Promise<number>((resolve) => requestAnimationFrame(resolve));
const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));
const find = (testID: string) => document.querySelector<HTMLElement>(`[data-testid="${testID}"]`);

async function press(testID: string): Promise<void> {
  while (!find(testID)) await nextFrame();
  find(testID)?.click();
}

/** The mean frame of one long stroke, in milliseconds. */
async function drawStroke(): Promise<number> {
  const start = await nextFrame();
  const send = (type: string, time: number) => {
    const turn = (time - start) / 200;
    const place = { clientX: 200 + 100 * Math.sin(turn), clientY: 150 + 20 * turn };
    find(':drawing-canvas')?.dispatchEvent(new MouseEvent(type, { bubbles: true, ...place }));
  };
  send('mousedown', start);
  let [frames, time] = [0, start];
  for (; time - start < STROKE_MS; frames++) {
    send('mousemove', time);
    time = await nextFrame();
  }
  send('mouseup', time);
  return (time - start) / frames;
}

/** Lets the host grant the microphone, and resolves with the video that it is handed. */
function takeRecording(): Promise<string> {
  const { respond } = Reflect.get(window, 'nativeBridge');
  return new Promise((resolve) => {
    window.androidBridge = {
      processDrawingCanvasMessage(text) {
        if (!/Recording/.test(text.slice(0, 60))) return;
        const { action, messageId, parameters } = JSON.parse(text);
        if (action === 'onScreenRecordingAdded') resolve(parameters.videoDataUrl);
        else setTimeout(() => respond(messageId, 'granted'));
      },
    };
  });
}

async function recordStroke() {
  const recording = takeRecording();
  await wait(1000);
  const plainFrameMs = await drawStroke();
  await press(':add-recording');
  await press(':complete-countdown-button');
  while (!find(':done-recording')) await nextFrame();
  const recordedFrameMs = await drawStroke();
  await wait(1000);
  const start = performance.now();
  await press(':done-recording');
  await nextFrame();
  // The browser draws later, unless somebody looks.
  document.querySelector('canvas')?.getContext('2d')?.getImageData(0, 0, 1, 1);
  const thumbnailMs = performance.now() - start;
  return { plainFrameMs, recordedFrameMs, thumbnailMs, videoDataUrl: await recording };
}

/** Frames a second in the stretch of the video that shows the stroke. */
async function countFrames(src: string): Promise<number> {
  const video = Object.assign(document.createElement('video'), { src, muted: true });
  await document.body.appendChild(video).play();
  while (video.currentTime < STROKE_MS / 1000 && !video.ended) await nextFrame();
  return video.getVideoPlaybackQuality().totalVideoFrames / video.currentTime;
}

/** By how many milliseconds a WAV with a pause differs from the time that was recorded. */
async function recordVoice(): Promise<number> {
  const recorder = new WavRecorder();
  await recorder.open();
  let recordedMs = 0;
  for (const pauseMs of [1000, 0]) {
    const start = performance.now();
    recorder.record();
    await wait(2000);
    recorder.pause();
    recordedMs += performance.now() - start;
    await wait(pauseMs);
  }
  const wav = await (await recorder.stop())?.blob.arrayBuffer();
  const sound = await new OfflineAudioContext(1, 1, SAMPLE_RATE).decodeAudioData(
    wav as ArrayBuffer,
  );
  return Math.abs(1000 * sound.duration - recordedMs);
}

async function transcodeOneMinute() {
  const samples = Int16Array.from(
    { length: 60 * SAMPLE_RATE },
    (_, index) => 8000 * Math.sin(index / 20) + 2000 * Math.random(),
  );
  const wav = toWavFile([samples], SAMPLE_RATE);
  await wait(100);
  const start = performance.now();
  const turns = [start];
  const timer = setInterval(() => turns.push(performance.now()));
  await convertWavToMp3(wav, SAMPLE_RATE);
  clearInterval(timer);
  const end = performance.now();
  const longestTaskMs = Math.max(...turns.map((turn, index) => (turns[index + 1] ?? end) - turn));
  return { seconds: (end - start) / 1000, longestTaskMs };
}

/** From now on every recording is a file of this size. */
function enlargeRecordings(bytes: number): void {
  const data = new Blob([new Uint8Array(bytes).fill(7)]);
  const { stop } = MediaRecorder.prototype;
  MediaRecorder.prototype.stop = function () {
    this.dispatchEvent(new BlobEvent('dataavailable', { data }));
    stop.call(this);
  };
}

/** The host reads the text, as any has to, and keeps nothing of it. */
async function handOver(): Promise<void> {
  await new Promise<void>((resolve) => {
    window.androidBridge = {
      processDrawingCanvasMessage(text) {
        if (text.slice(0, 60).includes('onScreenRecordingAdded')) resolve();
      },
    };
    void press(':done-recording');
  });
}

async function startRecording(): Promise<void> {
  void takeRecording();
  await press(':add-recording');
  await press(':complete-countdown-button');
  await wait(1500);
}

Object.assign(window, {
  recordingBench: {
    recordStroke,
    countFrames,
    recordVoice,
    transcodeOneMinute,
    enlargeRecordings,
    startRecording,
    handOver,
  },
});
