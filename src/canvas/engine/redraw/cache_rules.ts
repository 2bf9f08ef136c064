import { BaseFabricObject, config, type FabricObject, type Path } from 'fabric';
import { wrapMethod } from '../base/fabric_internals';
import type { PerformanceSettings } from '../base/performance_settings';
import { isGroupOfType, ORVANE_GROUP_TYPE } from '../base/saved_keys';
import { isSimpleShape } from '../objects/shape_utils';

/** Strokes with no more points than this, together, take no longer to draw than a picture of them. */
const QUICK_STROKES = 100;

export function registerMaxCacheCanvasSizes(settings: PerformanceSettings = {}): void {
  if (settings.minimizeCacheCanvasMemory) {
    const maxCacheSideLimit = settings.maxCacheCanvasSideLength || 1024;
    config.configure({ minCacheSideLimit: 32, maxCacheSideLimit });
  } else {
    // Strokes all over a tablet would go soft as the pen is lifted, if their picture had fewer pixels.
    const screenPixels = screen.width * screen.height * devicePixelRatio ** 2;
    config.configure({ perfLimitSizeTotal: Math.max(config.perfLimitSizeTotal, screenPixels) });
  }
}

/** Only what takes long to draw keeps a picture of itself: pictures soon fill the memory of a phone. */
export function customObjectShouldCache(): void {
  wrapMethod(
    BaseFabricObject.prototype,
    'shouldCache',
    (decide) =>
      function (this: BaseFabricObject) {
        if (!this.objectCaching || !isQuickToDraw(this as FabricObject)) return decide.call(this);
        this.ownCaching = this.needsItsOwnCache();
        return this.ownCaching;
      },
  );
}

function isQuickToDraw(object: FabricObject): boolean {
  return object.type === 'textbox' || isSimpleShape(object) || hasFewPoints(object);
}

function hasFewPoints(layer: FabricObject): boolean {
  if (!isGroupOfType(layer, ORVANE_GROUP_TYPE.DRAWING)) return false;
  let points = 0;
  return layer.getObjects().every((stroke) => {
    points += (stroke as Path).path?.length ?? 0;
    return !stroke.shadow && points <= QUICK_STROKES;
  });
}
