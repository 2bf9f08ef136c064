import { type BaseFabricObject, type FabricObject, Group } from 'fabric';
import { isGroup, type OrvaneGroupType } from '../base/saved_keys';
import { ROUNDING_ERROR } from '../base/saved_numbers';

/** As wide or high as this, a clip doesn't limit an object in that direction. */
export const UNBOUNDED = 20000;

/** Larger than any page. */
const ENDLESS = 1e7;

/** Fabric types clip paths as less than the full objects that they are. */
export function clipPathOf(object: BaseFabricObject): FabricObject | undefined {
  return object.clipPath as FabricObject | undefined;
}

/** What a clip path consists of: the members of a clip group, or the one shape itself. */
export function clipShapesOf(object: BaseFabricObject): FabricObject[] {
  const clipPath = clipPathOf(object);
  if (!clipPath) return [];
  return isGroup(clipPath) ? clipPath.getObjects() : [clipPath];
}

/**
 * The shapes that cut an object at the edges of the page: boxes around the page's origin. They are
 * known by their place alone, since a page is saved and loaded between two clippings.
 */
export function pageEdgesOf(object: BaseFabricObject): FabricObject[] {
  if (!isGroup(clipPathOf(object))) return [];
  return clipShapesOf(object).filter((shape) => {
    if (shape.type !== 'rect' || !shape.absolutePositioned || shape.inverted) return false;
    const { x, y } = shape.getCenterPoint();
    return Math.abs(x) < ROUNDING_ERROR && Math.abs(y) < ROUNDING_ERROR;
  });
}

/** How far a clip of this width or height reaches: pages can grow larger than the largest clip. */
export function extentOfClip(side: number): number {
  return side < UNBOUNDED ? side : ENDLESS;
}

/** The object's clip group, made now if it has none. A clip path that is a single shape becomes its member. */
export function ensureClipGroup(object: FabricObject, orvaneGroupType: OrvaneGroupType): Group {
  const clipPath = clipPathOf(object);
  if (isGroup(clipPath)) return clipPath;
  const clipGroup = new Group(clipShapesOf(object), { orvaneGroupType, objectCaching: false });
  object.set('clipPath', clipGroup);
  return clipGroup;
}
