import { cdp } from 'vitest/browser';

export interface Point {
  x: number;
  y: number;
}

/** Module tests run in a frame of the runner's page, which is where the browser counts from. */
function inBrowserWindow({ x, y }: Point): Point {
  const frame = window.frameElement?.getBoundingClientRect();
  return { x: x + (frame?.left ?? 0), y: y + (frame?.top ?? 0) };
}

export const centreOf = (element: Element): Point => {
  const { left, top, width, height } = element.getBoundingClientRect();
  return { x: left + width / 2, y: top + height / 2 };
};

const sendTouch = (type: 'touchStart' | 'touchMove' | 'touchEnd' | 'touchCancel', ...at: Point[]) =>
  cdp().send('Input.dispatchTouchEvent', {
    type,
    touchPoints: at.map((point, id) => ({ ...inBrowserWindow(point), id })),
  });

/** Real fingers: each call names every point that is touched from then on. */
export const touch = {
  start: (...at: Point[]) => sendTouch('touchStart', ...at),
  move: (...at: Point[]) => sendTouch('touchMove', ...at),
  end: (...stillDown: Point[]) => sendTouch('touchEnd', ...stillDown),
  cancel: () => sendTouch('touchCancel'),
};
