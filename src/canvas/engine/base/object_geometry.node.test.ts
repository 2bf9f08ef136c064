/*
 * Checks handle placement and the free-space test with plain coordinates. The box is centred on
 * the origin, so a handle's distance from there is the same at every turn.
 */
import { expect, test } from 'vitest';
import { getMidHandlePosition, getSortedSides, isObjectOutsideViewport } from './object_geometry';

const corner = (x: number, y: number) => ({ x, y });

test('a button stands off the middle of its side, whatever way the object is turned', () => {
  for (const turn of [0, 30, 90, 135, 180, 250, 270]) {
    const at = (x: number, y: number) => {
      const angle = (turn * Math.PI) / 180;
      const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
      // Rounded, so that level and upright sides are exactly that.
      return corner(
        Math.round((x * cos - y * sin) * 1e9) / 1e9,
        Math.round((x * sin + y * cos) * 1e9) / 1e9,
      );
    };
    const coords = {
      ...{ tl: at(-100, -50), tr: at(100, -50), br: at(100, 50), bl: at(-100, 50) },
      ...{ mt: at(0, -50), mr: at(100, 0), mb: at(0, 50), ml: at(-100, 0) },
    };
    // Sorting is stable, so the constant key keeps the order in which `getSortedSides` builds the
    // sides.
    const stands = getSortedSides(coords, () => 0).map(({ side, p1, p2 }) => {
      const { x, y } = getMidHandlePosition(p1, p2, 20);
      return [side, Math.round(Math.hypot(x, y))];
    });
    // Half the height or width plus the offset: 50 + 20 and 100 + 20. A handle pointing inwards
    // would give 30 and 80.
    expect(stands).toEqual([
      ['bottom', 70],
      ['right', 120],
      ['top', 70],
      ['left', 120],
    ]);
  }
  expect(getMidHandlePosition(corner(0, 100), corner(200, 100), 20)).toEqual({
    x: 100,
    y: 120,
    angle: 0,
  });
});

test('an object that touches the free space is in it', () => {
  const space = { x: 10, y: 10, width: 100, height: 100 };
  expect(isObjectOutsideViewport([0, 10], [50, 60], space)).toBe(false);
  expect(isObjectOutsideViewport([0, 9], [50, 60], space)).toBe(true);
  // The maximum of no numbers is minus infinity, which lies before the space's left edge.
  expect(isObjectOutsideViewport([], [], space)).toBe(true);
});
