/*
 * Swaps Fabric's export methods for ones that ask `recordOf`, so that a canvas, its groups and
 * their clip paths hand out finished records. The hooks on `fire` and `drawObject` tell the
 * records what comparing fields would miss: points edited in place, and layers drawn again.
 */
import { FabricObject, Group, StaticCanvas } from 'fabric';
import { setOnPrototype, wrapMethod } from '../base/fabric_internals';
import { savedForm } from '../base/saved_values';
import { clipPathOf } from '../clipping/clip_path';
import { countDrawing, invalidateRecord, recordOf } from './object_records';

/** Has every export use the kept records of objects, group members and clip paths, and not write them anew. */
export function exportByRecords(): void {
  setOnPrototype(StaticCanvas.prototype, '_toObject', recordOf);
  setOnPrototype(Group.prototype, '__serializeObjects', function (this: Group) {
    return this._objects.filter((member) => !member.excludeFromExport).map(recordOf);
  });
  wrapMethod(FabricObject.prototype, 'toObject', (exportAll) => {
    return function (this: FabricObject, keys) {
      const clipPath = clipPathOf(this);
      if (!clipPath || clipPath.excludeFromExport) return exportAll.call(this, keys);
      const clipRecord = recordOf(clipPath);
      // Fabric leaves out a clip path with this flag, and the record taken above fills the gap.
      // The flag must come off even if the export throws, or later exports would lose the clip.
      clipPath.excludeFromExport = true;
      try {
        return { ...exportAll.call(this, keys), clipPath: clipRecord };
      } finally {
        clipPath.excludeFromExport = false;
      }
    };
  });
  wrapMethod(StaticCanvas.prototype, 'toObject', (exportAll) => {
    return function (this: StaticCanvas, keys) {
      const { objects, ...page } = exportAll.call(this, keys);
      return { ...(savedForm(page) as object), objects };
    };
  });

  wrapMethod(StaticCanvas.prototype, 'fire', (fire) => {
    return function (this: StaticCanvas, name, event) {
      // Before the listeners run, so that one that exports the page already gets the change.
      if (name === 'object:modified' && event && 'target' in event && event.target) {
        invalidateRecord(event.target as FabricObject);
      }
      fire.call(this, name, event);
    };
  });
  wrapMethod(Group.prototype, 'drawObject', (draw) => {
    return function (this: Group, ...drawing) {
      countDrawing(this);
      draw.apply(this, drawing);
    };
  });
}
