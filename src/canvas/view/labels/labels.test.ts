/*
 * Follows labels through creation, writing and removal on a real canvas, by mouse, touch and
 * keyboard. Most checks go through saved(), so they see what would be stored and not just what is
 * drawn. Where the removal or the start of writing is deferred the tests poll, and elsewhere they
 * read at once.
 */
import type { Textbox } from 'fabric';
import { expect, test } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { click, LABEL, middleOf, openPageWith, PEN } from '../../../../tests/open_canvas_view';
import { touch } from '../../../../tests/page_input';

const MIDDLE = { x: 400, y: 300 };

test('a new label has its size on the screen at each zoom, and takes the keyboard from a pen', async () => {
  const { view } = await openPageWith([], {
    drawingMode: 'draw',
    pen: PEN,
    dimensions: { width: 600, height: 450 },
  });
  view._canvasViewportManager.zoomTo(2);
  const label = view.addLabel({ x: 300, y: 225 }, 15);
  // A canvas 600 wide gets the medium size, and its limit is 9 / 30 = 0.3. The scale of 1 / 1.5
  // cancels a canvas zoom of 1.5.
  expect(label).toMatchObject({ fontSize: 30, width: 250, minScaleLimit: 0.3, isEditing: true });
  expect(label.scaleX).toBeCloseTo(1 / 1.5);
  expect(label.getCenterPoint()).toMatchObject({ x: 15, y: expect.closeTo(15) });
});

test('a label can be moved until its first letter, and has its menu again when the writing ends', async () => {
  const { saved, view } = await openPageWith([]);
  await page.getByTestId(':drawing-canvas').dblClick();
  const label = view.getActiveLabel();
  // The first value tells whether the label has handles, the second whether the interaction state
  // still holds it as active.
  const isMovable = () => [label?.hasControls, view.interaction.state.activeObject === label];
  expect(isMovable()).toEqual([true, true]);
  // A change of style must not end the time in which the label can be moved; only the first letter
  // does.
  view._canvas.fire('object:modified', { target: label as Textbox });
  expect(isMovable(), 'with another style').toEqual([true, true]);
  await userEvent.keyboard('Hi');
  expect(isMovable()).toEqual([false, false]);
  await click({ x: 50, y: 50 });
  expect(isMovable()).toEqual([true, true]);
  expect(saved()).toMatchObject([{ text: 'Hi\u200B', lockMovementX: false }]);
});

test.each([
  ['goes', 0, []],
  ['stays, deselected, once it was moved', 50, [{ orvaneTextboxIsModified: true }]],
])('an empty label %s', async (_name, dragBy, left) => {
  const { saved, view } = await openPageWith([]);
  await click(middleOf(view.addLabel(MIDDLE)), dragBy);
  await click({ x: 50, y: 50 });
  // Leaving an unmodified empty label removes it in a timeout, so the result has to be awaited.
  await expect.poll(saved).toMatchObject(left);
  expect(view.getActiveObject()).toBeUndefined();
});

test('an empty label is gone before the page is read', async () => {
  const { saved, view } = await openPageWith([]);
  view.addLabel();
  // Here nothing is awaited: the removal must be done when finishGesture returns, or the empty box
  // would be saved.
  view.finishGesture();
  expect(saved()).toEqual([]);
});

test('the second tap writes at the end of the text; a drag beyond ten pixels is none', async () => {
  const { objects, saved, view } = await openPageWith([LABEL]);
  const label = objects[0] as Textbox;
  await click(MIDDLE);
  // Dragging by 11 pixels leaves the label unwritten, while 10 still count as a tap.
  await click(MIDDLE, 11);
  expect(label.isEditing).toBe(false);
  await click(MIDDLE, 10);
  expect(label.isEditing).toBe(true);
  view.exitEditingModeOnActiveLabel();

  // The touch lands left of the middle, yet the '!' typed next comes after 'world', since the
  // cursor is put at the end.
  await touch.start({ x: 360, y: 300 });
  await touch.end();
  await expect.poll(() => label.isEditing).toBe(true);
  await userEvent.keyboard('!');
  view.deselectActiveObjects();
  expect(saved()).toMatchObject([{ text: 'world!' }]);
  expect(view.getActiveObject()).toBeUndefined();
});

test.each([
  ['a text', () => Promise.resolve('hello'), [{ text: 'hello', visible: true }]],
  ['nothing', () => Promise.resolve('orvane_emptyLabel'), []],
])("the host's own editor answers %s", async (_name, answer, left) => {
  const { saved, view } = await openPageWith([], { editTextLabel: answer });
  const label = view.addLabel(MIDDLE);
  // The label is hidden in the same call that adds it, before the host's promise settles.
  expect(label).toMatchObject({ visible: false, isEditing: false });
  expect(view.getLabelEditingDataFromTextbox(label)).toMatchObject({ centerX: 400, width: 300 });
  await expect.poll(saved).toMatchObject(left);
});
