import { cdp } from 'vitest/browser';

export interface Point {
  x: number;
  y: number;
}

export function centreOf(element: Element): Point {
  const { left, top, width, height } = element.getBoundingClientRect();
  return { x: left + width / 2, y: top + height / 2 };
}

/** Without a number of their own, fingers are told apart by their order. */
type Finger = Point & { id?: number };

const { requestAnimationFrame: requestFrame } = window;

async function send(type: 'touchStart' | 'touchMove' | 'touchEnd' | 'touchCancel', at: Finger[]) {
  await cdp().send('Input.dispatchTouchEvent', {
    type,
    touchPoints: at.map((finger, id) => ({ id, ...finger })),
  });
  // The browser confirms an event that can't be cancelled before the page has it. The next frame brings it.
  await new Promise((resolve) => requestFrame(resolve));
}

/**
 * Real fingers. Drawn to the right over a page that takes no notice, they go back in its history and
 * end the test: draw them upwards there.
 *
 * Starts and moves name every finger that is down; an end those that are lifted, or none for all.
 */
export const touch = {
  start: (...at: Finger[]) => send('touchStart', at),
  move: (...at: Finger[]) => send('touchMove', at),
  /** For a move that counts by itself: a busy browser may tell the page of several as one. */
  async moveAndBeHeard(...at: Finger[]) {
    const isHeard = new Promise((resolve) => {
      window.addEventListener('touchmove', resolve, { capture: true, once: true, passive: true });
    });
    await send('touchMove', at);
    await isHeard;
  },
  end: (...lifted: Finger[]) => send('touchEnd', lifted),
  cancel: () => send('touchCancel', []),
};

const sendMouse = (
  type: 'mouseMoved' | 'mousePressed' | 'mouseReleased',
  { x, y }: Point,
  button: 'left' | 'none' = 'none',
) =>
  cdp().send('Input.dispatchMouseEvent', {
    type,
    x,
    y,
    button,
    buttons: type === 'mouseReleased' || button === 'none' ? 0 : 1,
    clickCount: type === 'mouseMoved' ? 0 : 1,
  });

/** The browser's own mouse, with its left button. */
export const mouse = {
  move: (to: Point) => sendMouse('mouseMoved', to),
  drag: (to: Point) => sendMouse('mouseMoved', to, 'left'),
  down: (at: Point) => sendMouse('mousePressed', at, 'left'),
  up: (at: Point) => sendMouse('mouseReleased', at, 'left'),
};

const KEYS = {
  Enter: { key: 'Enter', code: 'Enter', windowsVirtualKeyCode: 13, text: '\r' },
  Space: { key: ' ', code: 'Space', windowsVirtualKeyCode: 32, text: ' ' },
};

export const key = {
  down: (name: keyof typeof KEYS, isRepeat = false) =>
    cdp().send('Input.dispatchKeyEvent', {
      type: 'keyDown',
      autoRepeat: isRepeat,
      ...KEYS[name],
    }),
  up: (name: keyof typeof KEYS) =>
    cdp().send('Input.dispatchKeyEvent', { type: 'keyUp', ...KEYS[name] }),
};

const { setTimeout: startTimer } = window;

/** Real time passes, also while a test has the page's clock in its hand. */
export const wait = (ms: number) => new Promise((resolve) => startTimer(resolve, ms));

/** Waits without moving a fake clock: `expect.poll` advances it at every try, however many it takes. */
export async function until(isSo: () => boolean): Promise<void> {
  while (!isSo()) await wait(10);
}
