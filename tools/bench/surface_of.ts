import type { FabricObject, Group } from 'fabric';

/** How many bytes of canvas memory an object and its parts hold. */
export function surfaceOf(object: FabricObject): number {
  const { _cacheCanvas: own, clipPath } = object;
  const parts = [
    ...((object as Group)._objects ?? []),
    ...(clipPath ? [clipPath as FabricObject] : []),
  ];
  return parts.reduce((sum, part) => sum + surfaceOf(part), own ? own.width * own.height * 4 : 0);
}
