/*
 * Records from the fake microphone, the canvas and the camera, and checks the media that the
 * platform ends up storing. Each test saves a response or a comment and finds the recorded or
 * photographed objects on its canvas by their kind. Where sound matters, the stored file itself is
 * opened to see that it is audible. Uploads run before the save, so the first two tests poll for
 * the stored file before they go on.
 */
import { inspectMedia, recordUntil, withFakeDevices } from '../recording/devices';
import { ACTIVITY, expect, objectsOf, test } from './visitor';

test.use(withFakeDevices());

test('a voice is stored as MP3, and a recording of the canvas as a video with sound', async ({
  visitor,
  tool,
  page,
  platform,
}) => {
  // Collects the encoder scripts that the page asks for. The listener has to be in place before
  // the recording starts, since a request that has already gone is not reported again.
  const encoders: string[] = [];
  page.on('request', (request) => {
    const { pathname } = new URL(request.url());
    if (/mp3|lamejs/.test(pathname) && pathname.endsWith('.js')) encoders.push(pathname);
  });
  await visitor.startResponse();
  await tool.press(':more-options-menu', ':add-voice', ':add-voice-caption');
  await recordUntil(page, 1);
  // The limit is one of the platform's flags.
  await expect(page.getByText('/ 4:00')).toBeVisible();
  await tool.press(':done-recording');
  await expect.poll(() => visitor.uploadedFile('mp3')).toBeDefined();
  expect(encoders, 'encoded in the worker').toEqual(['/messaging/wav_to_mp3.js']);

  await visitor.click(':add-recording', ':complete-countdown-button');
  await recordUntil(page, 1);
  await visitor.click(':done-recording');
  await expect.poll(() => visitor.uploadedFile('webm')).toBeDefined();
  await visitor.save();

  const response = await visitor.savedResponse();
  const [video] = objectsOf(response, 'orvaneVideo');
  // Both addresses are null in the saved object. The id of the stored file is what leads to the
  // video.
  expect(video).toMatchObject({ src: null, videoSrc: null });
  const stored = `${platform.origin}/uploads/${video?.videoSrc_S3id}`;
  expect(await inspectMedia(page, stored)).toMatchObject({ isAudible: true });
  const label = response.pages[0]?.canvas?.objects.find((object) => object.audioSrc_S3id);
  expect(label).toMatchObject({ audioSrc: null, audioSrc_S3id: expect.stringMatching(/\.mp3$/) });
  const voice = `${platform.origin}/uploads/${label?.audioSrc_S3id}`;
  expect(await inspectMedia(page, voice)).toMatchObject({ isAudible: true });
  // The sync word with which every MP3 frame begins.
  expect(platform.uploads.read(voice)?.content.readUInt16BE()).toBeGreaterThanOrEqual(0xffe0);
});

test('a comment begins with a camera video, and keeps its strokes over a photo and the back button', async ({
  visitor,
  tool,
  page,
  platform,
}) => {
  await visitor.startResponse();
  await visitor.goTo(`${ACTIVITY}/attachment`);
  // The first upload is refused, so the finished recording gets through only by the Retry Upload
  // button further down.
  platform.failNext({ of: '/uploads', status: 500 });
  await visitor.click(':choose-type-video');
  await page.getByTestId(':take-video-button').first().click();
  await recordUntil(page, 1);
  // Going back in the middle of a recording brings up a question. Cancelling it must keep the
  // recording alive, or the done button would have nothing to finish.
  await page.evaluate(() => history.back());
  await visitor.click(':confirm-alert-cancel-button', ':done-recording');
  await page.getByRole('button', { name: 'Retry Upload' }).click();
  await tool.settle();
  await expect.poll(() => visitor.uploadedFile('(jpg|png)')).toBeDefined();

  await visitor.click(':add-photo-menu', ':add-photo');
  const shutter = page.getByTestId(':take-photo-button').first();
  await shutter.click();
  await tool.settle();
  await visitor.click(':pencil-tool');
  await tool.draw([150, 100], [200, 160], [260, 120]);
  await visitor.click(':add-photo-menu', ':add-photo');
  // The camera is opened a second time and left without a picture, which is why exactly one image
  // is expected in the saved comment.
  await expect(shutter).toBeVisible();
  await page.evaluate(() => history.back());
  await tool.settle();
  await visitor.save();
  await visitor.click(':loginFormSubmitButton');
  await expect(page.getByTestId(':comment')).toBeVisible();

  const comment = await visitor.savedResponse();
  const [video] = objectsOf(comment, 'orvaneVideo');
  expect(video).toMatchObject({ origin: 'VIDEO_RECORDING', orvaneLockStatus: 'locked' });
  const stored = `${platform.origin}/uploads/${video?.videoSrc_S3id}`;
  expect(await inspectMedia(page, stored)).toMatchObject({ isAudible: true });
  expect(objectsOf(comment, 'image')).toHaveLength(1);
  expect(JSON.stringify(comment.pages[0]?.canvas)).toContain('"path"');
});

test("a photo taken before the tool has opened joins the activity's picture, and exit passes the camera by", async ({
  visitor,
  tool,
  page,
}) => {
  await visitor.open(`${ACTIVITY}/respond/photo_camera`);
  await visitor.giveName();
  const shutter = page.getByTestId(':take-photo-button').first();
  await shutter.click();
  await tool.settle();
  await visitor.save();
  // One is the activity's picture, the other the photo that was taken before the tool was ready.
  expect(objectsOf(await visitor.savedResponse(), 'image')).toHaveLength(2);

  // This time the response is thrown away after the photo, and the exit has to end on the
  // activity's page, not in the camera.
  await visitor.click(':addResponseButton', ':add-photo-menu', ':add-photo');
  await shutter.click();
  await visitor.click(':exit-button', ':delete-post');
  await expect(page.getByTestId(':addResponseButton')).toBeVisible();
});
