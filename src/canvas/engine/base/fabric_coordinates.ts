// Plain geometry in screen space: y grows downwards, angles are degrees, positive is clockwise.
// The viewer page uses it too, so it must not import Fabric.

export interface Point {
  x: number;
  y: number;
}

/** The corners are named as on the unrotated rectangle. */
export interface RectangularCoords {
  tl: Point;
  tr: Point;
  br: Point;
  bl: Point;
}

export function averagePosition(points: Point[]): Point {
  const sum = addComponentVectors(points);
  return { x: sum.x / points.length, y: sum.y / points.length };
}

export function getLength(point1: Point, point2: Point): number {
  return Math.hypot(point2.x - point1.x, point2.y - point1.y);
}

export function getXYComponents(length: number, angle: number): Point {
  const radians = toRadians(angle);
  return { x: length * Math.cos(radians), y: length * Math.sin(radians) };
}

export function addComponentVectors(vectors: Point[]): Point {
  return vectors.reduce((sum, { x, y }) => ({ x: sum.x + x, y: sum.y + y }), { x: 0, y: 0 });
}

/** @public */
export function negateComponentVector({ x, y }: Point): Point {
  return { x: -x, y: -y };
}

export function rotatePointAroundCenter(point: Point, center: Point, angle: number): Point {
  const cos = Math.cos(toRadians(angle));
  const sin = Math.sin(toRadians(angle));
  const x = point.x - center.x;
  const y = point.y - center.y;
  return { x: center.x + x * cos - y * sin, y: center.y + x * sin + y * cos };
}

/** The direction from the first point to the second, from -180 to 180. */
export function getAngleOfLine(point1: Point, point2: Point): number {
  return (Math.atan2(point2.y - point1.y, point2.x - point1.x) * 180) / Math.PI;
}

/** The corners and the middles of the left and right sides, as stored for a page's tappable areas. */
export function calculateRectangularCoordsAroundCenter(
  center: Point,
  width: number,
  height: number,
  angle: number,
): RectangularCoords & { ml: Point; mr: Point } {
  const place = (x: number, y: number) =>
    rotatePointAroundCenter({ x: center.x + x * width, y: center.y + y * height }, center, angle);
  return {
    tl: place(-0.5, -0.5),
    tr: place(0.5, -0.5),
    br: place(0.5, 0.5),
    bl: place(-0.5, 0.5),
    ml: place(-0.5, 0),
    mr: place(0.5, 0),
  };
}

/** What is left of an angle, from -45 to 45, once whole quarter turns are taken away. */
export function getReducedAngle(angle: number): number {
  const remainder = angle % 90;
  if (remainder < -45) return remainder + 90;
  if (remainder > 45) return remainder - 90;
  return remainder;
}

/**
 * Renames the corners of a rectangle turned by `angle` after where they are seen on the screen,
 * as if it were only turned by the reduced angle, and adds the middles of its sides.
 */
export function getRotationalRelativeCoords(
  coords: RectangularCoords,
  angle: number,
): RectangularCoords & { mt: Point; mr: Point; mb: Point; ml: Point } {
  const quarterTurns = Math.round((angle - getReducedAngle(angle)) / 90) % 4;
  const clockwise = [coords.tl, coords.tr, coords.br, coords.bl];
  const [tl, tr, br, bl] = [
    ...clockwise.slice(-quarterTurns),
    ...clockwise.slice(0, -quarterTurns),
  ] as [Point, Point, Point, Point];
  return {
    tl,
    tr,
    br,
    bl,
    mt: averagePosition([tl, tr]),
    mr: averagePosition([tr, br]),
    mb: averagePosition([br, bl]),
    ml: averagePosition([bl, tl]),
  };
}

/** `angle` turns the rectangle upright: the negative of its own. A point on an edge is inside. */
export function isPointInRectangularCoords(
  point: Point,
  { tl, tr, br, bl }: RectangularCoords,
  angle: number,
): boolean {
  const center = averagePosition([tl, tr, br, bl]);
  const upright = (corner: Point) => rotatePointAroundCenter(corner, center, angle);
  const { x, y } = upright(point);
  const corners = [tl, tr, br, bl].map(upright);
  const xs = corners.map((corner) => corner.x);
  const ys = corners.map((corner) => corner.y);
  return (
    x >= Math.min(...xs) && x <= Math.max(...xs) && y >= Math.min(...ys) && y <= Math.max(...ys)
  );
}

function toRadians(angle: number): number {
  return (angle * Math.PI) / 180;
}
