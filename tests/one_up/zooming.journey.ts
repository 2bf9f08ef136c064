/*
 * Zooms pictures by double tap and by two fingers, and reads the result from the bounding box of
 * the page item. The screen is 400 by 800, a plain picture fits it at 400 by 300, and a double tap
 * triples that. The expected edges follow from the point that stays in place during a zoom and
 * from the rule that no gap opens beside a zoomed picture. Boxes are mostly polled, since a zoom
 * takes time to arrive.
 */
import { expect, stopClock, test } from '../phone';
import { PLAIN, pageWith, post } from '../posts';

import { BEAN, open } from './viewer';

test('one tap is told a little late, and two zoom', async ({ phone }) => {
  const { tap, swipeLeft, said } = await open(phone, post(PLAIN, PLAIN));
  const [middle, picture] = [{ x: 200, y: 400 }, phone.page.getByTestId(':item-page.1')];
  const clock = await stopClock(phone.page);
  await tap(middle);
  // A lone tap has to wait, as a second one may still follow. After 300 ms it is still held back,
  // after 600 ms it has been told.
  await clock.runFor(300);
  expect(await said()).toEqual([]);
  await clock.runFor(300);
  expect(await said()).toEqual([['handleOnPress']]);
  // The first two messages belong to the opening. The press carries its box on the message itself,
  // not in `parameters`, so `said` doesn't show it.
  const [, , press] = await phone.messages();
  expect(press).toMatchObject({ x: 0, y: 0, width: 400, height: 800 });

  await tap(middle);
  // 200 ms is within the time for which a lone tap is held back, so the two count as one double
  // tap.
  await clock.runFor(200);
  await tap(middle);
  await expect.poll(() => picture.boundingBox()).toMatchObject({ width: 1200, height: 900 });
  await expect(phone.page.getByTestId(':next-page')).toHaveCount(0);
  // On a zoomed picture a swipe moves the picture. A turned page would add a `didPage` to the list
  // below.
  await swipeLeft();
  await clock.runFor(600);
  expect(await said()).toEqual([['handleOnPress'], ['handleDoubleTap', { willZoom: true }]]);

  await tap(middle);
  await clock.runFor(200);
  await tap(middle);
  // Back to fitting the width, centred in height: (800 - 300) / 2 = 250.
  await expect.poll(() => picture.boundingBox()).toEqual({ x: 0, y: 250, width: 400, height: 300 });
  expect((await said()).slice(2)).toEqual([['handleDoubleTap', { willZoom: false }]]);
});

test('a zoomed picture keeps to the edges of the screen, and fingers zoom where they are', async ({
  phone,
}) => {
  const { doubleTap, drag, swipeLeft, swipeRight } = await open(phone, post(PLAIN));
  const picture = phone.page.getByTestId(':item-page.1');
  const edges = async () => {
    // Without a box both edges are 0, which matches none of the expected pairs, so the poll goes
    // on.
    const { x, width } = (await picture.boundingBox()) ?? { x: 0, width: 0 };
    return [Math.round(x), Math.round(x + width)];
  };
  const middle = { x: 200, y: 400 };
  await doubleTap(middle);
  // Tripled about x = 200: the left edge goes to 200 - 3 * 200 = -400, and the right one lies 1200
  // further.
  await expect.poll(edges).toEqual([-400, 800]);
  for (let count = 0; count < 4; count++) await swipeRight();
  await expect.poll(edges).toEqual([0, 1200]);
  // From 0 to -800 is twice the way that the swipes before had to cover, hence twice as many.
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
  // The distance grows from 50 to 100 around x = 100, so the scale is 2. The left edge moves to
  // 100 - 2 * 100 = -100, and the right one is 800 further, at 700.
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
  // A box read during an animation would give a passing value, so this waits for those that are
  // running.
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
  // Straight after the zoom the share is (200 + 400) / 1200 = 0.5. It has to differ from that, or
  // a picture that is merely centred again after the turn would pass too.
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
  // The zoom goes about the middle of the screen although the tap was at x = 50, where tripling
  // would give -100.
  await expect.poll(left).toBe(-400);
  for (let count = 0; count < 3; count++) await swipeRight();
  await expect.poll(left).toBe(0);
  // A browser scrolls a focused element into view, which could shift the zoomed page although no
  // finger moved it.
  await phone.page.getByTestId(':watch-video').focus();
  expect(await left()).toBe(0);
});

test('a drag right after a double tap lets the zoom finish', async ({ phone }) => {
  const { doubleTap, drag } = await open(phone, post(PLAIN));
  await doubleTap({ x: 200, y: 400 });
  await drag([
    { x: 300, y: 400 },
    { x: 100, y: 400 },
  ]);
  const picture = phone.page.getByTestId(':item-page.1');
  // A drag that cut the zoom short would leave the width somewhere between 400 and 1200.
  await expect.poll(async () => (await picture.boundingBox())?.width).toBeCloseTo(1200, 0);
});
