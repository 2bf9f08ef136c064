/*
 * Presses and drags at chosen canvas pixels and checks what the handles, the rotate button and the
 * margin around a selected object make of them. Pictures are centred at one pixel to the unit, so
 * one of 300 by 200 covers 250 to 550 across and 200 to 400 down.
 */
import { FabricImage, Textbox } from 'fabric';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { draw as drag, openPageToSelect } from '../../../../tests/drawn_page';
import { LockUtils } from '../locking/lock_utils';
import { OrvaneFabricUtils } from '../orvane_fabric_utils';

let page: ReturnType<typeof openPageToSelect>;

beforeEach(() => {
  page = openPageToSelect();
});
afterEach(() => page.close());

/** A black picture, 300 wide and 200 high unless said otherwise, and selected. */
function addPicture({ width = 300, height = 200, top = 0 } = {}) {
  const element = Object.assign(document.createElement('canvas'), { width, height });
  element.getContext('2d')?.fillRect(0, 0, width, height);
  const picture = new FabricImage(element, { top });
  page.canvas.add(picture);
  page.canvas.setActiveObject(picture);
  page.canvas.renderAll();
  return picture;
}

test('handles and the rotate button are white, and not there on a locked object', () => {
  const picture = addPicture();
  const isWhite = () =>
    // A corner of the picture, and the middle of the button above it.
    [
      [252, 202],
      [400, 173],
    ].map(([x = 0, y = 0]) => page.pixelAt(x, y).join() === '255,255,255,255');
  expect(isWhite()).toEqual([true, true]);
  LockUtils.setLockStatusForObject(picture, 'locked');
  // On grey, a white pixel above the picture can come only from the button, not from the empty
  // canvas.
  page.canvas.backgroundColor = '#eeeeee';
  page.canvas.renderAll();
  expect(isWhite()).toEqual([false, false]);
});

// In the last case the corner goes from 550 to 600, not to 617, as the grip of 17 is taken off.
// Both sides scale alike by (350 + 200) / (300 + 200) = 1.1, which moves the centre by 15.
test.each([
  { press: '14 pixels below a selected picture moves it', at: [460, 414], left: 50, scaleX: 1 },
  { press: '16 pixels below it misses it', at: [460, 416], left: 0, scaleX: 1 },
  { press: '17 pixels beside a corner pulls at it', at: [567, 400], left: 15, scaleX: 1.1 },
])('a press $press', async ({ at: [x = 0, y = 0], left, scaleX }) => {
  const picture = addPicture();
  await drag([x, y], [x + 50, y]);
  expect(picture).toMatchObject({ left: expect.closeTo(left), scaleX: expect.closeTo(scaleX) });
});

// A corner's area is 36 wide but takes only 48 * 0.18 = 8.64 inwards. From the corner at 424 it
// thus runs from 415.36 to 451.36: 415 misses it, 422 and 445 hit.
test.each([
  { place: 'inside of a small picture moves it', at: [415, 315], scaleX: 1 },
  { place: 'handle of a small picture pulls at it', at: [422, 322], scaleX: 1.5 },
  { place: 'room beyond that handle pulls at it in the same way', at: [445, 345], scaleX: 1.5 },
])('the $place', async ({ at: [x = 0, y = 0], scaleX }) => {
  const picture = addPicture({ width: 48, height: 48 });
  await drag([x, y], [x + 24, y + 24]);
  expect(picture.scaleX).toBeCloseTo(scaleX);
});

// The button stands 27 from the edge. With only 10 above, it moves inside to 10 + 27 = 37 if the
// picture is higher than 4 * 27 = 108. At 100 it stays outside, at 10 - 27 = -17.
test.each([
  { height: 200, below: 28, button: 1 },
  { height: 200, below: 10, button: 37 },
  { height: 100, below: 10, button: -17 },
])('$below pixels below the edge, a picture $height high has its button at $button', (place) => {
  const { height, below, button } = place;
  const picture = addPicture({ height, top: below + height / 2 - 300 });
  expect(picture.oCoords.mtr?.y).toBe(button);
  expect(OrvaneFabricUtils.isRotateControlProtruding(picture)).toBe(button < below);
});

test('a tap that turns a label is not taken for one on its text', async () => {
  const label = new Textbox('Hello', { width: 600 });
  page.canvas.add(label);
  page.canvas.setActiveObject(label);
  await drag([400, 300], [420, 300]);
  // Turned upright before the release is handled, the label of 600 lies under the pointer, and
  // that release must not start editing.
  page.canvas.on('mouse:up:before', () => {
    label.rotate(-90);
    label.setCoords();
  });
  const { x = 0, y = 0 } = label.oCoords.mtr ?? {};
  await drag([x, y], [x, y]);
  expect(label).toMatchObject({ left: 20, angle: -90, isEditing: false });
});
