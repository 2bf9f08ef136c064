import { type BaseFabricObject, type FabricObject, Group } from 'fabric';
import { isGroup, type OrvaneGroupType } from './saved_keys';

/** The library types clip paths as less than the full objects that they are. */
export function clipPathOf(object: BaseFabricObject): FabricObject | undefined {
  return object.clipPath as FabricObject | undefined;
}

/** What a clip path consists of: the members of a clip group, or the one shape itself. */
export function clipShapesOf(object: BaseFabricObject): FabricObject[] {
  const clipPath = clipPathOf(object);
  if (!clipPath) return [];
  return isGroup(clipPath) ? clipPath.getObjects() : [clipPath];
}

/** The object's clip group, made now if it has none. A clip path that is a single shape becomes its member. */
export function ensureClipGroup(object: FabricObject, orvaneGroupType: OrvaneGroupType): Group {
  const clipPath = clipPathOf(object);
  if (isGroup(clipPath)) return clipPath;
  const clipGroup = new Group(clipShapesOf(object), { orvaneGroupType, objectCaching: false });
  object.set('clipPath', clipGroup);
  return clipGroup;
}
