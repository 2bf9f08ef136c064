/*
 * Pins down the three steps that place an area's round buttons: the choice of a side, the move
 * into view and the way around the paging buttons. The picture is as wide as the view, so there is
 * no margin and an x in the picture is also one in the view.
 */
import { expect, it } from 'vitest';
import { calculateRectangularCoordsAroundCenter } from '../../canvas/engine/base/fabric_coordinates';
import { getButtonPositions, keepOffPagingButtons, moveIntoView } from './button_positions';

const VIEW = 400;
const BUTTON = 22;

/** Buttons of an area of a picture that is as wide as the view, at half its size. */
const buttonsOf = (left: number, right: number, { angle = 0, count = 1, popOut = 145 } = {}) => {
  // `left` and `right` are scaled pixels, while the corners are in the picture's own, so all is
  // doubled here. Scaled, the area is 100 high around y = 200.
  const coords = calculateRectangularCoordsAroundCenter(
    { x: left + right, y: 400 },
    2 * (right - left),
    200,
    angle,
  );
  return getButtonPositions(count, coords, angle, 0.5, popOut, BUTTON, VIEW, VIEW).map(
    ({ position: { x, y }, openLeft }) => [Math.round(x), Math.round(y), openLeft],
  );
};

// A button's centre stands 2/3 of 22, about 14.7, outside the side: 200 gives 185. Its popout
// needs 145 - 11 = 134 to the left, which 185 has and 85 lacks. From 20 to 366 neither side has
// room, so it goes inside, to 20 + 14.7.
it.each([
  ['outside the left side', buttonsOf(200, 300), [[185, 200, true]]],
  ['the same, with no room for what pops out there', buttonsOf(100, 300), [[85, 200, false]]],
  ['outside the right side of an area at the left edge', buttonsOf(10, 300), [[315, 200, true]]],
  ['inside the left side of one that leaves no room', buttonsOf(20, 366), [[35, 200, false]]],
  ['inside the corner of one as wide as the picture', buttonsOf(10, 390), [[51, 209, false]]],
  ['beside the same once it is turned', buttonsOf(10, 390, { angle: 6 }), [[26, 182, false]]],
  [
    'two, the link below the voice',
    buttonsOf(200, 300, { count: 2 }),
    [
      [185, 215, true],
      [185, 185, true],
    ],
  ],
])('places buttons %s', (_where, buttons, expected) => {
  expect(buttons).toEqual(expected);
});

// Centres may lie between 11 - 20 = -9 and 300 + 20 - 11 = 309. The button at -30 needs 21 more,
// and both get it, which keeps them 30 apart.
it.each([
  ['down at the upper edge', [0, -30], [21, -9]],
  ['up at the lower edge', [325, 295], [309, 279]],
  ['nowhere if they fit', [300, 270], [300, 270]],
])('two buttons move %s', (_where, heights, expected) => {
  const buttons = heights.map((y) => ({ position: { x: 50, y }, openLeft: false }));
  const moved = moveIntoView(buttons, BUTTON, { top: 20, height: 300 });
  expect(moved.map(({ position }) => position.y)).toEqual(expected);
});

// A centre may be at most 200 - 40 - 11 = 149 from the middle, so 15 becomes 51. At 139 the button
// itself is clear, but its popout would end 195 to the left, beyond 160, and is turned. At y = 100
// it is 50 from the middle, out of the 45 that count.
it.each([
  ['a button away from under one', { x: 15, y: 140 }, true, [51, false]],
  ['what would open under one', { x: 139, y: 160 }, true, [139, false]],
  ['nothing that is clear of them', { x: 300, y: 160 }, true, [300, true]],
  ['nothing above or below them', { x: 15, y: 100 }, true, [15, true]],
])('the paging buttons move %s', (_what, position, openLeft, expected) => {
  const image = { width: VIEW, height: 300 };
  const moved = keepOffPagingButtons({ position, openLeft }, 145, BUTTON, VIEW, image);
  expect([moved.position.x, moved.openLeft]).toEqual(expected);
});
