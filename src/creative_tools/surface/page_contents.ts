/** What a page holds, told from its record: an object whose picture did not load counts too. */
import type { FabricData, ObjectRecord } from '../../canvas/engine/base/page_record';
import { LockUtils } from '../../canvas/engine/locking/lock_utils';

/** Labels, pictures, videos and shapes are what the hand can take. Older records leave out what they have in common. */
export function hasSelectableObjects({ objects }: FabricData): boolean {
  return objects.some(
    ({ selectable = true, ...object }) => selectable && LockUtils.isObjectLockable(object),
  );
}

export function hasEditableLabel({ objects }: FabricData): boolean {
  return objects.some(
    (object) => object.type === 'textbox' && LockUtils.objectIsActionable(object),
  );
}

/** Whether some object has all these values. */
export function hasObject({ objects }: FabricData, query: Partial<ObjectRecord>): boolean {
  const fields = Object.entries(query);
  return objects.some((object) => fields.every(([key, value]) => object[key] === value));
}

/** The topmost one. */
export function findVideoRecording({ objects }: FabricData): ObjectRecord | undefined {
  return objects
    .filter(({ type, origin }) => type === 'orvaneVideo' && origin === 'VIDEO_RECORDING')
    .at(-1);
}
