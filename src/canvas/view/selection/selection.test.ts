/*
 * Sends mouse, wheel and keyboard input to an open canvas view and checks what selecting,
 * dragging, turning and styling make of it. The cases compare the interaction state that the menus
 * are rendered from, the number of reports and the saved objects. Many of them expect no report at
 * all, because a tap, a preview or a blocked action must not become a step to undo.
 */
import type { Textbox } from 'fabric';
import { expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import {
  ARROW,
  click,
  LABEL,
  middleOf,
  openPageWith,
  PEN,
  PICTURE,
  pageWith,
  VIDEO,
} from '../../../../tests/open_canvas_view';
import { mouse } from '../../../../tests/page_input';
import { getControlPoints } from '../../engine/base/object_geometry';
import { OrvaneVideo } from '../../engine/objects/orvane_fabric_video';
import type { StylePreset } from '../../engine/objects/style_preset';

/**
 * The centre of a canvas of 800 by 600, which is the page's origin while the zoom is 1.
 */
const MIDDLE = { x: 400, y: 300 };
const LOCKED = { orvaneLockStatus: 'locked' };

test('the menu follows the selection, makes way for a drag and is gone with the page', async () => {
  const { objects, reports, saved, set, view } = await openPageWith([PICTURE]);
  const { interaction } = view;
  await page.getByTestId(':drawing-canvas').click({ button: 'right' });
  expect(interaction.state.activeObject).toBe(objects[0]);
  expect(interaction.state.objectContextMenuMode).toBe('open');

  await mouse.down(MIDDLE);
  // New props arrive in the middle of the drag and must not end it.
  set({ pen: { ...PEN, mode: 'select', color: '#ff0000' } });
  await mouse.drag({ x: 780, y: 300 });
  expect(interaction.state).toMatchObject({ activeObject: null, shouldActionButtonsShow: false });
  await mouse.up({ x: 780, y: 300 });
  expect(interaction.state.activeObject).toBe(objects[0]);
  // Hiding the menu for the drag also collapsed it, so it comes back closed although it was open
  // before.
  expect(interaction.state.objectContextMenuMode).toBe('collapsed');
  expect(reports).toHaveLength(1);
  // With its centre at 380 the picture reaches to 480, beyond the page's edge at 400, so it gets a
  // clip path.
  expect(saved()).toMatchObject([{ left: 380, clipPath: {} }]);

  set({ fabricData: pageWith([PICTURE]) });
  expect(interaction.state.activeObject).toBeNull();
});

test('a tap on the rotate control is a quarter turn, and a slow press is none', async () => {
  const { objects, reports, saved, view } = await openPageWith([PICTURE]);
  view.setMoveableObjectAsActive();
  // The limit for a tap is 200 milliseconds: 250 counts as a drag and turns nothing, 150 turns the
  // picture once.
  for (const duration of [250, 150]) {
    const { x: clientX, y: clientY } = objects[0].oCoords.mtr ?? MIDDLE;
    for (const [type, value] of [['mousedown', 0] as const, ['mouseup', duration] as const]) {
      const event = new MouseEvent(type, { bubbles: true, clientX, clientY });
      // An event's own `timeStamp` can't be set, so a property on the instance hides it. This
      // makes the length of the press exact, however slowly the test runs.
      view._canvas.upperCanvasEl.dispatchEvent(
        Object.defineProperty(event, 'timeStamp', { value }),
      );
    }
  }
  expect(reports).toHaveLength(1);
  expect(saved()).toMatchObject([{ angle: -90 }]);
});

test("a track pad's pinch is one change, and never turns a shape inside out", async () => {
  const { reports, saved, view } = await openPageWith([ARROW]);
  view.selectLastShape();
  for (let step = 0; step < 10; step++) {
    view._canvas.upperCanvasEl.dispatchEvent(
      new WheelEvent('wheel', { ctrlKey: true, deltaY: 10 }),
    );
  }
  // Checked before any timer can run: the steps of the pinch are not reported one by one.
  expect(reports).toEqual([]);
  // The scale stops at 0.025, short of zero. Fabric turns a negative scale into a flip, which
  // would show here as `flipX`.
  await expect.poll(saved).toMatchObject([{ scaleX: 0.025, scaleY: 0.025, flipX: false }]);
  expect(reports).toHaveLength(1);
});

test('Shift and an arrow nudge, up to where the edge of the page cuts', async () => {
  const { saved } = await openPageWith([{ ...PICTURE, left: 298 }]);
  await click({ x: 700, y: 300 });
  await userEvent.keyboard('{Shift>}{ArrowRight}{/Shift}');
  // The nudge is 5 units. The picture is 200 wide, so its right edge goes from 398 to 403, past
  // the edge at 400, and only then is it clipped.
  expect(saved()).toMatchObject([{ left: 303, clipPath: {} }]);
});

test.each([
  ['a label', LABEL, 'labelStylePreset'],
  ['a shape', ARROW, 'shapeStylePreset'],
])('the style of %s: its echo is no change, nor is a preview', async (_name, record, property) => {
  // The cast keeps TypeScript from narrowing this to null, as it doesn't see the assignment in the
  // callback.
  let preset = null as StylePreset | null | undefined;
  const { objects, reports, saved, set } = await openPageWith([{ ...record, fill: '#ff0000' }], {
    onObjectSelectionChanged: (_event, selected) => {
      preset = selected;
    },
  });
  await click(MIDDLE);
  // The owner hands back the very style that the selection has just reported.
  set({ [property]: preset });
  set({ [property]: preset?.withColor('#0000ff', true) });
  expect(objects[0].fill).toBe('rgba(0, 0, 255, 1)');
  expect(reports).toEqual([]);
  // The object already has this colour from the preview, but it still has to be saved now.
  set({ [property]: preset?.withColor('#0000ff') });
  expect(saved()).toMatchObject([{ fill: 'rgba(0, 0, 255, 1)' }]);
});

test('a play button plays under a pen too, but not during a recording', async () => {
  const props = { enterVideoPlayback: vi.fn(), showVideoDisabledPill: vi.fn() };
  const { reports } = await openPageWith([VIDEO], { ...props, drawingMode: 'draw', pen: PEN });
  await click(MIDDLE);
  OrvaneVideo.disablePlayButtons = true;
  await click(MIDDLE);
  // The flag is static, so it would stay set for the tests that follow.
  OrvaneVideo.disablePlayButtons = false;
  expect(props.enterVideoPlayback.mock.calls).toMatchObject([[{ videoId: 'clip', x: 300 }]]);
  expect(props.showVideoDisabledPill).toHaveBeenCalledOnce();
  // Neither press may leave a stroke, although the pen is active.
  expect(reports).toEqual([]);
});

test('what is locked says so when it is really pulled or tapped for writing', async () => {
  const { objects, reports, view } = await openPageWith([
    { ...PICTURE, ...LOCKED },
    { ...LABEL, ...LOCKED, top: 200 },
  ]);
  const message = () => view.interaction.state.activeObjectStatusMessage?.text;
  // A pull of 20 is too little to bring up the message; 40 is enough.
  await click(MIDDLE, 20);
  expect(message()).toBeUndefined();
  await click(MIDDLE, 40);
  await expect.element(page.getByRole('alert')).toHaveTextContent('Unlock to move');

  const label = objects[1] as Textbox;
  await click(middleOf(label));
  expect(message()).toBeUndefined();
  // The first tap only selected the label. The second asks to write, which the lock blocks with a
  // message.
  await click(middleOf(label));
  expect([message(), label.isEditing]).toEqual(['Unlock to edit', false]);
  view.onLockStatusChanged('unlocked');
  expect(message()).toBe('Unlocked');
  expect(reports).toEqual([]);
});

test('a locked picture that fills the page can still be turned', async () => {
  const { objects, saved } = await openPageWith([{ ...PICTURE, ...LOCKED, scaleX: 4, scaleY: 4 }]);
  await click(MIDDLE);
  await page.getByTestId(':rotate-background-image').click();
  // At scale 4 the width of 200 filled the 800 across. Turned, that side stands upright and has
  // only 600, hence scale 3.
  expect(saved()).toMatchObject([{ angle: -90, scaleX: 3 }]);
  // After the turn the middle of the right edge points up, and it touches the top of the canvas.
  expect(getControlPoints(objects[0]).mr.y).toBeCloseTo(0, 0);
});
