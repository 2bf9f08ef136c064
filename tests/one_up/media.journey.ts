/*
 * Plays voices and videos by touch and checks both the elements on the screen and the messages
 * that the viewer sends. Media opened from a control hold their page: a swipe or a tap beside them
 * turns nothing until they are over or closed. A video that is itself the page lets swipes
 * through, except in full screen. Fixed waits stand before checks that something did not happen,
 * because polling for an unchanged state would succeed at once.
 */
import { expect, test } from '../phone';
import { linkTo, PLAIN, pageWith, post } from '../posts';

import { BEAN, open, timeOf, untilItPlays, VOICE } from './viewer';

test('a video that was tapped in the app plays at once, and pages turn when it is over', async ({
  phone,
}) => {
  const { swipeLeft, swipeRight, said } = await open(phone, post(pageWith(BEAN), PLAIN), {
    initialClickInfo: { x: 250, y: 150, clickContainerSize: { width: 400, height: 300 } },
  });
  const video = phone.page.locator('video');
  await expect(video).toBeVisible();
  await expect.poll(said).toEqual([['didPlayVideo']]);
  await untilItPlays(video);
  // While the video plays, this swipe must not turn the page. The pause gives a late didPage time
  // to show up in the messages.
  await swipeLeft();
  await phone.page.waitForTimeout(300);
  expect(await said()).toEqual([['didPlayVideo']]);

  // Jumping to the end brings the video to its natural finish without waiting for its whole
  // length.
  await video.evaluate((element: HTMLVideoElement) => {
    element.currentTime = element.duration;
  });
  await expect.poll(said).toEqual([['didPlayVideo'], ['didStopVideo']]);
  await expect(video).toBeHidden();
  await swipeLeft();
  await expect(phone.page.getByText('2 / 2')).toBeVisible();
  await swipeRight();
  await expect(phone.page.getByTestId(':watch-video')).toBeVisible();
  // The click that opened the post counts only once: coming back to the first page must show the
  // button again and not start the video, even after a delay.
  await phone.page.waitForTimeout(500);
  await expect(video).toBeHidden();
  // The first two messages, for the start and the stop, were checked above, so only the page turns
  // are compared here.
  await expect
    .poll(async () => (await said()).slice(2))
    .toEqual([
      ['didPage', { pageIndex: 1 }],
      ['didPage', { pageIndex: 0 }],
    ]);
});

test('a press that waits for a second one starts no video that was closed meanwhile', async ({
  phone,
}) => {
  const { tap, said } = await open(phone, post(pageWith(BEAN)));
  const isPaused = () =>
    phone.page.locator('video').evaluate((video: HTMLVideoElement) => video.paused);
  const picture = phone.page.getByTestId(':play-pause-region-media');
  await phone.page.getByTestId(':watch-video').tap();
  await expect.poll(isPaused).toBe(false);
  await picture.tap();
  await expect.poll(isPaused).toBe(true);
  // This press would resume the paused video, but it is held back in case a second one follows.
  // The tap below the picture closes the video in the meantime, and the half second lets the held
  // press run out. If it still took effect, the video would be playing or a second didPlayVideo
  // would be listed.
  await picture.tap();
  await tap({ x: 200, y: 700 });
  await phone.page.waitForTimeout(500);
  expect(await isPaused()).toBe(true);
  expect(await said()).toEqual([['didPlayVideo'], ['didStopVideo']]);
});

test('a voice ends when the app goes to the background or its page is left, and pages turn again', async ({
  phone,
}) => {
  const { swipeLeft, said } = await open(phone, post(pageWith(VOICE), PLAIN));
  await phone.page.getByTestId(':follow-audio').tap();
  const voice = phone.page.locator('audio');
  await untilItPlays(voice);
  // The voice is still open, so the swipe must not send didPage. The same swipe does turn the page
  // further down, once the voice is gone.
  await swipeLeft();
  expect(await said()).toEqual([]);
  await phone.page.getByTestId(':follow-audio').tap();

  await phone.command('onWillEnterBackground');
  await expect(voice).toHaveCount(0);
  await swipeLeft();
  await expect.poll(said).toEqual([['didPage', { pageIndex: 1 }]]);

  // From the second page this goes back, starts the voice, leaves its page and returns. The voice
  // must not be there any more, although its button is.
  const presses = [':prev-page', ':follow-audio', ':next-page', ':prev-page'];
  for (const testID of presses) await phone.page.getByTestId(testID).tap();
  await expect(phone.page.getByTestId(':follow-audio')).toBeVisible();
  await expect(voice).toHaveCount(0);
});

test('a tap beside a link, a voice or a video that is open only closes it', async ({ phone }) => {
  const { page } = phone;
  const link = linkTo('absolute_page', 'ref.1');
  const { tap, said } = await open(phone, post(pageWith(link), pageWith(VOICE), pageWith(BEAN)));
  // Each control is paired with something that is visible only while it is open. The wait after
  // the closing tap leaves time for an unwanted page turn, which would appear as an additional
  // didPage. The last press on the next button wraps from page index 2 to 0.
  for (const [control, content] of [
    [':follow-link', page.getByText('Page 1')],
    [':follow-audio', page.getByTestId(':seek-media')],
    [':watch-video', page.getByTestId(':seek-media')],
  ] as const) {
    await page.getByTestId(control).tap();
    // The filter keeps only visible matches, so a hidden element with the same test id cannot make
    // the locator ambiguous.
    await expect(content.filter({ visible: true })).toBeVisible();
    await tap({ x: 50, y: 700 });
    await page.waitForTimeout(600);
    await page.getByTestId(':next-page').tap();
  }
  await expect
    .poll(said)
    .toEqual([
      ['didPage', { pageIndex: 1 }],
      ['didPage', { pageIndex: 2 }],
      ['didPlayVideo'],
      ['didStopVideo'],
      ['didPage', { pageIndex: 0 }],
    ]);
});

test('captions are offered by language, and the next video starts in the chosen one', async ({
  phone,
}) => {
  const captions = [
    { languageCode: 'en', captionSrc: '/media/bean.en.vtt' },
    { languageCode: 'es', captionSrc: '/media/bean.es.vtt' },
  ];
  const page = pageWith({ action: 'video', payload: { videoSrc: '/media/bean.webm', captions } });
  const { swipeLeft } = await open(phone, post(page, page), {
    featureFlags: { 'video-captions-mode': 'view' },
  });
  const video = phone.page.locator('video');
  // Reads the tracks of the video element itself, so the test sees what the browser shows and not
  // just what the menu says.
  const shownLanguages = () =>
    video.evaluate((element: HTMLVideoElement) =>
      [...element.textTracks]
        .filter(({ mode }) => mode === 'showing')
        .map((track) => track.language),
    );
  await phone.page.getByTestId(':watch-video').tap();
  await untilItPlays(video);
  // The controls of a paused video stay in sight.
  await video.evaluate((element: HTMLVideoElement) => element.pause());
  await phone.page.getByTestId(':captions-media').tap();
  const menu = phone.page.getByRole('menu');
  await expect(menu.getByRole('menuitem')).toHaveText([
    'Closed Captions',
    'English',
    'Spanish',
    'Captions Off',
  ]);
  // The controls may hide while somebody reads the menu.
  await video.evaluate((element: HTMLVideoElement) => element.play());
  const controls = phone.page.getByTestId(':play-pause-region-media').locator('..');
  // The controls have faded out while the menu is still open, and the choice below must work all
  // the same.
  await expect(controls).toHaveCSS('opacity', '0');
  await menu.getByText('Spanish').tap();
  await expect.poll(shownLanguages).toEqual(['es']);

  // Both pages hold the same video and captions, so Spanish on the second one can only come from
  // the choice made on the first.
  await phone.page.getByTestId(':exit-video-playback').tap();
  await swipeLeft();
  await phone.page.getByTestId(':watch-video').tap();
  await expect.poll(shownLanguages).toEqual(['es']);
});

test('a video that did not load is tried again by whoever presses it again', async ({ phone }) => {
  const { page } = phone;
  await page.route('**/bean.webm', (route) => route.abort());
  const { tap } = await open(phone, post(pageWith(BEAN)));
  await page.getByTestId(':watch-video').tap();
  await expect(page.getByTestId(':show-video-error')).toBeVisible();
  await tap({ x: 200, y: 700 });

  // The block is lifted before the second press. The video can then load only if that press asks
  // for the file again, as the first request was aborted.
  await page.unrouteAll();
  await page.getByTestId(':watch-video').tap();
  await expect.poll(() => timeOf(page.locator('video'))).toBeGreaterThan(0);
});

test('a page can be a video, over which swipes pass', async ({ phone }) => {
  const { page } = phone;
  const { swipeLeft, tap, said } = await open(
    phone,
    post(PLAIN, { video_url: '/media/bean.webm' }, { video_url: '/media/missing.webm' }),
  );
  await swipeLeft();
  await expect(page.locator('video')).toBeVisible();
  await tap({ x: 200, y: 400 });
  await expect.poll(() => timeOf(page.locator('video'))).toBeGreaterThan(0);
  await swipeLeft();
  await expect(page.getByText('3 / 3')).toBeVisible();
  await tap({ x: 200, y: 400 });
  await expect(page.getByText('The media could not be loaded')).toBeVisible();
  await swipeLeft();
  await expect(page.locator('video')).toHaveCount(0);
  // The page whose video is missing can be swiped away too, and from the last of the three pages
  // the swipe leads back to index 0.
  await expect.poll(said).toEqual([1, 2, 0].map((pageIndex) => ['didPage', { pageIndex }]));
});

test('a finger that seeks beside the thin bar, or swipes in full screen, turns no page', async ({
  phone,
}) => {
  const { page } = phone;
  const { drag, swipeLeft, said } = await open(
    phone,
    post({ video_url: '/media/bean.webm' }, PLAIN),
  );
  const video = page.locator('video');
  await page.locator('.vjs-big-play-button').tap();
  await untilItPlays(video);
  const bar = await page.getByRole('slider').boundingBox();
  if (!bar) throw new Error('The video has no seek bar');
  // The finger runs 8 pixels above the top edge of the bar, from its left end to its middle. A
  // drag to the right that missed the bar could pass for a swipe.
  const y = bar.y - 8;
  await drag([
    { x: bar.x, y },
    { x: bar.x + bar.width / 2, y },
  ]);
  await page.locator('.vjs-fullscreen-control').tap();
  // Full screen begins some time after the tap, so the swipe has to wait until the document
  // reports it.
  await page.waitForFunction(() => document.fullscreenElement);
  await swipeLeft();
  expect(await page.evaluate(() => document.fullscreenElement !== null)).toBe(true);
  // One check covers both gestures: neither the drag along the bar nor the swipe in full screen
  // may have sent didPage.
  expect(await said()).toEqual([]);
});
