/*
 * Follows a voice recording or an uploaded audio file from an object's menu to the `audioSrc` in
 * its saved record. Fake devices supply the sound, and the simulated phone answers the tool's
 * requests, or holds an answer back where a test lists the action as unanswered. The order of
 * requests, answers and presses is what these tests are about, so each waits for one step to show
 * before taking the next.
 */
import { recordUntil, withFakeDevices } from '../../recording/devices';
import { answer } from '../../recording/host';
import { actionsOf } from '../tool';
import { expect, PICTURE, test } from './objects';

test.use({ ...withFakeDevices(), viewport: { width: 400, height: 800 } });

test('a voice for an object outlasts keys and a turn of the phone, and its button plays it', async ({
  objects,
  tool,
  page,
  phone,
}) => {
  // The pictures span -480 to -180 and -150 to 150 down the page, so each press below hits just
  // one. The limit of 1 matters at the end, when the second picture asks for a voice too.
  await objects.open([{ ...PICTURE, top: -330 }, PICTURE], {
    featureFlags: { 'max-audio-objects-per-page': 1 },
  });
  await objects.pressAt(0, -330);
  await objects.choose(':edit-object-voice-caption', ':add-voice-caption');
  await recordUntil(page, 1);
  // None of these keys may reach the canvas or close the editor during a recording; the check on
  // saved records still finds two objects, neither deleted nor duplicated.
  for (const key of ['Escape', 'Delete', 'Control+d']) await page.keyboard.press(key);
  await page.setViewportSize({ width: 800, height: 400 });
  await tool.settle();
  await expect(page.getByTestId(':done-recording')).toBeInViewport({ ratio: 1 });
  await objects.press(':done-recording');

  await expect
    .poll(() => objects.saved())
    .toMatchObject([{ audioSrc: expect.stringContaining('/phone_files/') }, {}]);
  expect(
    actionsOf(await phone.messages()).filter((action) => /audioRecording/i.test(action)),
  ).toEqual([
    'audioRecordingPermissionsRequested',
    'startAudioRecordingRequested',
    'stopAudioRecordingRequested',
  ]);
  expect(await tool.sent('stopAudioRecordingRequested')).toMatchObject([
    { audioDataUrl: expect.stringMatching(/^data:audio\/wav;base64,UklGR/) },
  ]);

  // Left unawaited so that the listener is in place before the button is pressed. It listens in
  // the capture phase because `ended` doesn't bubble up from the audio element.
  const played = page.evaluate(
    () =>
      new Promise((resolve) =>
        addEventListener(
          'ended',
          ({ target }) => resolve((target as HTMLAudioElement).getAttribute('src')),
          true,
        ),
      ),
  );
  await objects.press(':audio-action-button');
  expect(await played).toBe((await objects.saved())[0]?.audioSrc);

  await objects.pressAt(150, 100);
  await objects.choose(':edit-object-voice-caption');
  await expect(page.getByText('You can only have 1 voice recordings per page')).toBeVisible();
});

test('the voice editor can be closed while the host never answers for the microphone', async ({
  objects,
  page,
}) => {
  await objects.open([PICTURE]);
  await page.evaluate(() =>
    Object.assign(window.phone?.options ?? {}, { unanswered: ['startAudioRecordingRequested'] }),
  );
  await objects.pressAt();
  await objects.choose(':edit-object-voice-caption', ':add-voice-caption');
  // Escape must come after the request has gone out, or there would be nothing to cancel.
  await expect.poll(() => objects.tool.sent('startAudioRecordingRequested')).toHaveLength(1);
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog', { name: 'Voice' })).toHaveCount(0);
  await expect.poll(() => objects.tool.sent('cancelAudioRecordingRequested')).toHaveLength(1);
});

test('the last voice file of a slow host stays, unless a recording was begun since', async ({
  objects,
  page,
  phone,
}) => {
  await objects.open([PICTURE]);
  await page.evaluate(() =>
    Object.assign(window.phone?.options ?? {}, { unanswered: ['requestFileUpload'] }),
  );
  const handOver = (assetUrl: string) =>
    answer(phone, 'requestFileUpload', { assets: [{ type: 'audio', assetUrl }] });
  await objects.pressAt();
  // Two presses leave two requests open, one for each file handed over below; the later answer
  // replaces the earlier.
  await objects.choose(':edit-object-voice-caption', ':upload-audio', ':upload-audio');
  for (const audioSrc of ['/media/voice_note.mp3', '/media/voice_note.mp3?corrected']) {
    await handOver(audioSrc);
    await expect.poll(() => objects.saved()).toMatchObject([{ audioSrc }]);
  }

  await objects.choose(':edit-object-voice-caption', ':delete-audio-caption');
  await objects.press(':upload-audio', ':upload-audio', ':close-voice-editor');
  await objects.choose(':edit-object-voice-caption', ':add-voice-caption');
  await recordUntil(page, 1);
  // Of the two uploads still open, one is answered during the recording and the other after it is
  // saved. Neither may replace the recording.
  await handOver('/media/voice_note.mp3');
  await objects.press(':done-recording');
  const recording = [{ audioSrc: expect.stringContaining('/phone_files/') }];
  await expect.poll(() => objects.saved()).toMatchObject(recording);
  await handOver('/media/voice_note.mp3');
  // Polling would pass at once on the old value, so a late overwrite is given time to happen
  // before a single read.
  await objects.tool.settle();
  expect(await objects.saved()).toMatchObject(recording);
});
