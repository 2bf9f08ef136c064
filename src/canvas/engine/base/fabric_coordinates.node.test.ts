/*
 * Checks the corner points of turned rectangles against values worked out by hand. The points are
 * built from a centre, a size and an angle in degrees, then renamed by how they are seen or used
 * for a hit test. Y grows downwards, so positive angles turn clockwise.
 */
import { expect, test } from 'vitest';
import {
  calculateRectangularCoordsAroundCenter,
  getAngleOfLine,
  getLength,
  getRotationalRelativeCoords,
  isPointInRectangularCoords,
  type Point,
} from './fabric_coordinates';

function expectPoint(actual: Point, x: number, y: number) {
  expect(actual.x).toBeCloseTo(x);
  expect(actual.y).toBeCloseTo(y);
}

test('a rectangle turned a quarter clockwise has its top left corner at the top right', () => {
  const coords = calculateRectangularCoordsAroundCenter({ x: 10, y: 20 }, 200, 100, 90);
  // Unturned, this corner is 100 left of the centre and 50 above it. The quarter turn makes that
  // 50 right and 100 above.
  expectPoint(coords.tl, 60, -80);
  expectPoint(coords.tr, 60, 120);
  expectPoint(coords.br, -40, 120);
  expectPoint(coords.bl, -40, -80);
  expectPoint(coords.ml, 10, -80);
  expectPoint(coords.mr, 10, 120);
});

// Quarter turns are taken off until the angle is within 45 degrees of level. An odd number of them
// swaps the sides: 46 is seen at -44, with width 100.
test.each([
  { angle: 30, seenAt: 30, width: 200 },
  { angle: 46, seenAt: -44, width: 100 },
  { angle: 100, seenAt: 10, width: 100 },
  { angle: -60, seenAt: 30, width: 100 },
  { angle: -170, seenAt: 10, width: 200 },
  { angle: 725, seenAt: 5, width: 200 },
])('corners at $angle degrees are renamed as they are seen', ({ angle, seenAt, width }) => {
  const center = { x: 5, y: 7 };
  const coords = calculateRectangularCoordsAroundCenter(center, 200, 100, angle);
  const seen = getRotationalRelativeCoords(coords, angle);
  expect(getAngleOfLine(seen.tl, seen.tr)).toBeCloseTo(seenAt);
  expect(getAngleOfLine(seen.ml, seen.mr)).toBeCloseTo(seenAt);
  expect(getAngleOfLine(seen.mt, seen.mb)).toBeCloseTo(seenAt + 90);
  expect(getLength(seen.tl, seen.tr)).toBeCloseTo(width);
  expect(getLength(seen.bl, seen.br)).toBeCloseTo(width);
});

test('a point is inside a turned rectangle, not inside the box around it', () => {
  const coords = calculateRectangularCoordsAroundCenter({ x: 0, y: 0 }, 200, 20, 45);
  expect(isPointInRectangularCoords({ x: 60, y: 60 }, coords, -45)).toBe(true);
  expect(isPointInRectangularCoords({ x: 60, y: -60 }, coords, -45)).toBe(false);
  // This point is about 14 from the long axis, and the rectangle reaches only 10 to each side.
  expect(isPointInRectangularCoords({ x: 60, y: 40 }, coords, -45)).toBe(false);
});
