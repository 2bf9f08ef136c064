/*
 * Plays two-finger touches on a page and checks the size, angle and place they leave the selected
 * object with. Both helpers end with the midpoint of the fingers where it began, so left and top
 * must come out unchanged. They leave the fingers down, and the tests lift them.
 */
import { FabricImage, type FabricObject, Textbox } from 'fabric';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openPageToSelect } from '../../../../tests/drawn_page';
import { touch } from '../../../../tests/page_input';
import { LockUtils } from '../locking/lock_utils';
import { OrvaneArrow } from '../objects/drawn_shapes';

let page: ReturnType<typeof openPageToSelect>;

beforeEach(() => {
  page = openPageToSelect();
});
afterEach(() => page.close());

function select(object: FabricObject) {
  page.canvas.add(object);
  page.canvas.setActiveObject(object);
  return object;
}

/**
 * The first finger lands alone, then the second 50 pixels beside it. They end 100 apart, by way of
 * 75, so the object grows by 100 / 50 = 2.
 */
async function pinch() {
  await touch.start({ x: 390, y: 300 });
  await touch.start({ x: 390, y: 300 }, { x: 440, y: 300 });
  await touch.moveAndBeHeard({ x: 365, y: 300 }, { x: 440, y: 300 });
  await touch.moveAndBeHeard({ x: 365, y: 300 }, { x: 465, y: 300 });
}

/**
 * The line between the fingers goes from level to upright, 90 degrees by way of 45. It is 100 long
 * at both ends, which leaves the scale as it was.
 */
async function turn() {
  await touch.start({ x: 350, y: 300 }, { x: 450, y: 300 });
  await touch.moveAndBeHeard({ x: 365, y: 265 }, { x: 435, y: 335 });
  await touch.moveAndBeHeard({ x: 400, y: 250 }, { x: 400, y: 350 });
}

test('a pinch sizes an object, and a turn of two fingers turns it', async () => {
  const picture = select(new FabricImage(document.createElement('canvas')));
  const modified = vi.fn();
  page.canvas.on('object:modified', modified);
  await pinch();
  // The finger that stays doesn't take it along.
  await touch.end({ x: 365, y: 300 });
  await touch.move({ x: 600, y: 300 });
  await touch.end();
  expect(picture).toMatchObject({ scaleX: 2, scaleY: 2, angle: 0, left: 0, top: 0 });
  await turn();
  await touch.end();
  expect(picture).toMatchObject({ scaleX: 2, scaleY: 2, angle: 90, left: 0, top: 0 });
  expect(modified).toHaveBeenCalledTimes(2);
});

test('a pinch lets an arrow grow and doesn’t take a label for pressed', async () => {
  const arrow = select(new OrvaneArrow({ width: 200, height: 100 }));
  await pinch();
  await touch.end();
  // An arrow takes the factor into its width and height, so its scale stays 1.
  expect(arrow).toMatchObject({ width: 400, height: 200, scaleX: 1 });
  const label = new Textbox('Hello', { width: 200 });
  select(label);
  await pinch();
  await touch.end();
  expect(label).toMatchObject({ scaleX: 2, isEditing: false });
});

test('a locked object tells what was tried, and stays', async () => {
  const picture = select(new FabricImage(document.createElement('canvas')));
  LockUtils.setLockStatusForObject(picture, 'locked');
  const blocked = vi.fn();
  page.canvas.on('orvaneLock:editBlocked', ({ action }) => blocked(action));
  await pinch();
  await touch.end();
  await turn();
  await touch.end();
  // Each gesture moves twice, and each move is named after the greater change, size or angle.
  expect(blocked.mock.calls.flat()).toEqual(['scale', 'scale', 'rotate', 'rotate']);
  expect(picture).toMatchObject({ scaleX: 1, angle: 0, left: 0, top: 0 });
});
