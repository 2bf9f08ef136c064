/*
 * Drives the caption sheet in a real browser, with the host and the microphone stubbed. Each test
 * mounts a sheet through `openSheet`, presses its buttons by test id, closes it with Escape, and
 * compares what was saved and what the host was asked for. Callbacks and promises kept in local
 * variables let a test hold back a file or the microphone until the moment it wants to check.
 */
import { expect, it, onTestFinished, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { recordWithoutDuration } from '../../../../tests/endless_recording';
import { mount } from '../../../../tests/mount';
import { stubHost, stubMicrophone } from '../../../../tests/recording/stub_devices';
import { FeatureFlagsContainer } from '../../../services/containers/feature_flags_container';
import type { PickAudio } from '../../assets/host_assets';
import { toWavFile } from '../voice/wav_file';
import { WavRecorder } from '../voice/wav_recorder';
import { AudioTextCaption, emptyAudioRecording } from './audio_text_caption';

/**
 * A locator looks for its element at each use, so it can be made before the element is there.
 */
const control = (testID: string) => page.getByTestId(testID);
const press = (testID: string) => userEvent.click(control(testID));

/**
 * The default limit of one second lets a recording run into it by itself. A test that presses the
 * stop button passes a longer one.
 */
function openSheet(onPressUpload: PickAudio = async () => {}, maxSeconds = 1) {
  const save = vi.fn();
  const { unmount } = mount(
    <FeatureFlagsContainer featureFlags={{ 'max-audio-recording-duration': maxSeconds }}>
      <AudioTextCaption
        saveCaptionData={save}
        contentDimensions={{ width: 800, height: 600 }}
        onPressUpload={onPressUpload}
      />
    </FeatureFlagsContainer>,
  );
  onTestFinished(unmount);
  // Gives the last saved caption, or undefined if nothing was ever saved. A busy sheet ignores
  // Escape, so tests poll this function to press it again until the sheet gives way.
  const close = async () => {
    await userEvent.keyboard('{Escape}');
    return save.mock.lastCall?.[0];
  };
  return { close, unmount, actions: stubHost() };
}

/**
 * Made before the table below, which needs its bytes while the tests are still being collected.
 */
const recording = await recordWithoutDuration();
const NO_VOICE = { text: '', audio: emptyAudioRecording, audioCaptionDuration: null };

// A null duration marks a file that must be refused. The first file has 4000 samples at 8000 per
// second, which is 0.5 seconds; the third is a proper WAV file with no samples, so its length is
// 0.
it.each([
  { file: toWavFile([new Int16Array(4000)], 8000), audioCaptionDuration: 0.5 },
  { file: await (await fetch(recording.address)).blob(), audioCaptionDuration: expect.any(Number) },
  { file: toWavFile([], 8000), audioCaptionDuration: null },
  { file: new Blob(['no sound']), audioCaptionDuration: null },
])('takes a picked file only if it plays: $file.size bytes', async ({ file, ...saved }) => {
  const audioUrl = URL.createObjectURL(file);
  let finishReading = () => {};
  // The choice is reported at once and the file held back, which keeps the sheet in its loading
  // state.
  const { close, actions } = openSheet(async (_event, saveAudio, onSelected) => {
    onSelected?.();
    finishReading = () => saveAudio({ audioUrl });
  });
  await press(':upload-audio');
  // Nothing may be saved between the choice of a file and its reading.
  expect(await close()).toBeUndefined();

  finishReading();
  const isGood = saved.audioCaptionDuration !== null;
  // A good file is saved with its address and length, while a refused one leaves the same record
  // as a sheet without a voice.
  await expect
    .poll(close)
    .toEqual({ ...NO_VOICE, ...saved, ...(isGood && { audio: { audioUrl } }) });
  expect(actions.includes('errorAlertRequested')).toBe(!isGood);
});

it('begins no recording while the host is asked for a file, and keeps one from a file that comes after all', async () => {
  stubMicrophone();
  let answer = () => {};
  const answered = new Promise<void>((resolve) => {
    answer = resolve;
  });
  // Called twice below: during the recording, and after it. Both files must be dropped, since a
  // recording ends the wish for a file until the next press on upload.
  let handOver = () => {};
  const { close } = openSheet((_event, saveAudio) => {
    handOver = () => saveAudio({ audioUrl: URL.createObjectURL(toWavFile([], 8000)) });
    return answered;
  }, 60);
  await press(':upload-audio');
  await expect.element(control(':add-voice-caption')).toHaveAttribute('aria-disabled', 'true');

  answer();
  await press(':add-voice-caption');
  await expect.element(control(':done-recording')).toBeVisible();
  handOver();
  await press(':done-recording');
  await expect.element(control(':delete-audio-caption')).toBeVisible();
  handOver();
  // This is the recorded clip's address; a late file would have brought one that begins with
  // "blob:".
  await expect.poll(close).toMatchObject({ audio: { audioUrl: 'ok' } });
});

// Both cases must lead back to the choices, but only the rejected stop is told to the user.
it.each([
  { stop: async () => undefined, told: [] },
  { stop: () => Promise.reject(new Error('No memory')), told: ['errorAlertRequested'] },
])(
  'offers to record again after a stop at the limit that gives no clip',
  async ({ stop, told }) => {
    stubMicrophone();
    const { close, actions } = openSheet();
    vi.spyOn(WavRecorder.prototype, 'stop').mockImplementationOnce(stop);
    await press(':add-voice-caption');
    // The first two actions belong to the start of the recording. No button is pressed to stop it:
    // the one-second limit does that.
    await expect.poll(() => actions.slice(2)).toEqual(['cancelAudioRecordingRequested', ...told]);
    await expect.element(control(':add-voice-caption')).toBeVisible();
    expect(await close()).toEqual(NO_VOICE);
  },
);

it('opens the microphone when the app is in sight, and closes it if the sheet has gone by then', async () => {
  let grant = () => {};
  const granted = new Promise<void>((resolve) => {
    grant = resolve;
  });
  const microphone = stubMicrophone(() => granted);
  const { unmount, actions } = openSheet();
  const isHidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true);
  await press(':add-voice-caption');
  await expect.poll(() => isHidden).toHaveBeenCalled();
  expect(actions).toEqual(['audioRecordingPermissionsRequested']);
  // The permission was asked for, but the microphone has to wait until the document is visible.
  expect(microphone.getUserMedia).not.toHaveBeenCalled();
  isHidden.mockRestore();
  // Restoring the property fires no event, so the test has to send it.
  document.dispatchEvent(new Event('visibilitychange'));
  await expect.poll(() => microphone.getUserMedia).toHaveBeenCalled();
  // The sheet goes while the microphone is still being granted, so the track that arrives
  // afterwards must be ended at once.
  unmount();
  grant();
  await expect.poll(microphone.trackStates).toEqual(['ended']);
  expect(actions.slice(2)).toEqual(['cancelAudioRecordingRequested']);
});
