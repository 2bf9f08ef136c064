import { Path, type TBBox, type TSimplePathData } from 'fabric';

/** A leading coefficient below this is a rounding error. */
const NEARLY_ZERO = 1e-12;

/**
 * Measuring the strokes takes most of the time in which a page is built, because Fabric
 * allocates some twenty objects for each curve. This finds the same boxes without any. They have to
 * be the same: a saved stroke is placed by the centre of its box.
 */
export function customPathBounds(): void {
  Path.prototype._calcBoundsFromPath = function (this: Path) {
    return boundsOfPath(this.path);
  };
}

function boundsOfPath(path: TSimplePathData): TBBox {
  const [left, width] = extentOf(path, 0);
  const [top, height] = extentOf(path, 1);
  return { left, top, width, height };
}

function extentOf(path: TSimplePathData, axis: 0 | 1): [start: number, length: number] {
  const extent = new Extent();
  let subpathStart = 0;
  let position = 0;
  for (const command of path) {
    const from = position;
    position = command[0] === 'Z' ? subpathStart : (command[command.length - 2 + axis] as number);
    if (command[0] === 'M') {
      subpathStart = position;
    } else if (command[0] === 'L') {
      extent.add(subpathStart);
      extent.add(position);
    } else if (command[0] !== 'Z') {
      // Fabric measures a quadratic curve as a cubic one with its control point taken twice.
      const control1 = command[1 + axis] as number;
      const control2 = command[command.length - 4 + axis] as number;
      extent.addCurve(from, control1, control2, position);
    }
  }
  return extent.min <= extent.max ? [extent.min, extent.max - extent.min] : [0, 0];
}

/** The range that points cover along one axis. */
class Extent {
  min = Number.POSITIVE_INFINITY;
  max = Number.NEGATIVE_INFINITY;

  add(value: number): void {
    if (value < this.min) this.min = value;
    if (value > this.max) this.max = value;
  }

  /** A cubic Bézier curve reaches furthest at its ends, or where its derivative is zero. */
  addCurve(p0: number, p1: number, p2: number, p3: number): void {
    this.add(p0);
    this.add(p3);
    const a = -3 * p0 + 9 * p1 - 9 * p2 + 3 * p3;
    const b = 6 * p0 - 12 * p1 + 6 * p2;
    const c = 3 * p1 - 3 * p0;
    if (Math.abs(a) >= NEARLY_ZERO) {
      const root = Math.sqrt(b * b - 4 * c * a);
      this.addCurvePoint((-b + root) / (2 * a), p0, p1, p2, p3);
      this.addCurvePoint((-b - root) / (2 * a), p0, p1, p2, p3);
    } else if (Math.abs(b) >= NEARLY_ZERO) {
      this.addCurvePoint(-c / b, p0, p1, p2, p3);
    }
  }

  private addCurvePoint(t: number, p0: number, p1: number, p2: number, p3: number): void {
    if (!(t > 0 && t < 1)) return;
    const u = 1 - t;
    this.add(p3 * t ** 3 + p2 * (3 * t ** 2 * u) + p1 * (3 * t * u ** 2) + p0 * u ** 3);
  }
}
