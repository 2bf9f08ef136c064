/*
 * Checks the page geometry with plain numbers: the fitted page feeds both the free area and the
 * drop point.
 */
import { expect, it } from 'vitest';
import {
  getAspectFitCanvasDimensions,
  getFreeCanvasDimensions,
  toCanvasPoint,
} from './page_layout';

const surface = { width: 1024, height: 768, pageX: 0, pageY: 50 };
const near = (value: number) => expect.closeTo(value, 3);

const pageOf = (fixedAspectRatio: number, canvasAspectRatioBehavior = 'respectItem') =>
  getAspectFitCanvasDimensions({
    dimensions: surface,
    fabricData: { objects: [], orvanePageSettings: { fixedAspectRatio } },
    featureFlags: { canvasAspectRatioBehavior },
  });

it('fits a page of a fixed shape into the surface, if the flag allows that', () => {
  // The room is 992 by 736, a ratio of about 1.348. A narrower page is bound by the height: 736 ×
  // 1.3333 = 981.3088.
  expect(pageOf(1.3333)).toMatchObject({
    width: near(981.3088),
    inset: { x: near(21.3456), y: 16 },
  });
  expect(pageOf(1.7778)).toMatchObject({
    height: near(557.993),
    inset: { x: 16, y: near(105.0035) },
  });
  expect(pageOf(0)).toBe(surface);
  expect(pageOf(1.3333, 'ignore')).toBe(surface);
});

it('takes from the free area only the controls that reach over the page', () => {
  const between = { x: 90, y: 0, width: 850, height: 683 };
  // The controls take 90 at the left, 84 at the right and 85 at the bottom, more than the margins
  // there.
  expect(getFreeCanvasDimensions(between, surface, pageOf(1.3333))).toEqual({
    ...{ x: 90, y: 0 },
    ...{ width: near(807.3088), height: 651 },
  });
  // Here the margin below is about 105, so the 85 pixels of controls take nothing.
  expect(getFreeCanvasDimensions(between, surface, pageOf(1.7778)).height).toEqual(near(557.993));
});

it('finds where on the page a file was dropped, and no point in the margin', () => {
  // The square page is 736 wide with insets of 144 and 16: 244 − 144 = 100 and 166 − 50 − 16 =
  // 100, while 143 lies one pixel outside.
  const dropAt = (clientX: number) => toCanvasPoint({ clientX, clientY: 166 }, surface, pageOf(1));
  expect(dropAt(244)).toEqual({ x: 100, y: 100 });
  expect(dropAt(143)).toBeUndefined();
});
