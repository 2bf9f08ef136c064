/*
 * Runs the offset calculation with a picker centred on the page, and compares where the popover's
 * left edge lands.
 */
import { expect, it } from 'vitest';
import { popoverOffset } from './popover_offset';

const POPOVER_WIDTH = 400;

it.each([
  { why: 'centred on a phone', pageWidth: 500, penIndex: 0, penCount: 5, left: 50 },
  { why: 'first pen, at the edge', pageWidth: 800, penIndex: 0, penCount: 5, left: 10 },
  { why: 'first pen, over it', pageWidth: 950, penIndex: 0, penCount: 5, left: 35 },
  { why: 'last pen, at the edge', pageWidth: 950, penIndex: 4, penCount: 5, left: 540 },
  { why: 'second pen, over it', pageWidth: 1200, penIndex: 1, penCount: 5, left: 280 },
  { why: 'an inner pen, kept on the page', pageWidth: 600, penIndex: 5, penCount: 7, left: 190 },
])('places the popover: $why', ({ pageWidth, penIndex, penCount, left }) => {
  const width = Math.min(600, pageWidth);
  const picker = { pageX: (pageWidth - width) / 2, width };
  const offset = popoverOffset({
    pageWidth,
    picker,
    popoverWidth: POPOVER_WIDTH,
    penIndex,
    penCount,
  });
  // The offset counts from the picker's middle, here also the page's. At width 950 the first of
  // five pens gives 120 * -2 = -240, so 475 - 240 - 200 = 35.
  expect(pageWidth / 2 + offset - POPOVER_WIDTH / 2).toBeCloseTo(left);
});
