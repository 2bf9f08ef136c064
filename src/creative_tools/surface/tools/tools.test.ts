/*
 * Presses real keys on a mounted surface and checks what reaches the view, the props and the saved
 * objects. Each test mounts its own surface, mostly with a page that holds one label. An unlocked
 * label matters for the start, because the surface then opens with the hand instead of the pen.
 */
import { expect, it, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { mountSurface } from '../../../../tests/creative_tool/mounted_surface';
import { Alert } from '../../../library/dialogs/alert';

const pageWithLabel = (orvaneLockStatus = 'unlocked') => ({
  objects: [{ type: 'textbox', text: 'Bean', width: 200, orvaneLockStatus }],
});

it.each([
  ['unlocked', 'select'],
  ['locked', 'default'],
])('opens a page whose label is %s with a pen of mode %s', async (lockStatus, mode) => {
  const { view } = await mountSurface({ fabricData: pageWithLabel(lockStatus) });
  expect(view.props.pen.mode).toBe(mode);
});

it('gives the last drawing pen back when the hand has nothing left to hold', async () => {
  const { view, objects } = await mountSurface({ fabricData: pageWithLabel() });
  // The p takes the pencil and h the hand, g the glitter pen and h the hand again, so prevPen ends
  // as the glitter pen. Deleting the only label then brings that pen back.
  await userEvent.keyboard('phgh{Delete}');
  expect(objects()).toEqual([]);
  expect(view.props.pen.mode).toBe('glitter');
  await userEvent.keyboard('h');
  expect(view.props.pen.mode).toBe('glitter');
});

it('steps the size of a pen to the ends of its list, also after the hand has moved an object by keys', async () => {
  const { props, objects } = await mountSurface({ fabricData: pageWithLabel() });
  const withShift = (keys: string) => userEvent.keyboard(`{Shift>}${keys}{/Shift}`);
  await userEvent.keyboard('h');
  // With the hand, SurfaceKeys leaves this key unbound, so it moves the label and no pen size.
  await withShift('{ArrowDown}');
  expect(objects()[0]?.top).toBe(5);
  await userEvent.keyboard('p');
  // A step past either end finds no next size and changes nothing, so the size rests at 5 here and
  // at 1 below.
  await withShift('{ArrowUp}'.repeat(4));
  expect(props().pens.pencil.size).toBe(5);
  await withShift('{ArrowDown}'.repeat(5));
  expect(props().pens.pencil.size).toBe(1);
});

it('zooms in by the plus sign, typed with Shift or without', async () => {
  const { view } = await mountSurface();
  // Two steps in and one out leave one step in. Were either form of the plus unheard, the minus
  // would cancel the other.
  await userEvent.keyboard('+{Shift>}+{/Shift}-');
  expect(view._canvasViewportManager.zoomPercentage).toBe(1.5);
});

it('records the colour that a held arrow key gives a selected label, once', async () => {
  const { view, objects, reports } = await mountSurface({ fabricData: pageWithLabel() });
  // The hand is in use already, but changePen still makes the topmost object active.
  await userEvent.keyboard('h');
  const before = view.getActiveLabel()?.fill;
  (page.getByRole('slider').element() as HTMLElement).focus();
  // Holds the key for five keydowns and then releases it: several previews, but one report.
  await userEvent.keyboard('{ArrowUp>5/}');
  expect(view.getActiveLabel()?.fill).not.toBe(before);
  expect(reports).toHaveLength(1);
  expect(objects()[0]?.fill).toBe(view.getActiveLabel()?.fill);
});

it('erases all strokes by key only when the user confirms', async () => {
  const strokes = [{ type: 'path', path: 'M 0 0 L 50 50', stroke: '#000000' }];
  const layer = { type: 'group', orvaneGroupType: 'drawing', objects: strokes };
  const { objects } = await mountSurface({
    fabricData: { objects: [layer, ...pageWithLabel().objects] },
  });
  // The first question is answered with no, the second with yes.
  vi.spyOn(Alert, 'danger').mockResolvedValueOnce(false).mockResolvedValueOnce(true);
  const eraseAll = () => userEvent.keyboard('{Control>}{Shift>}e{/Shift}{/Control}');
  await eraseAll();
  expect(objects()).toHaveLength(2);
  await eraseAll();
  // Erasing goes on after the awaited answer, so the result is polled for.
  await expect.poll(objects).toMatchObject([{ type: 'textbox' }]);
});
