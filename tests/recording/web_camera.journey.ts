/*
 * Records a video response with a fake web camera, lets the first upload fail and retries it. The
 * camera has to be free as soon as the failure shows, and the retry must reuse the address of the
 * first attempt.
 */
import { expectAccessible } from '../accessibility';
import { ACTIVITY, expect, test } from '../posting/visitor';
import { liveTracks, recordUntil, watchTracks, withFakeDevices } from './devices';

test.use(withFakeDevices());

test('a video that the storage refused is sent again to the same address', async ({
  visitor,
  tool,
  page,
  platform,
}) => {
  await watchTracks(page);
  await visitor.startResponse();
  await visitor.goTo(`${ACTIVITY}/attachment`);
  await visitor.click(':choose-type-video');
  const shutter = page.getByTestId(':take-video-button').first();
  await expect(shutter).toBeVisible();
  await expectAccessible(page, 'web camera');
  await shutter.click();
  await expect(page.getByText('Recording in')).toBeVisible();
  await expect(page.getByTestId(':cancel-countdown-button')).toHaveCount(0);
  // The countdown is over by now, so this Escape falls into the running recording and must not end
  // it.
  await page.keyboard.press('Escape');
  await recordUntil(page, 1);

  platform.failNext({ of: '/uploads', status: 500 });
  await visitor.click(':done-recording');
  await expect(page.getByText('Upload Failed')).toBeVisible();
  expect(await liveTracks(page)).toEqual([]);
  await page.getByRole('button', { name: 'Retry Upload' }).click();
  await tool.settle();

  const attempts = platform
    .requests()
    .filter(({ method, path }) => method === 'PUT' && path.endsWith('.webm'));
  // Comparing with the first path twice checks two things: the addresses are equal, and there were
  // exactly two attempts.
  expect(attempts.map(({ path }) => path)).toEqual([attempts[0]?.path, attempts[0]?.path]);
  expect(platform.uploads.read(visitor.uploadedFile('webm') ?? '')).toBeDefined();
});
