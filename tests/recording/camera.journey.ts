/*
 * Plays the video and photo cameras against made-up devices, both alone and inside a screen
 * recording. The tests share one way of looking behind the screen: `watchTracks` collects the
 * tracks that the browser grants, and `liveTracks` tells which of them still run. What the page
 * shows is thus compared with what the devices do, and each test ends with no track live. Recorded
 * files are opened again in the browser to see that they really hold pictures.
 */
import { expectAccessible } from '../accessibility';
import { expect, type Tool, test } from '../creative_tool/tool';
import {
  inspectMedia,
  liveTracks,
  recordUntil,
  SMALL_TABLET,
  watchTracks,
  withFakeDevices,
} from './devices';

test.use({ ...withFakeDevices(), viewport: SMALL_TABLET });
// The watcher is an init script, which runs when a page loads. It has to be in place before a test
// opens the tool, or the first tracks would go unseen.
test.beforeEach(({ page }) => watchTracks(page));

/**
 * Playwright refuses to click a locator that matches several elements, hence the first one.
 */
const shutterOf = ({ page }: Tool) => page.getByTestId(':take-video-button').first();

async function openVideoCamera({ page }: Tool) {
  await page.getByTestId(':add-photo-menu').click();
  await page.getByTestId(':add-video').click();
}

const typesOn = async (tool: Tool) => (await tool.record()).objects.map(({ type }) => type);

test('the back key ends the countdown, then leads to the drawing as it was, with every device off', async ({
  tool,
  page,
  phone,
}) => {
  await tool.open();
  await tool.draw([300, 200], [500, 300]);
  const drawing = await tool.look();
  await openVideoCamera(tool);
  await shutterOf(tool).click();
  await expect(page.getByText('Recording Video in...')).toBeVisible();
  // Tracks are listed in the order in which they were granted. At this point two video tracks and
  // one audio track are live, so going back has more than one device to release.
  expect(await liveTracks(page)).toEqual(['video', 'audio', 'video']);

  // The first back ends the countdown and leaves the camera open with its shutter. It takes a
  // second one to return to the drawing.
  await phone.command('onBackPressed');
  await expect(page.getByText('Recording Video in...')).toBeHidden();
  await expect(shutterOf(tool)).toBeVisible();
  await phone.command('onBackPressed');
  await tool.settle();
  expect(await liveTracks(page)).toEqual([]);
  expect(await tool.sent('setCurrentCreativeTool')).toEqual([
    { currentCreativeTool: 'video_camera' },
    { currentCreativeTool: 'drawing' },
  ]);
  expect(await tool.differenceTo(drawing)).toBeLessThan(0.001);
});

test('a video is recorded in the middle of a screen recording, which then goes on', async ({
  tool,
  page,
  phone,
}) => {
  await tool.open();
  await tool.press(':add-recording', ':complete-countdown-button');
  await recordUntil(page, 1);
  await openVideoCamera(tool);

  // One button serves the whole recording, and its accessible name tells the state: start,
  // disabled during the countdown, pause, resume. Waiting for the name before each click keeps a
  // click from landing in the wrong state.
  const shutter = shutterOf(tool);
  await expect(shutter).toHaveAccessibleName('Start Video Recording');
  await shutter.click();
  await expect(shutter).toHaveAccessibleName('Video Recording Disabled');
  await page.getByTestId(':complete-countdown-button').click();
  await expect(shutter).toHaveAccessibleName('Pause Video Recording');
  await recordUntil(page, 1);
  // Going to the background pauses the video by itself. The next click therefore resumes it and
  // the one after pauses it again, so Done is pressed on a paused recording.
  await phone.command('onWillEnterBackground');
  await expect(shutter).toHaveAccessibleName('Resume Video Recording');
  await shutter.click();
  await expect(shutter).toHaveAccessibleName('Pause Video Recording');
  await shutter.click();
  await expect(shutter).toHaveAccessibleName('Resume Video Recording');
  await tool.press(':done-recording');

  await expect.poll(() => typesOn(tool)).toContain('orvaneVideo');
  await expect(page.getByText('Recording ', { exact: true })).toBeVisible();
  // The camera and its sound are released, while the microphone of the outer screen recording has
  // to stay open.
  expect(await liveTracks(page)).toEqual(['audio']);
  await tool.press(':done-recording');
  const videos = async () => (await tool.record()).objects.filter(({ videoSrc }) => videoSrc);
  // The filmed video comes first, since it was placed while the screen recording was still
  // running. The destructuring below relies on this order.
  await expect
    .poll(videos)
    .toMatchObject([{ origin: 'VIDEO_RECORDING' }, { origin: 'SCREEN_RECORDING' }]);
  const [filmed, recorded] = await videos();
  expect(await inspectMedia(page, filmed?.videoSrc)).toMatchObject({ width: 640 });
  expect((await inspectMedia(page, recorded?.videoSrc)).seconds).toBeGreaterThan(0.5);
  expect(await liveTracks(page)).toEqual([]);
});

test('the switch goes round the cameras, and a mirrored photo becomes the page', async ({
  tool,
  page,
  phone,
}) => {
  await phone.open('creative_tool', { tool: { opening: 'photo' } });
  const cameraIds = () =>
    page.evaluate(() => window.grantedTracks?.map((track) => track.label) ?? []);
  // The second made-up camera measures depth: it has no colours to photograph.
  await page.getByTestId(':switch_camera').click();
  await page.getByTestId(':switch_camera').click();
  await page.getByTestId(':mirror-camera').click();
  await expectAccessible(page, 'photo camera');
  // Two switches make three grants, and the third is the first camera again. Just one track is
  // live afterwards, so each switch has let go of the camera before it.
  expect(await cameraIds()).toEqual(['fake_device_0', 'fake_device_1', 'fake_device_0']);
  expect(await liveTracks(page)).toEqual(['video']);

  // Pausing holds the frame still between this copy and the key press that takes the photo.
  // Drawing a video ignores its styling, so the copy is not mirrored even if the screen shows it
  // so.
  const frame = await page.locator('video').evaluate((video: HTMLVideoElement) => {
    video.pause();
    const { videoWidth: width, videoHeight: height } = video;
    const canvas = Object.assign(document.createElement('canvas'), { width, height });
    canvas.getContext('2d')?.drawImage(video, 0, 0);
    return canvas.toDataURL();
  });
  await page.keyboard.press('Space');
  await tool.settle();
  const [photo] = await tool.sent<{ imageDataUrl: string }>('onCameraPictureAdded');
  // Counts how many colour values differ clearly between the frame and the photo, both shrunk to
  // 128 by 72, which gives 128 * 72 * 4 = 36864 values. A gap of up to 40 is let pass, so scaling
  // and compression don't count: 200 against 230 is equal, 200 against 250 is not.
  const differenceTo = (isMirrored: boolean) =>
    page.evaluate(
      async ([sources, isMirrored]) => {
        const [a = [], b = []] = await Promise.all(
          sources.map(async (source, index) => {
            const context = new OffscreenCanvas(128, 72).getContext('2d');
            // Flips the frame alone: x becomes 128 - x, so its left edge lands on the right.
            if (isMirrored && index === 0) context?.setTransform(-1, 0, 0, 1, 128, 0);
            const picture = await createImageBitmap(await (await fetch(source)).blob());
            context?.drawImage(picture, 0, 0, 128, 72);
            return [...(context?.getImageData(0, 0, 128, 72).data ?? [])];
          }),
        );
        return a.filter((value, index) => Math.abs(value - (b[index] ?? 0)) > 40).length;
      },
      [[frame, photo?.imageDataUrl ?? ''], isMirrored] as const,
    );
  // A comparison of the two counts needs no fixed limit. With 8000 differences unflipped, the
  // flipped frame may have fewer than 2000. It also fails for a picture that looks the same both
  // ways, which would prove nothing.
  expect(await differenceTo(true)).toBeLessThan((await differenceTo(false)) / 4);
  expect(await typesOn(tool)).toContain('image');
  expect(await liveTracks(page)).toEqual([]);
});
