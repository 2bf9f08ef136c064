/*
 * Limits the memory and time that go into the pictures Fabric keeps of objects, by changing its
 * global config and the shared prototype, so that both hold for every canvas.
 */
import { BaseFabricObject, config, type FabricObject } from 'fabric';
import { wrapMethod } from './fabric_internals';
import type { PerformanceSettings } from './performance_settings';
import { isSimpleShape } from './shape_utils';

export function registerMaxCacheCanvasSizes(settings: PerformanceSettings = {}): void {
  if (!settings.minimizeCacheCanvasMemory) return;
  const maxCacheSideLimit = settings.maxCacheCanvasSideLength || 1024;
  config.configure({ minCacheSideLimit: 32, maxCacheSideLimit });
}

/** Most objects keep a picture of themselves. Where it would cost more than it saves, they don't. */
export function customObjectShouldCache({
  maxNumberOfCachedLabels,
}: PerformanceSettings = {}): void {
  // With a maximum of 20, the 21st label on a canvas stops all of them from being cached. A
  // maximum of 0 counts as none set.
  const savesNothing = (object: FabricObject) =>
    object.type === 'textbox' && maxNumberOfCachedLabels
      ? (object.canvas?.orvaneNumberOfLabels ?? 0) > maxNumberOfCachedLabels
      : isSimpleShape(object);

  wrapMethod(
    BaseFabricObject.prototype,
    'shouldCache',
    (decide) =>
      function (this: BaseFabricObject) {
        if (!this.objectCaching || !savesNothing(this as FabricObject)) return decide.call(this);
        // An object with a clip path, for one, can't be drawn without a picture. Fabric reads
        // ownCaching elsewhere too, so it has to match the answer.
        this.ownCaching = this.needsItsOwnCache();
        return this.ownCaching;
      },
  );
}
