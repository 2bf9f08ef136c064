/*
 * Drives locked and movable objects with real drags on an open page and compares what is saved
 * before and after. A blocked change shows itself as an event, while the saved record describes
 * the object as if it were not locked, apart from its status.
 */
import { FabricImage, type FabricObject, Group, Textbox } from 'fabric';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { draw as drag, openPageToSelect } from '../../../../tests/drawn_page';
import { loadPage } from '../loading/load_page';
import { LockUtils } from './lock_utils';

let page: ReturnType<typeof openPageToSelect>;

beforeEach(() => {
  page = openPageToSelect();
});
afterEach(() => page.close());

function addLocked(object: FabricObject) {
  page.canvas.add(object);
  LockUtils.setLockStatusForObject(object, 'locked');
  return object;
}

test('a locked picture tells of each drag and stays, also once it was saved and loaded', async () => {
  const { canvas } = page;
  addLocked(new FabricImage(document.createElement('canvas')));
  const saved = page.saved();
  expect(saved.objects.at(-1)).toMatchObject({
    orvaneLockStatus: 'locked',
    lockMovementX: false,
    selectable: true,
  });
  // The picture's value is false, which the export turns into undefined, so no key may be left.
  expect(saved.objects.at(-1)).not.toHaveProperty('lockUniScaling');

  const blocked = vi.fn();
  canvas.on('orvaneLock:editBlocked', ({ action, isSignificant }) =>
    blocked(action, isSignificant),
  );
  await drag([400, 300], [420, 300]);
  expect(blocked.mock.calls).toEqual([['drag', false]]);
  await drag([400, 300], [400, 331]);
  expect(blocked).toHaveBeenLastCalledWith('drag', true);
  // The canvas element is 300 x 150 by default and centred on 400, 300, so its lower right corner
  // is at 550, 375. The press lands just inside it, where a handle would be.
  await drag([545, 370], [600, 370]);
  expect(blocked, 'pulled at a corner').toHaveBeenLastCalledWith('scale', true);
  expect(page.saved().objects).toEqual(saved.objects);

  // Emptied first, so that the next load cannot keep the live picture and has to build one from
  // its record.
  await loadPage(canvas, { objects: [] });
  await loadPage(canvas, JSON.parse(JSON.stringify(saved)));
  const loaded = canvas.item(canvas.size() - 1);
  LockUtils.setLockStatusForObject(loaded, LockUtils.defaultLockStatusForObject(loaded, canvas));
  await drag([400, 300], [500, 300]);
  // Three drags before the reload and one after it, with one event for each.
  expect(blocked).toHaveBeenCalledTimes(4);
  expect(page.saved().objects).toEqual(saved.objects);
});

test('a lock takes nothing from what an object is', () => {
  addLocked(new Group([], { orvaneGroupType: 'shape', lockUniScaling: true }));
  addLocked(new Textbox('Hello'));
  // The flags written for a locked object say that it may rotate and do not mention editing. The
  // label's record still has its own values for both.
  const [shape, label] = page.saved().objects.slice(-2);
  expect(shape).toMatchObject({ lockUniScaling: true, lockRotation: false });
  expect(label).toMatchObject({ editable: false, lockRotation: true, lockMovementX: false });
});

test('an object that may only be moved is moved', async () => {
  LockUtils.isLockSizeEnabled = true;
  const picture = new FabricImage(document.createElement('canvas'));
  page.canvas.add(picture);
  LockUtils.setLockStatusForObject(picture, 'move_only');
  // The switch matters when the status is set, not when the object is dragged.
  LockUtils.isLockSizeEnabled = false;
  await drag([400, 300], [500, 300]);
  expect(picture.getCenterPoint()).toMatchObject({ x: 100, y: 0 });
});
