/*
 * Runs the screen recorder on a real Fabric canvas with a stubbed host and microphone, and judges
 * it by the pixels of the hidden canvas, the states of the microphone tracks and the calls to the
 * host. Frames arrive with animation frames, so colors are polled for.
 */
import { Canvas, Rect } from 'fabric';
import { expect, it, onTestFinished, vi } from 'vitest';
import { stubHost, stubMicrophone } from '../../../../tests/recording/stub_devices';
import { ScreenRecorder } from './orvane_fabric_screen_recorder';

const WHITE = [255, 255, 255, 255];
const RED = [255, 0, 0, 255];

/**
 * `create` appends its hidden canvas to the body, so that canvas has to be looked up before
 * anything else is appended.
 */
function setUp() {
  const recorder = ScreenRecorder.create(true);
  const recorded = (document.body.lastElementChild as HTMLCanvasElement).getContext('2d');
  const canvas = new Canvas(undefined, { width: 160, height: 120 });
  recorder.setCanvas(canvas);
  onTestFinished(() => recorder.dispose());
  const recordedColor = (x = 5, y = 5) => [...(recorded?.getImageData(x, y, 1, 1).data ?? [])];
  return { recorder, canvas, recordedColor, actions: stubHost() };
}

it('records what was drawn in a pause, and nothing that was taken back', async () => {
  const microphone = stubMicrophone();
  const { recorder, canvas, recordedColor } = setUp();
  await recorder.prepare();
  await recorder.start();
  await expect.poll(recordedColor).toEqual(WHITE);

  await recorder.pause();
  const mark = new Rect({ width: 100, height: 100, fill: 'red' });
  canvas.add(mark);
  canvas.renderAll();
  await recorder.resume();
  // No frame was painted during the pause. Resuming starts a new loop that counts as changed, so
  // its first frame already shows the mark.
  await expect.poll(recordedColor).toEqual(RED);
  // The phone is turned: the page, now 60 by 120, lies in the middle in its own shape.
  canvas.setDimensions({ width: 60, height: 120 });
  // The recorded canvas stays 160 wide, so the page starts at (160 - 60) / 2 = 50. Column 55 is
  // page column 5, 45 lies in the margin, and 105 is page column 55, beyond the mark.
  await expect.poll(() => recordedColor(55, 45)).toEqual(RED);
  expect([recordedColor(45, 5), recordedColor(105, 5)]).toEqual([WHITE, WHITE]);
  canvas.remove(mark);
  await expect.poll(() => recordedColor(55, 45)).toEqual(WHITE);

  await recorder.pause();
  // The first call sets STOPPING before it waits for anything, so the second one finds that state
  // and resolves with nothing.
  const [video, second] = await Promise.all([recorder.stop(), recorder.stop()]);
  expect(video).toMatchObject({ isMultipageRecording: false, videoInfo: { width: 160 } });
  expect(second).toBeUndefined();
  expect(microphone.trackStates()).toEqual(['ended']);
  await expect(recorder.stop()).rejects.toThrow(
    /^Can't stop recording in state OFF,\n {16}expected/,
  );
});

it('closes a microphone that is granted after the cancel, and spares the next recording', async () => {
  const grants: (() => void)[] = [];
  const microphone = stubMicrophone(() => new Promise<void>((grant) => grants.push(grant)));
  const { recorder } = setUp();
  const abandoned = recorder.prepare();
  // The cancel has to come while the microphone request is open, or no late grant would be tested.
  await expect.poll(() => grants).toHaveLength(1);
  recorder.cancel();
  const next = recorder.prepare();
  await expect.poll(() => grants).toHaveLength(2);
  for (const grant of grants) grant();

  // The cancel raised the recorder's generation, so this late failure rejects its own promise but
  // leaves the next recording in STARTING.
  await expect(abandoned).rejects.toThrow('cancelled');
  await next;
  await recorder.start();
  expect(microphone.trackStates()).toEqual(['ended', 'live']);
});

it('releases everything after a start that fails, and can start again', async () => {
  const microphone = stubMicrophone();
  const { recorder, actions } = setUp();
  // Only the first call throws; the later start reaches the real encoder.
  vi.spyOn(MediaRecorder.prototype, 'start').mockImplementationOnce(() => {
    throw new Error('No encoder');
  });
  await recorder.prepare();
  await expect(recorder.start()).rejects.toThrow('No encoder');
  expect(microphone.trackStates()).toEqual(['ended']);
  // Releasing a capture cancels the host's own recording last, after the tracks are stopped.
  expect(actions.at(-1)).toBe('cancelAudioRecordingRequested');

  await recorder.prepare();
  await recorder.start();
  expect(recorder.isActive()).toBe(true);
});
