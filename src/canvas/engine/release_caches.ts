import type { FabricObject } from 'fabric';
import { isGroup } from './saved_keys';

/** Hands the drawing memory of an object that leaves back at once; a browser may hold it for long. */
export function releaseCaches(object: FabricObject): void {
  if (object._cacheCanvas) {
    object._cacheCanvas.width = 0;
    object._cacheCanvas.height = 0;
    object._removeCacheCanvas();
  }
  if (object.clipPath) releaseCaches(object.clipPath as FabricObject);
  if (isGroup(object)) object._objects.forEach(releaseCaches);
}
