/*
 * Lets the host refuse recorded files, and follows the question that comes up until the file is
 * stored or given up. Actions named in `unanswered` get no automatic reply, so the test decides
 * through `answer` when and how the host responds. `answer` takes messages in the order they were
 * sent and never the same one twice, so the steps of a test must follow that order.
 */
import { expect, test } from '../creative_tool/tool';
import type { PhoneUser } from '../phone';
import { liveTracks, recordUntil, watchTracks, withFakeDevices } from './devices';
import { answer } from './host';

test.use(withFakeDevices());
test.beforeEach(({ page }) => watchTracks(page));

const QUESTION = 'confirmAlertRequested';
const DISK_FULL = { type: 'error', code: 'diskFull' };
const VIDEO = { assetUrl: '/media/bean.webm', thumbnailUrl: '/media/garden_2.jpg' };

/** The app fails once, and gets the same file again after "Try Again". */
async function failOnce(phone: PhoneUser, action: string, failure: unknown, stored: unknown) {
  // Three messages are answered in turn: the file, the question, and the file sent again. `answer`
  // skips messages it has dealt with, so the last call can't be satisfied by the first attempt,
  // and equal parameters show that nothing was lost in between.
  const file = await answer(phone, action, failure);
  expect(await answer(phone, QUESTION, 'confirmed')).toMatchObject({
    alertTitle: expect.stringMatching(/ Not Saved$/),
  });
  expect(await answer(phone, action, stored)).toEqual(file);
}

test('a voice and a screen recording that the app refuses can be tried again', async ({
  tool,
  page,
  phone,
}) => {
  const unanswered = [QUESTION, 'onScreenRecordingAdded', 'stopAudioRecordingRequested'];
  await tool.open({}, { unanswered });
  await tool.press(':add-caption', ':add-voice-caption');
  await recordUntil(page, 1);
  await tool.press(':done-recording');
  const audioUrl = '/media/voice_note.mp3';
  await failOnce(phone, 'stopAudioRecordingRequested', DISK_FULL, audioUrl);
  await expect(page.getByTestId(':delete-audio-caption')).toBeVisible();

  await phone.command('onBackPressed');
  await expect(page.getByTestId(':delete-audio-caption')).toBeHidden();

  await tool.press(':add-recording', ':complete-countdown-button', ':done-recording');
  await failOnce(phone, 'onScreenRecordingAdded', DISK_FULL, VIDEO);
  // The recording is over for the devices even though its file needed two attempts.
  expect(await liveTracks(page)).toEqual([]);
  await expect
    .poll(() => tool.pages())
    .toMatchObject([
      {
        captionData: { audio: { audioUrl } },
        fabricData: {
          objects: expect.arrayContaining([expect.objectContaining({ videoSrc: VIDEO.assetUrl })]),
        },
      },
    ]);
  // A refused file is put as a question, and no separate error alert goes with it.
  expect(await tool.sent('errorAlertRequested')).toEqual([]);
});

test('a photo is tried again after an answer without an address', async ({ tool, page, phone }) => {
  const unanswered = [QUESTION, 'onCameraPictureAdded'];
  await phone.open('creative_tool', { tool: { opening: 'photo' }, unanswered });
  await page.getByTestId(':take-photo-button').first().click();
  // An empty object is no error by its form, yet it has no address and so counts as a failure too.
  await failOnce(phone, 'onCameraPictureAdded', {}, { assetUrl: VIDEO.thumbnailUrl });
  await tool.settle();
  await expect.poll(async () => JSON.stringify(await tool.pages())).toContain('garden_2.jpg');
});

test('a camera video goes only when the child says so, and the camera then works on', async ({
  tool,
  page,
  phone,
}) => {
  await tool.open({}, { unanswered: [QUESTION, 'onCameraVideoAdded'] });
  const click = (testID: string) => page.getByTestId(testID).first().click();
  await click(':add-photo-menu');
  await click(':add-video');
  await click(':take-video-button');
  await click(':complete-countdown-button');
  await recordUntil(page, 1);
  await phone.command('onBackPressed');
  // Denying the question keeps the recording going, which is why Done can still be pressed below.
  expect(await answer(phone, QUESTION, 'denied')).toMatchObject({ alertTitle: 'Exit Recording?' });

  await click(':done-recording');
  // The video must have reached the host before the exit button is pressed, so that the press
  // falls into the time of storing.
  await expect.poll(() => tool.sent('onCameraVideoAdded')).toHaveLength(1);
  await click(':exit-button');
  // The second attempt fails as well, as the failure is passed in place of a stored file. That
  // brings up one more question, and denying it gives the video up.
  await failOnce(phone, 'onCameraVideoAdded', DISK_FULL, DISK_FULL);
  await answer(phone, QUESTION, 'denied');

  // A second recording from the same screen shows that the camera survived the loss. This time the
  // exit question is confirmed, and the devices have to be off afterwards.
  await click(':take-video-button');
  await click(':complete-countdown-button');
  await expect(page.getByTestId(':done-recording')).toBeVisible();
  await phone.command('onBackPressed');
  await answer(phone, QUESTION, 'confirmed');
  await tool.settle();
  expect(await liveTracks(page)).toEqual([]);
});
