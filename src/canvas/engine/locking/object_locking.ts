import { Canvas, FabricObject, Point, Textbox, type Transform } from 'fabric';
import { wrapMethod } from '../base/fabric_internals';
import { extendSerialization } from '../base/object_export';
import { LOCK_STATUS } from '../base/saved_keys';
import { findHandle } from '../controls/selection_controls';
import { LockUtils } from './lock_utils';

declare module 'fabric' {
  interface CanvasEvents {
    /** Somebody tried to change a locked object. Only a drag can be too short to be significant. */
    'orvaneLock:editBlocked': { target: FabricObject; action: string; isSignificant: boolean };
  }
  interface Textbox {
    /** The label was selected before it was pressed, so the press is for its text. */
    orvaneWasSelected?: boolean;
  }
}

/** A drag that would move a locked object no further, in page units, may have been a press. */
const LONGEST_INSIGNIFICANT_DRAG = 30;

export function customObjectLocking(): void {
  // The status alone says that an object is locked: its record has the flags of one that is not.
  extendSerialization(FabricObject, (object) => {
    if (LockUtils.objectIsActionable(object)) return {};
    const flags = {};
    LockUtils.applyLockStatusToObject(flags, LOCK_STATUS.UNLOCKED);
    return { ...flags, lockUniScaling: object.lockUniScaling || undefined };
  });

  wrapMethod(
    Canvas.prototype,
    '_performTransformAction',
    (perform) =>
      function (this: Canvas, event, transform, pointer) {
        const { target, action: gesture = 'drag', offsetX, offsetY } = transform;
        if (!LockUtils.objectIsActionable(target)) {
          const distance = Math.max(
            Math.abs(pointer.x - offsetX - target.left),
            Math.abs(pointer.y - offsetY - target.top),
          );
          const isSignificant = gesture !== 'drag' || distance > LONGEST_INSIGNIFICANT_DRAG;
          const action = gesture === 'drag' ? wantedByDrag(transform) : gesture;
          this.fire('orvaneLock:editBlocked', { target, action, isSignificant });
        }
        perform.call(this, event, transform, pointer);
      },
  );

  wrapMethod(
    Textbox.prototype,
    '_mouseDownHandler',
    (press) =>
      function (this: Textbox, event) {
        this.orvaneWasSelected = event.alreadySelected && !(event.e as MouseEvent).button;
        press.call(this, event);
      },
  );
}

/** A locked object shows no handles, and yet somebody may pull where they were. */
function wantedByDrag({ target, ex, ey }: Transform): string {
  const pressed = new Point(ex, ey).transform(target.getViewportTransform());
  const handle = LockUtils.objectIsMovable(target) ? undefined : findHandle(target, pressed);
  if (!handle) return 'drag';
  return handle === 'mtr' ? 'rotate' : 'scale';
}
