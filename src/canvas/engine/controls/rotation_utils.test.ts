/*
 * Checks snapping first as plain arithmetic on angles, then on objects of a page, where snapping,
 * turning by a step, refitting to the view and the change event come together. The page has a zoom
 * of 1 and its origin in the middle, so page units equal pixels.
 */
import { FabricImage, Rect } from 'fabric';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { openPage } from '../../../../tests/drawn_page';
import { getSnappedAngle, ROTATION_DIRECTION, rotateObject } from './rotation_utils';

// The threshold itself is out of reach: 88 is exactly 2 from 90 and stays, as does 45, which is 15
// from both 30 and 60. A negative remainder is made positive first, so -1 goes up to 0.
test.each([
  { angle: 88.5, snapped: 90 },
  { angle: 88, snapped: 88 },
  { angle: -1, snapped: 0 },
  { angle: 1.9, snapped: 0 },
  { angle: 357, snapAngle: 90, threshold: 5, snapped: 360 },
  { angle: 44, snapAngle: 30, threshold: 15, snapped: 30 },
  { angle: 45, snapAngle: 30, threshold: 15, snapped: 45 },
  { angle: 46, snapAngle: 30, threshold: 15, snapped: 60 },
])('$angle snaps to $snapped', ({ angle, snapAngle, threshold, snapped }) => {
  expect(getSnappedAngle(angle, snapAngle, threshold)).toBeCloseTo(snapped);
});

describe('on a page', () => {
  let page: ReturnType<typeof openPage>;
  beforeEach(() => {
    page = openPage({ width: 1024, height: 768 });
    page.canvas.setViewportTransform([1, 0, 0, 1, 512, 384]);
  });
  afterEach(() => page.close());

  test.each([
    { angle: 87, snapped: 90 },
    { angle: 84, snapped: 84 },
    { angle: 44, snapAngle: 30, snapped: 30 },
  ])('an object that is turned to $angle lands on $snapped', ({ angle, snapAngle, snapped }) => {
    const object = new Rect({ snapAngle });
    object.rotate(angle);
    expect(object.angle).toBe(snapped);
  });

  test('an object turns by its own step, or by a right angle', () => {
    const { canvas } = page;
    const modified = vi.fn();
    const recreateImplicitBounds = vi.fn();
    const block = new Rect({ width: 100, height: 100, snapAngle: 30, left: 50 });
    const photo = new FabricImage(document.createElement('canvas'), { angle: 1.5, left: 50 });
    canvas.add(block, photo);
    canvas.on('object:modified', modified);
    rotateObject(block, canvas, recreateImplicitBounds);
    rotateObject(photo, canvas, recreateImplicitBounds);
    // The photo at 1.5 is first put straight to 0, within the default reach of 2, and then turned
    // by -90. The block goes by its own step of 30.
    expect([block.angle, photo.angle]).toEqual([-30, -90]);
    rotateObject(photo, canvas, recreateImplicitBounds, ROTATION_DIRECTION.CW);
    expect(photo).toMatchObject({ angle: 0, left: 50, scaleX: 1 });
    expect(modified).toHaveBeenCalledTimes(3);
    expect(recreateImplicitBounds).not.toHaveBeenCalled();
  });

  test('a photo that fills the view fills it again once turned', () => {
    const element = Object.assign(document.createElement('canvas'), { width: 1024, height: 768 });
    const photo = new FabricImage(element, { left: 8 });
    page.canvas.add(photo);
    const recreateImplicitBounds = vi.fn();
    rotateObject(photo, page.canvas, recreateImplicitBounds);
    // The scale is min(1024 / 768, 768 / 1024) = 0.75, so the photo becomes 768 by 576 and, once
    // turned, 576 by 768 around the origin.
    const box = { left: -288, top: -384, width: 576, height: 768 };
    expect(photo.getBoundingRect()).toEqual(box);
    expect(recreateImplicitBounds).toHaveBeenCalledOnce();
  });
});
