/*
 * Checks which flags each lock status puts on an object, which requests are refused, and which
 * status an object gets when it arrives on a page. The tests work on bare Fabric objects, and one
 * uses a canvas because editing needs it. The size-lock switch is shared by the whole module, so
 * it is turned off after each test.
 */
import { Canvas, FabricImage, type FabricObject, Group, Path, Rect, Textbox } from 'fabric';
import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import type { OrvaneGroupType } from '../base/saved_keys';
import { OrvaneFabricExtensions } from '../orvane_fabric_extensions';
import { LockUtils } from './lock_utils';

const PAGE = { width: 1024, height: 768 };

beforeAll(() => OrvaneFabricExtensions.initialize());
afterEach(() => {
  LockUtils.isLockSizeEnabled = false;
  vi.restoreAllMocks();
});

function picture(width = 100, height = 100): FabricObject {
  const element = Object.assign(document.createElement('canvas'), { width, height });
  return new FabricImage(element);
}

function oversizedPicture(): FabricObject {
  // The picture is larger than the page on both sides. The clip path has the size of the page and
  // is placed absolutely, so what remains visible is the page's own area.
  const image = picture(3000, 2000);
  image.clipPath = new Rect({ ...PAGE, strokeWidth: 0, absolutePositioned: true });
  return image;
}

function group(orvaneGroupType: OrvaneGroupType): FabricObject {
  return Object.assign(new Group(), { orvaneGroupType });
}

test.each([
  { status: 'locked', move: false, change: false },
  { status: 'move_only', move: true, change: false },
  { status: 'unlocked', move: true, change: true },
] as const)('what the user may do with a label that is $status', ({ status, move, change }) => {
  LockUtils.isLockSizeEnabled = true;
  const label = new Textbox('a');
  // Starts from the opposite state, so that the flags really have to change: without this step,
  // "unlocked" would pass on a new label that nobody had touched.
  LockUtils.setLockStatusForObject(label, status === 'locked' ? 'unlocked' : 'locked');
  LockUtils.setLockStatusForObject(label, status);
  expect(label).toMatchObject({
    lockMovementX: !move,
    lockMovementY: !move,
    lockScalingX: !change,
    lockScalingY: !change,
    lockRotation: !change,
    editable: change,
    selectable: true,
    evented: true,
  });
  expect(LockUtils.objectIsMovable(label)).toBe(move);
  expect(LockUtils.objectIsActionable(label)).toBe(change);
});

test('what cannot be locked is refused and stays as it was', () => {
  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  const stroke = new Path('M0 0L9 9');
  LockUtils.setLockStatusForObject(stroke, 'locked');
  const image = picture();
  LockUtils.setLockStatusForObject(image, 'locked');
  // The switch for size locks is off here, so this second request is refused and the earlier
  // "locked" has to survive it.
  LockUtils.setLockStatusForObject(image, 'move_only');
  expect([stroke.orvaneLockStatus, stroke.lockMovementX]).toEqual([undefined, false]);
  expect(image.orvaneLockStatus).toBe('locked');
  // Keeps the words before " object", enough to tell the two refusals apart and to show their
  // order.
  expect(error.mock.calls.map(([message]) => String(message).split(' object')[0])).toEqual([
    'Attempt to lock an',
    'Attempt to size-lock an',
  ]);
});

test('a label locked while it is being edited is locked afterwards', () => {
  const canvas = new Canvas();
  const label = new Textbox('a');
  canvas.add(label);
  canvas.setActiveObject(label);
  label.enterEditing();
  LockUtils.setLockStatusForObject(label, 'locked');
  // Fabric restores the movement locks it saved when editing began. The lock set in between holds
  // only if it reached those saved values.
  label.exitEditing();
  expect([label.lockMovementX, label.lockScalingX, label.editable]).toEqual([true, true, false]);
  canvas.dispose();
});

// With a page of 1024 x 768, a picture of 1020 x 760 falls short by 4 and 8 and still counts as
// covering it, while a height of 600 falls short by 168 and does not. A stored status wins over
// this measuring.
test.each([
  { object: () => picture(1020, 760), arrives: 'locked', what: 'a picture that covers the page' },
  { object: () => picture(1020, 600), arrives: 'unlocked', what: 'a picture that leaves a margin' },
  { object: oversizedPicture, arrives: 'locked', what: 'a larger picture that is cut to the page' },
  {
    object: () => picture(1020, 760),
    stored: 'unlocked',
    arrives: 'unlocked',
    what: 'an unlocked background',
  },
  {
    object: () => new Textbox('a'),
    stored: 'move_only',
    arrives: 'unlocked',
    what: 'a size lock without the feature',
  },
  {
    object: () => group('drawing'),
    stored: 'locked',
    arrives: undefined,
    what: 'a drawing',
  },
  {
    object: () => group('shape'),
    stored: 'locked',
    arrives: 'locked',
    what: 'a locked shape',
  },
] as const)('$what arrives $arrives', ({ object, arrives, ...saved }) => {
  const arriving = object();
  // Written directly, as a loaded record would have it: the setter would refuse both the drawing
  // and the size lock.
  if ('stored' in saved) arriving.orvaneLockStatus = saved.stored;
  expect(LockUtils.defaultLockStatusForObject(arriving, PAGE)).toBe(arrives);
});
