import { FabricObject } from 'fabric';
import { LOCK_STATUS, type LockStatus, PICTURE_TYPES } from '../base/saved_keys';
import { isShape } from '../objects/shape_utils';
import { isBackgroundImage } from '../page/background_image';

const { NOT_APPLICABLE, LOCKED, UNLOCKED, ALLOW_MOVE_ONLY } = LOCK_STATUS;

/** Canvas objects, and plain records with the same keys. */
interface Lockable {
  type?: string;
  orvaneGroupType?: unknown;
  orvaneLockStatus?: LockStatus | null;
}

export const LockUtils = {
  LOCK_STATUS,

  /** Whether an object may be locked in size alone. The tool sets it as it opens. */
  isLockSizeEnabled: false,

  isObjectLockable(object: Lockable | null | undefined): boolean {
    return object?.type === 'textbox' || isPicture(object) || isShape(object);
  },

  getLockStatusForObject(object: Lockable): LockStatus | null {
    return object.orvaneLockStatus;
  },

  objectIsActionable({ orvaneLockStatus }: Lockable): boolean {
    return orvaneLockStatus !== LOCKED && orvaneLockStatus !== ALLOW_MOVE_ONLY;
  },

  objectIsMovable({ orvaneLockStatus }: Lockable): boolean {
    return orvaneLockStatus !== LOCKED;
  },

  /** Stores the status and makes the canvas obey it, or refuses on the console. */
  setLockStatusForObject(object: Lockable, lockStatus: LockStatus): void {
    if (lockStatus !== NOT_APPLICABLE && !LockUtils.isObjectLockable(object)) {
      console.error(`Attempt to lock an object that should not have that option: ${object}`);
    } else if (lockStatus === ALLOW_MOVE_ONLY && !LockUtils.isLockSizeEnabled) {
      console.error(`Attempt to size-lock an object that should not have that option: ${object}`);
    } else {
      object.orvaneLockStatus = lockStatus;
      LockUtils.applyLockStatusToObject(object, lockStatus);
    }
  },

  /** Writes what the user may do with the object. It stays selectable: that is how it is unlocked. */
  applyLockStatusToObject(object: Lockable, lockStatus: LockStatus): void {
    const isLocked = lockStatus === LOCKED;
    const keepsSize = isLocked || lockStatus === ALLOW_MOVE_ONLY;
    if (!keepsSize && lockStatus !== UNLOCKED) return;
    const flags = {
      lockMovementX: isLocked,
      lockMovementY: isLocked,
      lockScalingX: keepsSize,
      lockScalingY: keepsSize,
      lockRotation: keepsSize,
      selectable: true,
      evented: true,
      ...(object.type === 'textbox' && { editable: !keepsSize }),
    };
    if (object instanceof FabricObject) {
      // Each object of a page is locked again when the page loads, mostly as it is already.
      const names = Object.keys(flags) as (keyof typeof flags)[];
      if (names.every((name) => object.get(name) === flags[name])) return;
      // A label in editing keeps some of them until the editing ends; `set` knows which.
      object.set(flags);
      object.canvas?.requestRenderAll();
    } else {
      Object.assign(object, flags);
    }
  },

  /** The status of an object that arrives on a page. A picture that covers the page arrives locked. */
  defaultLockStatusForObject(
    object: FabricObject,
    canvasVirtualDimensions: { width: number; height: number },
  ): LockStatus {
    if (!LockUtils.isObjectLockable(object)) return NOT_APPLICABLE;
    const stored = object.orvaneLockStatus ?? undefined;
    if (stored === ALLOW_MOVE_ONLY && !LockUtils.isLockSizeEnabled) return UNLOCKED;
    if (stored !== undefined) return stored;
    const isBackground = isPicture(object) && isBackgroundImage(object, canvasVirtualDimensions);
    return isBackground ? LOCKED : UNLOCKED;
  },
};

function isPicture(object: Lockable | null | undefined): boolean {
  return PICTURE_TYPES.includes(object?.type ?? '');
}
