/*
 * Checks the height at which a popout ends up, its button's plus the shift.
 */
import { expect, it } from 'vitest';
import { shiftIntoView } from './popout_style';

// The view is 400 high and the picture starts 50 down, so -20 and 320 both lie 30 inside the
// view's edges.
it.each([
  ['beside its button where there is room', 100, 100],
  ['below a button at the upper edge of the view', -45, -20],
  ['above a button at the lower edge', 348, 320],
])('what pops out stands %s', (_where, buttonAt, expected) => {
  const picture = { left: 0, top: 50, width: 400, height: 300 };
  expect(buttonAt + shiftIntoView(buttonAt, picture)).toBe(expected);
});
