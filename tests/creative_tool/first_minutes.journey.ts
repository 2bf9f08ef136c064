/*
 * Plays a first session in a small phone window by finger: one stroke, then three shapes that are
 * each added, moved, enlarged and turned, and at last the deletion of the newest one. The outcome
 * of each gesture is read from the tool's objects. `boxOf` turns such an object into window
 * pixels, which serves both to aim the next touch and to check where the last one has taken the
 * shape.
 */
import type { ObjectRecord } from '../../src/canvas/engine/base/page_record';
import { fingersOn } from '../fingers';
import { expect, type Tool, test } from './tool';
import { objectsOn } from './tool_with_assets';

test.use({ viewport: { width: 360, height: 640 } });

/** How far a finger presses beside an object's corner and above its top, in pixels. */
const BESIDE_CORNER = 8;
const ABOVE_TOP = 31;

/** The middle and the half size of an upright object, in pixels of the window. */
async function boxOf(tool: Tool, record: ObjectRecord) {
  const { left = 0, top = 0, width = 0, height = 0, scaleX = 1, scaleY = 1 } = record;
  const canvas = await tool.canvasBox();
  // The shorter side of the canvas is 1024 units long, and positions count from its middle. On a
  // canvas of 360 by 500 pixels the zoom is about 0.35, so an object with `left` 100 has its
  // middle some 35 pixels right of the centre.
  const zoom = Math.min(canvas.width, canvas.height) / 1024;
  return {
    x: canvas.x + canvas.width / 2 + left * zoom,
    y: canvas.y + canvas.height / 2 + top * zoom,
    halfWidth: (width * scaleX * zoom) / 2,
    halfHeight: (height * scaleY * zoom) / 2,
  };
}

test('a child draws, adds three shapes, and moves, resizes and turns each by finger', async ({
  tool,
  page,
}) => {
  await tool.open();
  const fingers = await fingersOn(page);
  const newest = async () => (await objectsOn(tool)).at(-1) as ObjectRecord;
  // With 0 digits, `closeTo` accepts a difference of less than 0.5, which absorbs the rounding
  // between units and pixels.
  const near = (value = 0) => expect.closeTo(value, 0);

  await fingers.drag([
    { x: 100, y: 480 },
    { x: 280, y: 520 },
  ]);
  await expect.poll(() => objectsOn(tool)).toMatchObject([{ objects: [{ type: 'path' }] }]);

  for (const [index, shape] of ['square', 'heart', 'arrow'].entries()) {
    for (const testID of [':more-options-menu', ':show-shape-picker', `:shape-${shape}`]) {
      await page.getByTestId(testID).tap();
    }
    // The stroke is the first object, so the shape with index 0 makes two.
    await expect.poll(() => objectsOn(tool)).toHaveLength(index + 2);
    // This tap closes the picker, which would otherwise be in the way of the drag.
    await fingers.tap({ x: 180, y: 90 });
    await expect(page.getByTestId(`:shape-${shape}`)).toBeHidden();
    await tool.settle();

    const added = await newest();
    const start = await boxOf(tool, added);
    const end = { x: 130 + 50 * index, y: 200 + 90 * index };
    await fingers.drag([start, end]);
    // Waits until the drag has reached the stored object. Without it `moved` could still be the
    // object in its old place.
    await expect.poll(newest).not.toMatchObject({ left: near(added.left), top: near(added.top) });
    const { width, height, scaleX, scaleY, angle } = added;
    const moved = await newest();
    expect(moved, `${shape} moved`).toMatchObject({ width, height, scaleX, scaleY, angle });
    expect(await boxOf(tool, moved)).toMatchObject({ x: near(end.x), y: near(end.y) });

    const { x, y, halfWidth, halfHeight } = await boxOf(tool, moved);
    const corner = { x: x + halfWidth + BESIDE_CORNER, y: y + halfHeight + BESIDE_CORNER };
    await fingers.drag([corner, { x: corner.x + 25, y: corner.y + 25 }]);
    const widthOf = async () => (await boxOf(tool, await newest())).halfWidth;
    await expect.poll(widthOf, `${shape} resized`).toBeGreaterThan(halfWidth + 8);

    const resized = await boxOf(tool, await newest());
    // Resizing has shifted the top edge, so the box is measured anew before the touch above it is
    // aimed.
    await fingers.tap({ x: resized.x, y: resized.y - resized.halfHeight - ABOVE_TOP });
    await expect.poll(newest, `${shape} turned`).not.toMatchObject({ angle });
  }

  // At the edge, under the tools, it can still be deleted.
  const arrow = await boxOf(tool, await newest());
  await fingers.drag([arrow, { x: 5, y: arrow.y }]);
  await page.getByTestId(':context-menu-collapsed').tap();
  await page.getByTestId(':image-delete-button').tap();
  // The stroke, the square and the heart are left.
  await expect.poll(() => objectsOn(tool)).toHaveLength(3);
});
