/*
 * Covers the start of the viewer: what it draws and reports for a good answer, a refusal, a
 * malformed post or a picture that fails to load. Most tests give the answer to requestOneUpData
 * themselves and compare the screen with the messages sent back. Network failures are staged by
 * aborting the request for a picture, then lifting the block before a new try. One test opens the
 * viewer without an answer of its own, to check the post that the phone provides.
 */
import { expect, type PhoneUser, stopClock, test } from '../phone';
import { PLAIN, pageWith, post } from '../posts';

import { BEAN, open, VOICE } from './viewer';

test('the viewer shows nothing until the host has answered, and then says so once', async ({
  phone,
}) => {
  const item = post(PLAIN, PLAIN, PLAIN);
  const clock = await stopClock(phone.page);
  await phone.open('one_up', { answers: { requestOneUpData: { item, featureFlags: {} } } });
  // The pattern matches any test id that is not empty, so this asserts that no such element exists
  // while the clock stands still.
  await expect(phone.page.getByTestId(/./)).toHaveCount(0);
  await clock.resume();
  await expect(phone.page.getByText('1 / 3')).toBeVisible();
  await phone.page.waitForTimeout(500);
  // The comparison also fixes the length of the list, so after the half second a repeated
  // didFinishLoading would fail it. The endings _1 and _2 show that the message ids count upwards.
  await expect.poll(phone.messages).toMatchObject([
    { action: 'requestOneUpData', parameters: null, messageId: expect.stringMatching(/_1$/) },
    { action: 'didFinishLoading', parameters: null, messageId: expect.stringMatching(/_2$/) },
  ]);
});

test('a refused post is reported once, and nothing is drawn', async ({ phone }) => {
  await phone.open('one_up', { answers: { requestOneUpData: { type: 'error', code: 'x' } } });
  await expect.poll(phone.messages).toHaveLength(2);
  // The two messages are the request and the report. The pause and the second count below make
  // sure that no further report follows.
  await phone.page.waitForTimeout(300);
  const [, report] = await phone.messages();
  expect(report).toMatchObject({
    action: 'jsEventError',
    parameters: { jsError: expect.stringContaining('x') },
  });
  expect(await phone.messages()).toHaveLength(2);
  await expect(phone.page.getByTestId(/./)).toHaveCount(0);
});

test('a picture that did not load comes when the device is back online', async ({ phone }) => {
  const { page } = phone;
  await page.route('**/garden_1.jpg', (route) => route.abort());
  const { said } = await open(phone, post({ composite_image_url: '/media/garden_1.jpg' }));
  await expect
    .poll(said)
    .toMatchObject([['logRequested', { logMessage: 'Error loading composite image' }]]);
  await expect(page.getByText('This picture could not be loaded.')).toBeVisible();

  await page.context().setOffline(true);
  const explanation = page.getByText('Check your internet connection.');
  await expect(explanation).toBeVisible();
  // The block must be gone before the connection returns, or the new try would be aborted like the
  // first.
  await page.unrouteAll();
  await page.context().setOffline(false);
  await expect(explanation).toHaveCount(0);
  await expect
    .poll(() =>
      page
        .locator('img[src$="garden_1.jpg"]')
        .evaluate((picture: HTMLImageElement) => picture.naturalWidth),
    )
    .toBeGreaterThan(0);
});

/**
 * Each key completes a test title and each function sets off one new try. The second sends the
 * online event by hand, as the browser context was never offline and would send none.
 */
const NEW_TRIES = {
  'by a press that no voice button covers': ({ page }: PhoneUser) =>
    page.getByTestId(':retry-picture').tap(),
  'when a network comes that was missing from the start': ({ page }: PhoneUser) =>
    page.evaluate(() => dispatchEvent(new Event('online'))),
};
for (const [how, tryAgain] of Object.entries(NEW_TRIES)) {
  test(`the picture of a single page is tried again ${how}`, async ({ phone }) => {
    const { page } = phone;
    await page.route('**/garden_1.jpg', (route) => route.abort());
    await open(phone, post({ ...pageWith(VOICE), composite_image_url: '/media/garden_1.jpg' }));
    const message = page.getByText('This picture could not be loaded.');
    // A trial click performs the checks for a click without clicking. It fails if the voice button
    // lies over the message, and it does not start a new try itself.
    await message.click({ trial: true });
    await page.unrouteAll();
    await tryAgain(phone);
    await expect(message).toHaveCount(0);
    await expect(page.locator('img[src$="garden_1.jpg"]')).toBeVisible();
  });
}

test('the phone has a post with pictures, a voice, a video and links to show', async ({
  phone,
}) => {
  const { page } = phone;
  await phone.open('one_up');
  const links = Array.from({ length: 4 }, () => ':follow-link');
  const controls = [':follow-audio', ':watch-video', ...links];
  for (const [index, control] of controls.entries()) {
    await expect(page.getByText(`${index + 1} / ${controls.length}`)).toBeVisible();
    await expect(page.getByTestId(control)).toBeVisible();
    await page.getByTestId(':next-page').tap();
  }
  const actions = (await phone.messages()).map(({ action }) => action);
  // A picture that fails to load sends logRequested, as an earlier test shows, so its absence
  // means that no such failure was logged during the tour.
  expect(actions).not.toContain('logRequested');
});

/**
 * Takes the first area of the video page and lays the given fields over it. A field passed as
 * undefined replaces the real one, so { coords: undefined } gives an area without usable
 * coordinates. The cast lets such shapes past the type checker.
 */
const withArea = (fields: object) => {
  const [area] = pageWith(BEAN).composite_image_map?.compositeImageMap ?? [];
  return post({ composite_image_map: { compositeImageMap: [{ ...area, ...fields } as never] } });
};

test('a malformed post keeps its picture, or says what is the matter', async ({ phone }) => {
  const picture = ':item-page.1';
  const video = (payload: unknown) => withArea({ actions: [{ action: 'video', payload }] });
  // Each case pairs an answer with a test id or a text that must appear. The page index counts
  // from zero and may arrive as a string: '1' opens '2 / 2'. The page total follows the pages that
  // are present, so a num_pages of 1e9 with two pages still shows '1 / 2'.
  const cases: [answer: object, shown: string][] = [
    [
      {
        item: video({ videoSrc: '/media/bean.webm', captions: null }),
        featureFlags: { 'video-captions-mode': 'view' },
      },
      ':watch-video',
    ],
    [{ item: video(null) }, picture],
    [{ item: withArea({ coords: undefined }) }, picture],
    [{ item: withArea({ actions: undefined }) }, picture],
    [{ item: post(PLAIN), initialClickInfo: {} }, picture],
    [{ item: post(PLAIN, PLAIN), initialPageIndex: '1' }, '2 / 2'],
    [{ item: { ...post(PLAIN, PLAIN), num_pages: 1e9 } }, '1 / 2'],
    [{}, 'This post has no pages.'],
    [{ item: { num_pages: 2, pages: { objects: null } } }, 'This post has no pages.'],
    [{ item: post({ composite_image_url: null as never }) }, 'This page has no picture.'],
    [
      { item: post({ composite_image_url: '/media/bean.en.vtt' }) },
      'This picture could not be loaded.',
    ],
  ];
  for (const [requestOneUpData, shown] of cases) {
    await phone.open('one_up', { answers: { requestOneUpData } });
    // The expected string is looked up both as a test id and as text, so one table can hold both
    // kinds.
    await expect(phone.page.getByTestId(shown).or(phone.page.getByText(shown))).toBeVisible();
  }
});

test('a voice without an address says so', async ({ phone }) => {
  await open(phone, withArea({ actions: [{ action: 'audio', payload: { audioSrc: null } }] }));
  await phone.page.getByTestId(':follow-audio').tap();
  await expect(phone.page.getByText('This recording is missing.')).toBeVisible();
});
