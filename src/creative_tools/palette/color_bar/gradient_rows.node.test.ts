/*
 * Checks that `findRow` and `colorNameAt` agree on a colour's name.
 */
import { expect, it } from 'vitest';
import { colorAt, colorNameAt, findRow } from './gradient_rows';

const HEIGHT = 500;

it.each([
  ['#333333', 'charcoal'],
  ['#fff', 'white'],
  ['rgb(0, 255, 0)', 'lime green'],
  [colorAt(110, HEIGHT), 'red'],
])('finds %s among the %s rows', (color, name) => {
  // Without a row, NaN leads to no stop and `colorNameAt` throws, so the case fails.
  expect(colorNameAt(findRow(color, HEIGHT) ?? Number.NaN, HEIGHT)).toBe(name);
});

it('finds no row on a bar without height, or for a colour that it cannot read', () => {
  expect(findRow('#333333', 0)).toBeUndefined();
  expect(findRow('rebeccapurple', HEIGHT)).toBeUndefined();
});
