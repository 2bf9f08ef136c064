import { config, util } from 'fabric';

/** Saved numbers are rounded: those that differ by less were the same. */
export const ROUNDING_ERROR = 0.01;

/** With no more digits than saved numbers have, and no negative zero. */
export function savedNumber(value: number): number {
  return util.toFixed(value, config.NUM_FRACTION_DIGITS) + 0;
}

export function savedCoordinates({ x, y }: { x: number; y: number }): [number, number] {
  return [savedNumber(x), savedNumber(y)];
}
