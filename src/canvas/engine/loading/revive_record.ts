import { FabricObject } from 'fabric';
import { setOnPrototype } from '../base/fabric_internals';
import type { ObjectRecord } from '../base/page_record';
import { isPlainObject } from '../base/saved_values';
import { exportPrecisely } from '../records/precise_export';
import { pictureLoader } from './picture_loader';
import { reviveObjects } from './revive_object';

/**
 * Makes an object from its record just as a page load does: Fabric's own revival doesn't know
 * older records. Rejects if any part of it can't be revived.
 */
export async function reviveRecord(record: ObjectRecord): Promise<FabricObject> {
  if (!isPlainObject(record)) throw new Error('This is not the record of an object');
  const { signal } = new AbortController();
  const [object] = await reviveObjects([record], {
    signal,
    loadPicture: pictureLoader(signal, []),
    onFailedObject({ type }) {
      throw new Error(`An object of type ${type} could not be revived`);
    },
  });
  return object as FabricObject;
}

export function cloneByRevival(): void {
  setOnPrototype(FabricObject.prototype, 'clone', function (this: FabricObject) {
    return reviveRecord(exportPrecisely(this));
  });
}
