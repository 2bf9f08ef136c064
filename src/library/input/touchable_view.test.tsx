/*
 * Drags fingers and the mouse over a view of 100 x 100 at 100, 100, and compares the calls that
 * its callbacks get. Every call is noted as a row in one shared list: a name, where the gesture
 * began, how far it has moved and, for an end, whether it was completed.
 */
import { afterEach, beforeEach, expect, it } from 'vitest';
import { mount } from '../../../tests/mount';
import { mouse, touch } from '../../../tests/page_input';
import type { Gesture } from '../primitives/pan_tracker';
import { TouchableView } from './touchable_view';

let page: ReturnType<typeof mount> | undefined;
let events: unknown[][] = [];
beforeEach(() => {
  events = [];
});
afterEach(() => page?.unmount());

/**
 * Only an end passes `completed`, so the other rows have five entries and no trailing undefined.
 */
const note =
  (name: string) =>
  (_event: unknown, { x0, y0, dx, dy }: Gesture, completed?: boolean) =>
    events.push([name, x0, y0, dx, dy, ...(completed === undefined ? [] : [completed])]);

function show(hasCancel = false) {
  page = mount(
    <TouchableView
      style={{ position: 'absolute', left: 100, top: 100, width: 100, height: 100 }}
      onTouchStart={note('start')}
      onTouchMove={note('move')}
      onTouchEnd={note('end')}
      onTouchCancel={hasCancel ? note('cancel') : undefined}
    />,
  );
}

it('follows a finger and the mouse from a start on the view to wherever they end', async () => {
  show();
  const path = [
    ['start', 150, 150, 0, 0],
    ['move', 150, 150, 100, -20],
    ['end', 150, 150, 100, -20, true],
  ];
  await touch.start({ x: 150, y: 150 });
  await touch.move({ x: 250, y: 130 });
  await touch.end();
  expect(events).toEqual(path);
  await mouse.down({ x: 150, y: 150 });
  await mouse.drag({ x: 250, y: 130 });
  await mouse.up({ x: 250, y: 130 });
  expect(events).toEqual([...path, ...path]);

  // This one starts below the view, whose lower edge is at 200. Moving onto the view later does
  // not make it a gesture, so the six rows stay six.
  await touch.start({ x: 150, y: 250 });
  await touch.move({ x: 150, y: 150 });
  await touch.end();
  expect(events).toHaveLength(6);
});

it('moves by the centre of several fingers, and not when one joins', async () => {
  show();
  const [first, second] = [
    { x: 120, y: 150 },
    { x: 180, y: 150 },
  ];
  await touch.start(first);
  await touch.start(first, second);
  await touch.move({ x: 140, y: 150 }, { x: 200, y: 150 });
  await touch.end();
  // The second finger shifts the centre from 120 to 150, which must not count as movement. Then
  // the centre goes from 150 to 170, which gives 20, still told from the first start at 120.
  expect(events.at(-1)).toEqual(['end', 120, 150, 20, 0, true]);
});

it.each([
  { hasCancel: true, last: ['cancel', 150, 150, 0, 0] },
  { hasCancel: false, last: ['end', 150, 150, 0, 0, false] },
])('reports a gesture that was taken away as $last.0', async ({ hasCancel, last }) => {
  show(hasCancel);
  await touch.start({ x: 150, y: 150 });
  await touch.cancel();
  // The start is left out. Without a cancel callback the same loss arrives as an end whose last
  // entry is false.
  expect(events.slice(1)).toEqual([last]);
});
