/*
 * Checks the geometry of the collapsed button and of the menu that drops from it, with real Fabric
 * objects and literal pixel values. The first table runs `getObjectContextMenuPosition` on a 200
 * by 100 rectangle that is moved, turned or made to fill the page; the second runs the layout
 * functions on bare points. The Fabric extensions have to be initialised before any object is
 * made.
 */
import { Canvas, Rect } from 'fabric';
import { expect, test } from 'vitest';
import { getControlPoints } from '../../../canvas/engine/base/object_geometry';
import { OrvaneFabricExtensions } from '../../../canvas/engine/orvane_fabric_extensions';
import { getObjectContextMenuPosition } from './context_menu_position';
import { getDropModes, getMainMenuStyle } from './menu_layout';

OrvaneFabricExtensions.initialize();

const FREE = { x: 0, y: 0, width: 1000, height: 600 };
/**
 * Leaves x from 80 to 950 and y up to 510 on the same canvas of 1000 by 600.
 */
const BETWEEN_TOOLS = { x: 80, y: 0, width: 870, height: 510 };

// Upright, the rectangle's lower edge is at 300 + 50 = 350 and the button 27 below it, at 377.
// Upside down, its top side is the lowest, and the rotate control adds 35: 350 + 62 = 412. An
// editor needs 400 below the button, hence 600 - 400 = 200.
test.each([
  ['below an upright object', {}, { x: 500, y: 377, side: 'bottom' }],
  ['to the right where there is no room below', { top: 530 }, { x: 627, y: 530, side: 'right' }],
  ['beyond the rotate control of one upside down', { angle: 180 }, { x: 500, y: 412, side: 'top' }],
  ['nowhere for one out of sight', { left: 1200 }, null],
  [
    'beside the tools that an object lies under',
    { left: -40, free: BETWEEN_TOOLS },
    { x: 95, y: 300, side: 'right' },
  ],
  [
    'above one under the pens, and above its rotate control',
    { top: 560, free: BETWEEN_TOOLS },
    { x: 500, y: 448, side: 'top' },
  ],
  [
    'below the button for the pages',
    { left: 1040, top: 0, free: BETWEEN_TOOLS },
    { x: 913, y: 76, side: 'left' },
  ],
  [
    'above the lower edge for one that fills the page',
    { top: 560, fills: true },
    { x: 500, y: 570 },
  ],
  ['higher up there for an editor', { fills: true, isEditing: true }, { x: 500, y: 200 }],
  [
    'in the free area for an editor whose object is not',
    { top: 900, isEditing: true },
    { x: 500, y: 200 },
  ],
])(
  'the button stands %s',
  (_, given: Partial<Rect> & {
    fills?: boolean;
    isEditing?: boolean;
    free?: typeof FREE;
  }, expected) => {
    const { fills = false, isEditing, free = FREE, left = 500, top = 300, angle = 0 } = given;
    const object = new Rect({
      originX: 'center',
      originY: 'center',
      left,
      top,
      angle,
      width: 200,
      height: 100,
      strokeWidth: 0,
    });
    // The position is worked out against the size of the object's canvas. Without one that size
    // would be 0 by 0, and the object would count as out of sight.
    new Canvas(undefined, FREE).add(object);
    const mode = isEditing ? 'link_insert' : 'collapsed';
    const position = getObjectContextMenuPosition(
      getControlPoints(object),
      object,
      fills,
      free,
      mode,
    );
    const rounded = position && {
      x: Math.round(position.x),
      y: Math.round(position.y),
      side: position.side,
    };
    // `toEqual` takes an undefined `side` for a missing one, so the cases that fall back to a
    // place beside no side can leave it out.
    expect(rounded).toEqual(expected);
  },
);

// With rows 54 high, seven entries take 378. From y = 150 in a height of 300 they fit neither
// below nor above, so the menu is centred; five rows fit, and 4.5 * 54 = 243 cuts the last one in
// half.
test.each([
  [{ x: 100, y: 100 }, FREE, 'drop_down', 'drop_right', undefined],
  [{ x: 900, y: 500 }, FREE, 'drop_up', 'drop_left', undefined],
  [{ x: 250, y: 150 }, { ...FREE, width: 500, height: 300 }, 'drop_center', 'drop_center', 243],
])(
  'from %o the menu drops where it has room, or scrolls',
  (point, free, vertical, horizontal, maxHeight) => {
    const place = { ...point, numEntries: 7, size: 'large', freeCanvasDimensions: free } as const;
    expect(getDropModes(place)).toEqual({
      dropVerticalMode: vertical,
      dropHorizontalMode: horizontal,
    });
    expect(getMainMenuStyle(place).maxHeight).toBe(maxHeight);
  },
);
