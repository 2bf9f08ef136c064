import { type FabricObject, util, type XY } from 'fabric';

/** Corners and side middles of an object, as its control coordinates name them. */
export type SideCoords = Record<'tl' | 'tr' | 'br' | 'bl' | 'mt' | 'mr' | 'mb' | 'ml', XY>;

export interface ObjectSide {
  side: 'bottom' | 'right' | 'top' | 'left';
  p1: XY;
  p2: XY;
  mid: XY;
}

/** Where the handles are now, in pixels of the canvas element. Fabric keeps up only those of the selected object. */
export function getControlPoints(object: FabricObject): SideCoords {
  object.setCoords();
  return object.oCoords as Record<string, XY> as SideCoords;
}

/** The object's box on the canvas element, its selection padding included. The object must be on a canvas. */
export function getScaledDimensions(object: FabricObject) {
  const zoom = object.canvas?.getZoom() ?? 1;
  const width = object.getScaledWidth() * zoom + 2 * object.padding;
  const height = object.getScaledHeight() * zoom + 2 * object.padding;
  const center = util.transformPoint(object.getCenterPoint(), object.getViewportTransform());
  return {
    x: center.x - width / 2,
    y: center.y - height / 2,
    width,
    height,
    angle: object.angle,
  };
}

export function getSortedSides(
  coords: SideCoords,
  sortKey: (side: ObjectSide) => number,
): ObjectSide[] {
  const { tl, tr, br, bl, mt, mr, mb, ml } = coords;
  const sides: ObjectSide[] = [
    { side: 'bottom', p1: bl, p2: br, mid: mb },
    { side: 'right', p1: br, p2: tr, mid: mr },
    { side: 'top', p1: tr, p2: tl, mid: mt },
    { side: 'left', p1: tl, p2: bl, mid: ml },
  ];
  return sides.sort((a, b) => sortKey(a) - sortKey(b));
}

/** A point beside the middle of a side, and the angle in radians that something put there turns by. */
export function getMidHandlePosition(
  point1: XY,
  point2: XY,
  orthogonalOffset: number,
  parallelOffset = 0,
) {
  // A vertical side has an infinite slope and a horizontal one a signed zero; both lead to the right angle.
  const slope = (point2.y - point1.y) / (point2.x - point1.x);
  const along = Math.atan(slope);
  const away = Math.atan(-1 / slope) + (point1.y <= point2.y ? Math.PI : 0);
  return {
    x:
      (point1.x + point2.x) / 2 +
      orthogonalOffset * Math.cos(away) +
      parallelOffset * Math.cos(along),
    y:
      (point1.y + point2.y) / 2 +
      orthogonalOffset * Math.sin(away) +
      parallelOffset * Math.sin(along),
    angle: away - Math.PI / 2,
  };
}

/** Touching an edge of the free space counts as inside it. */
export function isObjectOutsideViewport(
  xCoords: number[],
  yCoords: number[],
  freeSpace: XY & { width: number; height: number },
): boolean {
  return (
    Math.max(...xCoords) < freeSpace.x ||
    Math.max(...yCoords) < freeSpace.y ||
    Math.min(...xCoords) > freeSpace.x + freeSpace.width ||
    Math.min(...yCoords) > freeSpace.y + freeSpace.height
  );
}
