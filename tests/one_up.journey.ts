import AxeBuilder from '@axe-core/playwright';
import type { Locator } from '@playwright/test';
import type { OneUpData } from '../src/one_up/one_up_data';
import type { ClickMapAction, FeedItemRecord } from '../src/one_up/page/feed_item_record';
import { fingersOn } from './fingers';
import { expect, type PhoneUser, stopClock, test } from './phone';
import { linkTo, PLAIN, pageWith, post } from './posts';

const BEAN: ClickMapAction = { action: 'video', payload: { videoSrc: '/media/bean.webm' } };
const VOICE: ClickMapAction = { action: 'audio', payload: { audioSrc: '/media/voice_note.mp3' } };

/** Shows a post and hands over the fingers, and what the page says to its host from then on. */
async function open(phone: PhoneUser, item: FeedItemRecord, data: Partial<OneUpData> = {}) {
  await phone.open('one_up', {
    answers: { requestOneUpData: { item, featureFlags: {}, ...data } satisfies OneUpData },
  });
  const said = async () =>
    (await phone.messages())
      .slice(2)
      .map(({ action, parameters }) => (parameters ? [action, parameters] : [action]));
  await expect.poll(async () => (await phone.messages()).length).toBeGreaterThan(1);
  return { ...(await fingersOn(phone.page)), said };
}

test('the viewer shows nothing until the host has answered, and then says so once', async ({
  phone,
}) => {
  const item = post(PLAIN, PLAIN, PLAIN);
  const clock = await stopClock(phone.page);
  await phone.open('one_up', { answers: { requestOneUpData: { item, featureFlags: {} } } });
  await expect(phone.page.getByTestId(/./)).toHaveCount(0);
  await clock.resume();
  await expect(phone.page.getByText('1 / 3')).toBeVisible();
  await phone.page.waitForTimeout(500);
  await expect.poll(phone.messages).toMatchObject([
    { action: 'requestOneUpData', parameters: null, messageId: expect.stringMatching(/_1$/) },
    { action: 'didFinishLoading', parameters: null, messageId: expect.stringMatching(/_2$/) },
  ]);
});

test('a refused post is reported once, and nothing is drawn', async ({ phone }) => {
  await phone.open('one_up', { answers: { requestOneUpData: { type: 'error', code: 'x' } } });
  await expect.poll(phone.messages).toHaveLength(2);
  await phone.page.waitForTimeout(300);
  const [, report] = await phone.messages();
  expect(report).toMatchObject({
    action: 'jsEventError',
    parameters: { jsError: expect.stringContaining('x') },
  });
  expect(await phone.messages()).toHaveLength(2);
  await expect(phone.page.getByTestId(/./)).toHaveCount(0);
});

test('swipes go round, links to pages do not', async ({ phone }) => {
  const { drag, swipeLeft, said } = await open(
    phone,
    post(PLAIN, PLAIN, pageWith(linkTo('relative_page', 'next_page'))),
  );
  await swipeLeft();
  await swipeLeft();
  const link = phone.page.getByTestId(':follow-link');
  await expect(link).toHaveAccessibleName('Deleted Page');
  await link.tap();
  await expect(phone.page.getByText('Deleted Page')).toBeVisible();
  await link.tap();
  // As short as a swipe can be, which a finger might have meant as a tap.
  await drag([
    { x: 200, y: 700 },
    { x: 185, y: 700 },
  ]);
  await expect(phone.page.getByText('1 / 3')).toBeVisible();
  await phone.page.waitForTimeout(600);
  await expect.poll(said).toEqual([
    ['didPage', { pageIndex: 1 }],
    ['didPage', { pageIndex: 2 }],
    ['didPage', { pageIndex: 0 }],
  ]);
});

test('pages may be turned faster than they are drawn', async ({ phone }) => {
  const { swipeRight, said } = await open(phone, post(PLAIN, PLAIN, PLAIN));
  const next = phone.page.getByTestId(':next-page');
  await next.evaluate((button: HTMLElement) => {
    button.click();
    button.click();
    // On and back in one moment.
    addEventListener('pointerup', () => button.click(), { capture: true, once: true });
  });
  await swipeRight();
  await expect.poll(said).toEqual([1, 2, 0, 2].map((pageIndex) => ['didPage', { pageIndex }]));
  await expect(phone.page.getByTestId(':item-page.3')).toBeInViewport({ ratio: 1 });
});

test('one tap is told a little late, and two zoom', async ({ phone }) => {
  const { tap, swipeLeft, said } = await open(phone, post(PLAIN, PLAIN));
  const [middle, picture] = [{ x: 200, y: 400 }, phone.page.getByTestId(':item-page.1')];
  const clock = await stopClock(phone.page);
  await tap(middle);
  await clock.runFor(300);
  expect(await said()).toEqual([]);
  await clock.runFor(300);
  expect(await said()).toEqual([['handleOnPress']]);
  const [, , press] = await phone.messages();
  expect(press).toMatchObject({ x: 0, y: 0, width: 400, height: 800 });

  await tap(middle);
  await clock.runFor(200);
  await tap(middle);
  await expect.poll(() => picture.boundingBox()).toMatchObject({ width: 1200, height: 900 });
  await expect(phone.page.getByTestId(':next-page')).toHaveCount(0);
  await swipeLeft();
  await clock.runFor(600);
  expect(await said()).toEqual([['handleOnPress'], ['handleDoubleTap', { willZoom: true }]]);

  await tap(middle);
  await clock.runFor(200);
  await tap(middle);
  await expect.poll(() => picture.boundingBox()).toEqual({ x: 0, y: 250, width: 400, height: 300 });
  expect((await said()).slice(2)).toEqual([['handleDoubleTap', { willZoom: false }]]);
});

test('a zoomed picture keeps to the edges of the screen, and fingers zoom where they are', async ({
  phone,
}) => {
  const { doubleTap, drag, swipeLeft, swipeRight } = await open(phone, post(PLAIN));
  const picture = phone.page.getByTestId(':item-page.1');
  const edges = async () => {
    const { x, width } = (await picture.boundingBox()) ?? { x: 0, width: 0 };
    return [Math.round(x), Math.round(x + width)];
  };
  const middle = { x: 200, y: 400 };
  await doubleTap(middle);
  await expect.poll(edges).toEqual([-400, 800]);
  for (let count = 0; count < 4; count++) await swipeRight();
  await expect.poll(edges).toEqual([0, 1200]);
  for (let count = 0; count < 8; count++) await swipeLeft();
  await expect.poll(edges).toEqual([-800, 400]);
  await doubleTap(middle);
  await expect.poll(edges).toEqual([0, 400]);

  // Twice as far apart about a quarter of the way across: that point of the picture stays.
  await drag(
    [
      { x: 75, y: 400 },
      { x: 50, y: 400 },
    ],
    [
      { x: 125, y: 400 },
      { x: 150, y: 400 },
    ],
  );
  await expect.poll(edges).toEqual([-100, 700]);
});

test('a zoomed picture shows the same part of itself when the phone is turned', async ({
  phone: { page, ...phone },
}) => {
  const { doubleTap, drag } = await open({ page, ...phone }, post(PLAIN));
  /** What is in the middle of the screen, as a share of the picture's width. */
  const shownPart = async (screenWidth: number) => {
    const box = await page.getByTestId(':item-page.1').boundingBox();
    return box ? (screenWidth / 2 - box.x) / box.width : 0;
  };
  const restsAgain = () =>
    page.evaluate(() => Promise.all(document.getAnimations().map(({ finished }) => finished)));
  await doubleTap({ x: 200, y: 400 });
  await restsAgain();
  await drag([
    { x: 150, y: 400 },
    { x: 250, y: 400 },
  ]);
  await restsAgain();
  const part = await shownPart(400);
  expect(part).toBeLessThan(0.45);
  await page.setViewportSize({ width: 800, height: 400 });
  await expect.poll(() => shownPart(800)).toBeCloseTo(part, 2);
});

test('a zoomed page stays in place when something beyond the edge gets the focus', async ({
  phone,
}) => {
  const { doubleTap, swipeRight } = await open(phone, post(pageWith(BEAN)));
  const left = async () => (await phone.page.getByTestId(':item-page.1').boundingBox())?.x;
  await doubleTap({ x: 50, y: 400 });
  await expect.poll(left).toBe(-400);
  for (let count = 0; count < 3; count++) await swipeRight();
  await expect.poll(left).toBe(0);
  await phone.page.getByTestId(':watch-video').focus();
  expect(await left()).toBe(0);
});

test('a link shows where it leads before it is followed', async ({ phone }) => {
  const url = 'https://garden.example/beans';
  const { said } = await open(phone, post(pageWith(linkTo('external', url, 'All about beans'))));
  const link = phone.page.getByTestId(':follow-link');
  await link.tap();
  await expect(phone.page.getByText('All about beans')).toBeVisible();
  await expect(phone.page.getByText(url)).toBeVisible();
  await phone.page.waitForTimeout(600);
  expect(await said()).toEqual([]);
  await link.tap();
  await expect.poll(said).toEqual([['followExternalLink', { externalUrl: url }]]);
});

const timeOf = (media: Locator) =>
  media.evaluate((element: HTMLMediaElement) => element.currentTime);

/** From then on it plays slowly, so as not to be over before the test has done what it wants meanwhile. */
async function untilItPlays(media: Locator) {
  await expect.poll(() => timeOf(media)).toBeGreaterThan(0);
  await media.evaluate((element: HTMLMediaElement) => {
    element.playbackRate = 0.1;
  });
}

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
  await swipeLeft();
  await phone.page.waitForTimeout(300);
  expect(await said()).toEqual([['didPlayVideo']]);

  await video.evaluate((element: HTMLVideoElement) => {
    element.currentTime = element.duration;
  });
  await expect.poll(said).toEqual([['didPlayVideo'], ['didStopVideo']]);
  await expect(video).toBeHidden();
  await swipeLeft();
  await expect(phone.page.getByText('2 / 2')).toBeVisible();
  await swipeRight();
  await expect(phone.page.getByTestId(':watch-video')).toBeVisible();
  await phone.page.waitForTimeout(500);
  await expect(video).toBeHidden();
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
  await picture.tap();
  await tap({ x: 200, y: 700 });
  await phone.page.waitForTimeout(500);
  expect(await isPaused()).toBe(true);
  expect(await said()).toEqual([['didPlayVideo'], ['didStopVideo']]);
});

test('a voice ends when the app goes to the background, and pages turn again', async ({
  phone,
}) => {
  const { swipeLeft, said } = await open(phone, post(pageWith(VOICE), PLAIN));
  await phone.page.getByTestId(':follow-audio').tap();
  const voice = phone.page.locator('audio');
  await untilItPlays(voice);
  await swipeLeft();
  expect(await said()).toEqual([]);
  await phone.page.getByTestId(':follow-audio').tap();

  await phone.command('onWillEnterBackground');
  await expect(voice).toHaveCount(0);
  await swipeLeft();
  await expect.poll(said).toEqual([['didPage', { pageIndex: 1 }]]);
});

test('a tap beside a link, a voice or a video that is open only closes it', async ({ phone }) => {
  const { page } = phone;
  const link = linkTo('absolute_page', 'ref.1');
  const { tap, said } = await open(phone, post(pageWith(link), pageWith(VOICE), pageWith(BEAN)));
  for (const [control, content] of [
    [':follow-link', page.getByText('Page 1')],
    [':follow-audio', page.getByTestId(':seek-media')],
    [':watch-video', page.getByTestId(':seek-media')],
  ] as const) {
    await page.getByTestId(control).tap();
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
  await menu.getByText('Spanish').tap();
  await expect.poll(shownLanguages).toEqual(['es']);

  await phone.page.getByTestId(':exit-video-playback').tap();
  await swipeLeft();
  await phone.page.getByTestId(':watch-video').tap();
  await expect.poll(shownLanguages).toEqual(['es']);
});

test('everything works from the keyboard, and assistive technology can read it', async ({
  phone: { page, ...phone },
}) => {
  const url = 'https://garden.example/';
  const { said } = await open(
    { page, ...phone },
    post(
      PLAIN,
      pageWith(linkTo('external', url, 'Our garden')),
      pageWith(VOICE),
      pageWith(BEAN),
      pageWith(linkTo('absolute_page', 'ref.gone')),
    ),
  );
  const { keyboard } = page;
  const focusedId = () => page.evaluate(() => document.activeElement?.getAttribute('data-testid'));
  const tabTo = async (testId: string) => {
    for (let stop = 0; stop < 12 && (await focusedId()) !== testId; stop++) {
      await keyboard.press('Tab');
    }
    expect(await focusedId()).toBe(testId);
  };
  const findSeriousProblems = async () => {
    const { violations } = await new AxeBuilder({ page }).analyze();
    return violations
      .filter(({ impact }) => impact === 'serious' || impact === 'critical')
      .flatMap(({ id, nodes }) => nodes.map(({ html }) => [id, html]));
  };

  const turnTo = async (pageNumber: number, key: 'ArrowRight' | 'Enter') => {
    await keyboard.press(key);
    await expect(page.getByText(`${pageNumber} / 5`)).toBeVisible();
  };

  const clock = await stopClock(page);
  await tabTo(':open-item-modal');
  await keyboard.press('Enter');
  await clock.runFor(600);
  expect(await said()).toEqual([['handleOnPress']]);
  for (const willZoom of [true, false]) {
    await keyboard.press('Enter');
    await keyboard.press('Enter');
    await expect.poll(async () => (await said()).pop()).toEqual(['handleDoubleTap', { willZoom }]);
  }
  await clock.resume();
  expect(await findSeriousProblems()).toEqual([]);

  await turnTo(2, 'ArrowRight');
  await tabTo(':follow-link');
  await expect(page.getByText(url)).toBeVisible();
  expect(await findSeriousProblems()).toEqual([]);
  await keyboard.press('Enter');
  await expect
    .poll(async () => (await said()).pop())
    .toEqual(['followExternalLink', { externalUrl: url }]);

  await turnTo(3, 'ArrowRight');
  await tabTo(':follow-audio');
  await keyboard.press('Enter');
  await seekIn(page.locator('audio'));

  await tabTo(':next-page');
  await turnTo(4, 'Enter');
  await tabTo(':watch-video');
  await keyboard.press('Enter');
  await seekIn(page.locator('video'));

  async function seekIn(media: Locator) {
    await untilItPlays(media);
    await tabTo(':seek-media');
    await keyboard.press('Space');
    const time = await timeOf(media);
    for (let step = 0; step < 10; step++) await keyboard.press('ArrowRight');
    expect(await timeOf(media)).toBeCloseTo(time + 0.5, 1);
    expect(await findSeriousProblems()).toEqual([]);
  }

  await tabTo(':next-page');
  await turnTo(5, 'Enter');
  await tabTo(':follow-link');
  await expect(page.getByText('Deleted Page')).toBeVisible();
  expect(await findSeriousProblems()).toEqual([]);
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

test('a video that did not load is tried again by whoever presses it again', async ({ phone }) => {
  const { page } = phone;
  await page.route('**/bean.webm', (route) => route.abort());
  const { tap } = await open(phone, post(pageWith(BEAN)));
  await page.getByTestId(':watch-video').tap();
  await expect(page.getByTestId(':show-video-error')).toBeVisible();
  await tap({ x: 200, y: 700 });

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
  await expect.poll(said).toEqual([1, 2, 0].map((pageIndex) => ['didPage', { pageIndex }]));
});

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
  expect(actions).not.toContain('logRequested');
});

const withArea = (fields: object) => {
  const [area] = pageWith(BEAN).composite_image_map?.compositeImageMap ?? [];
  return post({ composite_image_map: { compositeImageMap: [{ ...area, ...fields } as never] } });
};

test('a malformed post keeps its picture, or says what is the matter', async ({ phone }) => {
  const picture = ':item-page.1';
  const video = (payload: unknown) => withArea({ actions: [{ action: 'video', payload }] });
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
    await expect(phone.page.getByTestId(shown).or(phone.page.getByText(shown))).toBeVisible();
  }
});

test('a voice without an address says so', async ({ phone }) => {
  await open(phone, withArea({ actions: [{ action: 'audio', payload: { audioSrc: null } }] }));
  await phone.page.getByTestId(':follow-audio').tap();
  await expect(phone.page.getByText('This recording is missing.')).toBeVisible();
});

test('a drag right after a double tap lets the zoom finish', async ({ phone }) => {
  const { doubleTap, drag } = await open(phone, post(PLAIN));
  await doubleTap({ x: 200, y: 400 });
  await drag([
    { x: 300, y: 400 },
    { x: 100, y: 400 },
  ]);
  const picture = phone.page.getByTestId(':item-page.1');
  await expect.poll(async () => (await picture.boundingBox())?.width).toBeCloseTo(1200, 0);
});

test('a tap that a swipe overtakes is not told', async ({ phone }) => {
  const { tap, swipeLeft, said } = await open(phone, post(PLAIN, PLAIN));
  const clock = await stopClock(phone.page);
  await tap({ x: 200, y: 400 });
  await swipeLeft();
  await clock.runFor(1000);
  await expect.poll(said).toEqual([['didPage', { pageIndex: 1 }]]);
});

test('the keyboard comes back to a video that it has left', async ({ phone }) => {
  await open(phone, post(pageWith(BEAN)));
  const watch = phone.page.getByTestId(':watch-video');
  await watch.press('Enter');
  await expect(watch).toBeHidden();
  await phone.page.getByTestId(':exit-video-playback').press('Enter');
  await expect(watch).toBeFocused();
});
