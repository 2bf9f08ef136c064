import type { FabricObject } from 'fabric';
import type { ObjectRecord } from '../base/page_record';

/**
 * Gives an object the registered keys of its record. A key that the record lacks leaves the object
 * without a value, even if the class has a default; `erasable` alone keeps that default. Returns 1,
 * or 0 when there is no object.
 */
export function deserializeOrvaneProperties(
  jsonObject: ObjectRecord,
  fabricObject: FabricObject | undefined,
): 0 | 1 {
  if (!fabricObject) {
    console.error('Failed to Deserialize: No FabricObject Found.');
    return 0;
  }
  for (const name of fabricObject._orvaneProperties) {
    const value = jsonObject[name];
    if (name === 'erasable' && value === undefined) continue;
    if (fabricObject.get(name) !== value) fabricObject.set(name, value);
  }
  return 1;
}
