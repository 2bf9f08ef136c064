/*
 * Records a voice for a caption in the creative tool with fake capture devices, and checks what
 * reaches the phone and the stored pages. The first test holds back the phone's answer to the stop
 * request and gives it by hand, so it can look at the tool while the voice is still unsaved. The
 * second starts a recording over a stored voice and gives it up. Track watching starts before each
 * test opens the tool, so liveTracks can tell whether the microphone was let go.
 */
import { expect, pageOf, test } from '../creative_tool/tool';
import { inspectMedia, liveTracks, recordUntil, watchTracks, withFakeDevices } from './devices';

test.use(withFakeDevices());
test.beforeEach(({ page }) => watchTracks(page));

test('a caption keeps its text and its voice, however early Escape is pressed', async ({
  tool,
  page,
  phone,
}) => {
  // The stop request stays without an answer, so the test chooses when the voice gets its address:
  // not before the second Escape below.
  await tool.open({}, { unanswered: ['stopAudioRecordingRequested'] });
  await tool.press(':add-caption');
  const field = page.getByTestId(':add-text-caption');
  await field.fill(' Hi ');
  await tool.press(':add-voice-caption');
  await recordUntil(page, 2);
  await page.keyboard.press('Escape');
  await tool.press(':done-recording');

  const findStop = async () =>
    (await phone.messages()).find(({ action }) => action === 'stopAudioRecordingRequested');
  await expect.poll(findStop).toBeDefined();
  expect(await liveTracks(page)).toEqual([]);
  // The phone still owes its answer here; this Escape must not close the sheet and lose the text.
  await page.keyboard.press('Escape');
  await expect(field).toBeVisible();

  const stop = await findStop();
  const { audioDataUrl } = Object(stop?.parameters);
  expect(audioDataUrl).toMatch(/^data:audio\/wav;base64,UklGR/);
  expect(await inspectMedia(page, audioDataUrl)).toMatchObject({ isAudible: true });
  // An address that never loads: the length has to be the recorder's own.
  await page.route('**/slow.wav', () => {});
  await phone.command('respond', stop?.messageId, '/slow.wav');
  await expect(page.getByTestId(':delete-audio-caption')).toBeVisible();
  await phone.command('onWillEnterBackground');
  expect(await tool.pages(), 'the app may be ended with the sheet open').toMatchObject([
    { captionData: { text: ' Hi ', audio: { audioUrl: '/slow.wav' } } },
  ]);
  await tool.press(':close-sheet');

  await expect(page.getByText('Caption added')).toBeVisible();
  await tool.settle();
  const [{ captionData } = pageOf()] = await tool.pages();
  expect(captionData).toMatchObject({ text: ' Hi ', audio: { audioUrl: '/slow.wav' } });
  // The recording ran until 2, and the address never loads, so a length of 2 or more can't have
  // been read from the file.
  expect(captionData.audioCaptionDuration).toBeGreaterThanOrEqual(2);
  await tool.press(':undo-button');
  await expect(page.getByText('Caption deleted')).toBeVisible();
});

test('a stored voice without a duration outlasts the sheet and a recording that is given up', async ({
  tool,
  page,
}) => {
  const audio = { audioUrl: '/media/voice_note.mp3' };
  const captionData = { text: 'A bean', audio, audioCaptionDuration: null, audioId: 'voice.1' };
  await tool.open({ autosavedPagesDataArray: [{ ...pageOf(), captionData }] });
  await tool.press(':add-caption', ':add-voice-caption', ':pause-voice-caption');
  await page.getByTestId(':recording-bar-exit-button').getByRole('button').click();
  await expect(page.getByText('Record Voice')).toBeVisible();
  expect(await liveTracks(page)).toEqual([]);
  await page.keyboard.press('Escape');
  await tool.settle();

  expect(await tool.pages()).toMatchObject([{ captionData }]);
  // Opening the sheet and giving up the recording must not count as an edit, so there is nothing
  // to undo.
  await expect(page.getByTestId(':undo-button')).toBeDisabled();
  expect(await tool.sent('stopAudioRecordingRequested')).toEqual([]);
  expect(await tool.sent('cancelAudioRecordingRequested')).toHaveLength(1);
});
