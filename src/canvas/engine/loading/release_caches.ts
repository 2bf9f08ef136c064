import type { FabricObject } from 'fabric';
import { isGroup } from '../base/saved_keys';
import { clipPathOf } from '../clipping/clip_path';
import { dropUnderlays } from '../redraw/stroke_underlays';

/** Hands the drawing memory of an object that leaves back at once; a browser may hold it for long. */
export function releaseCaches(object: FabricObject): void {
  if (object._cacheCanvas) {
    object._cacheCanvas.width = 0;
    object._cacheCanvas.height = 0;
    object._removeCacheCanvas();
    dropUnderlays(object);
  }
  const clipPath = clipPathOf(object);
  if (clipPath) releaseCaches(clipPath);
  if (isGroup(object)) object._objects.forEach(releaseCaches);
}
