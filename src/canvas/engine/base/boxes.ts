import { Point, type TBBox, util } from 'fabric';

/** Whether two boxes overlap, touch or come as near as the distance. */
export function areBoxesNear(a: TBBox, b: TBBox, distance: number): boolean {
  return (
    a.left <= b.left + b.width + distance &&
    a.top <= b.top + b.height + distance &&
    b.left <= a.left + a.width + distance &&
    b.top <= a.top + a.height + distance
  );
}

/** Whether two boxes differ by no more than the tolerance in place and size. */
export function areBoxesAlike(a: TBBox, b: TBBox, tolerance: number): boolean {
  return (['left', 'top', 'width', 'height'] as const).every(
    (side) => Math.abs(a[side] - b[side]) <= tolerance,
  );
}

/** The box around all of them. */
export function joinBoxes(boxes: TBBox[]): TBBox {
  return util.makeBoundingBoxFromPoints(
    boxes.flatMap(({ left, top, width, height }) => [
      new Point(left, top),
      new Point(left + width, top + height),
    ]),
  );
}
