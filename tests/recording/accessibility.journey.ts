/*
 * Makes a voice caption, a camera video and a screen recording one after another in a single
 * session, with key presses alone. Each screen on the way is first awaited and then handed to the
 * accessibility checker, so that the check meets the screen it names. The end of the journey reads
 * the page back to see that the three results are on it together.
 */
import { expectAccessible } from '../accessibility';
import { expect, test } from '../creative_tool/tool';
import { choose } from '../keyboard';
import { recordUntil, withFakeDevices } from './devices';

test.use(withFakeDevices());

/** White on the green of "Done" and on the blue of "Start Recording". */
const FIXED_COLORS = '[data-testid=":done-recording"], [data-testid=":complete-countdown-button"]';

test('a voice, a video and a recording are made by keyboard alone, and the checker finds nothing', async ({
  tool,
  page,
}) => {
  const check = (screen: string) => expectAccessible(page, screen, FIXED_COLORS);
  await tool.open();
  await choose(page, ':add-caption');
  await expect(page.getByTestId(':add-text-caption')).toBeFocused();
  await check('caption sheet');
  await choose(page, ':add-voice-caption');
  await recordUntil(page, 1);
  await check('voice recording');
  await choose(page, ':done-recording');
  await expect(page.getByTestId(':delete-audio-caption')).toBeVisible();
  await check('voice player');
  await page.keyboard.press('Escape');

  await choose(page, ':add-photo-menu', ':add-video', ':take-video-button');
  await expect(page.getByText('Recording Video in...')).toBeVisible();
  await check('countdown');
  // Nobody presses the button that skips the countdown, so this waits for it to run out. The
  // screen recording below starts the same way.
  await expect(page.getByTestId(':done-recording')).toBeVisible();
  await check('video camera');
  await choose(page, ':done-recording');
  await tool.settle();

  await page.keyboard.press('r');
  await expect(page.getByTestId(':complete-countdown-button')).toBeVisible();
  await expect(page.getByTestId(':done-recording')).toBeVisible();
  await check('screen recording');
  await choose(page, ':done-recording');
  // Polled, because a recording may reach the page some time after Done. The order matters too:
  // the camera video was made first.
  await expect
    .poll(async () => (await tool.record()).objects.flatMap(({ origin }) => origin ?? []))
    .toEqual(['VIDEO_RECORDING', 'SCREEN_RECORDING']);
  expect(await tool.pages()).toMatchObject([
    { captionData: { audio: { audioUrl: expect.any(String) } } },
  ]);
});
