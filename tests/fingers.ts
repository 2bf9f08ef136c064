import type { Page } from '@playwright/test';
import type { Point } from './page_input';

/** A finger moves in this many steps, one for each frame. */
const STEPS = 8;
const FRAME_MS = 16;

/** Real touches on the page of a journey. */
export async function fingersOn(page: Page) {
  const session = await page.context().newCDPSession(page);
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', points: Point[]) =>
    session.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: points.map((point, id) => ({ ...point, id })),
    });

  /** Each finger goes straight from its first point to its second. */
  async function drag(...ways: [from: Point, to: Point][]) {
    const at = (share: number) =>
      ways.map(([from, to]) => ({
        x: from.x + (to.x - from.x) * share,
        y: from.y + (to.y - from.y) * share,
      }));
    await send('touchStart', at(0));
    for (let step = 1; step <= STEPS; step++) {
      await page.waitForTimeout(FRAME_MS);
      await send('touchMove', at(step / STEPS));
    }
    await send('touchEnd', []);
  }

  /** Sent in one go: on a slow machine it would else become a long press. */
  const sendTap = (point: Point) => [send('touchStart', [point]), send('touchEnd', [])];

  return {
    drag,
    tap: (point: Point) => Promise.all(sendTap(point)),
    doubleTap: (point: Point) => Promise.all([...sendTap(point), ...sendTap(point)]),
    swipeLeft: () =>
      drag([
        { x: 300, y: 400 },
        { x: 100, y: 400 },
      ]),
    swipeRight: () =>
      drag([
        { x: 100, y: 400 },
        { x: 300, y: 400 },
      ]),
  };
}
