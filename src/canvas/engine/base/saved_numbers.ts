import { config, util } from 'fabric';

/** Saved numbers are rounded: those that differ by less were the same. */
export const ROUNDING_ERROR = 0.01;

/** In each unit. */
const SAVED_STEPS = 10 ** config.NUM_FRACTION_DIGITS;

/** With no more digits than saved numbers have, and no negative zero. */
export function savedNumber(value: number): number {
  return util.toFixed(value, config.NUM_FRACTION_DIGITS) + 0;
}

export function savedCoordinates({ x, y }: { x: number; y: number }): [number, number] {
  return [savedNumber(x), savedNumber(y)];
}

/**
 * A letter or number of a path. A page has hundreds of thousands of them, and digits that nobody can see
 * would make up half of its text. Quicker than `savedNumber`, which rounds exactly as Fabric does.
 */
export function savedPathPart<Part>(part: Part): Part | number {
  return typeof part === 'number' ? Math.round(part * SAVED_STEPS) / SAVED_STEPS : part;
}
