import { config, util } from 'fabric';

/** A point's place with no more digits than saved numbers have. */
export function savedCoordinates({ x, y }: { x: number; y: number }): [number, number] {
  return [util.toFixed(x, config.NUM_FRACTION_DIGITS), util.toFixed(y, config.NUM_FRACTION_DIGITS)];
}
