/*
 * Drags handles of objects on an open page and checks the size that they end up with. Each test
 * adds one object to a newly opened page and pulls it through the helper, which selects, draws and
 * then drags. Width and height, or a label's least height, have to take up the pull while the
 * scale stays 1.
 */
import { type FabricObject, Textbox } from 'fabric';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { draw as drag, openPageToSelect } from '../../../../tests/drawn_page';
import { OrvaneArrow, OrvaneLine, OrvaneRoundedRect } from './drawn_shapes';

let page: ReturnType<typeof openPageToSelect>;

beforeEach(() => {
  page = openPageToSelect();
});
afterEach(() => page.close());

/** Pulls a handle of the selected object by pixels of the canvas. */
async function pull(object: FabricObject, handle: string, [dx = 0, dy = 0]: number[]) {
  // Handles react only on the selected object, so it is selected before the drag.
  page.canvas.setActiveObject(object);
  page.canvas.renderAll();
  const { x, y } = object.oCoords[handle] ?? { x: 0, y: 0 };
  await drag([x, y], [x + dx, y + dy]);
}

// Pulls beyond a limit stop there. The first arrow keeps 1.5 * 0.75 * 100 = 112.5 of width; the
// third grows to a height of 340 and so must widen to 1.5 * 0.75 * 340 = 382.5. The large
// rectangle stops at twice the corner radius that it had before the pull, 2 * 300 / 8 = 75.
test.each([
  { Shape: OrvaneArrow, size: [300, 100], handle: 'mr', by: [-500, 0], pulled: [112.5, 100] },
  { Shape: OrvaneArrow, size: [100, 24], handle: 'ml', by: [500, 0], pulled: [64, 24] },
  { Shape: OrvaneArrow, size: [300, 100], handle: 'mb', by: [0, 240], pulled: [382.5, 340] },
  { Shape: OrvaneLine, size: [400, 36], handle: 'mb', by: [0, 50], pulled: [400, 50] },
  { Shape: OrvaneLine, size: [400, 36], handle: 'mb', by: [0, -50], pulled: [400, 30] },
  { Shape: OrvaneRoundedRect, size: [600, 300], handle: 'mr', by: [-590, 0], pulled: [75, 300] },
  { Shape: OrvaneRoundedRect, size: [100, 100], handle: 'br', by: [30, -90], pulled: [130, 50] },
])('$Shape.type of $size: $handle pulled by $by', async ({ Shape, size, handle, by, pulled }) => {
  const shape = new Shape({ width: size[0], height: size[1], strokeWidth: 0 });
  page.canvas.add(shape);
  await pull(shape, handle, by);
  const { width, height, scaleX, scaleY } = page.saved().objects.at(-1) ?? {};
  expect([width, height]).toEqual(pulled.map((side) => expect.closeTo(side)));
  expect([scaleX, scaleY]).toEqual([1, 1]);
});

test('a label is pulled wider and higher, but never stretched', async () => {
  const label = new Textbox('Hello', { width: 300, fontSize: 100, strokeWidth: 0 });
  page.canvas.add(label);
  const { width, height } = label;
  await pull(label, 'mb', [0, 100]);
  await pull(label, 'mr', [100, 0]);
  // A precision of -0.5 lets the height differ by about 1.6 pixels.
  expect(page.saved().objects.at(-1)).toMatchObject({
    width: expect.closeTo(width + 100),
    minHeight: expect.closeTo(height + 100, -0.5),
    scaleX: 1,
    scaleY: 1,
  });
});

test('a label that is pulled lower than its text stays as high as that, and has changed all the same', async () => {
  const label = new Textbox('Hello', { fontSize: 100, strokeWidth: 0 });
  page.canvas.add(label);
  const { height } = label;
  const changes: number[] = [];
  page.canvas.on('object:modified', () => changes.push(label.minHeight));
  await pull(label, 'mb', [0, -30]);
  await pull(label, 'mb', [0, -300]);
  // Both pulls are reported although the label looks the same; the second, past the top, leaves a
  // minimum of 0.
  expect(changes).toEqual([expect.closeTo(height - 30, -0.5), 0]);
  expect(label.height).toBe(height);
});
