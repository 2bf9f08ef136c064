/*
 * Checks which angles getSnappedAngle moves and which it leaves; omitted arguments fall back to
 * steps of 90 and a threshold of 2.
 */
import { expect, test } from 'vitest';
import { getSnappedAngle } from './rotation_utils';

// The threshold itself is excluded: 88 lies exactly 2 below 90 and stays.
test.each([
  { angle: 88.5, snapped: 90 },
  { angle: 88, snapped: 88 },
  { angle: -1, snapped: 0 },
  { angle: 1.9, snapped: 0 },
  { angle: 357, snapAngle: 90, threshold: 5, snapped: 360 },
  { angle: 44, snapAngle: 30, threshold: 15, snapped: 30 },
  { angle: 45, snapAngle: 30, threshold: 15, snapped: 45 },
  { angle: 46, snapAngle: 30, threshold: 15, snapped: 60 },
])('$angle snaps to $snapped', ({ angle, snapAngle, threshold, snapped }) => {
  expect(getSnappedAngle(angle, snapAngle, threshold)).toBeCloseTo(snapped);
});
