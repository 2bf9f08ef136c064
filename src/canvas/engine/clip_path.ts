import type { BaseFabricObject, FabricObject } from 'fabric';
import { isGroup } from './saved_keys';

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
