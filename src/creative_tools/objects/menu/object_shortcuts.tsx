/*
 * Ties key combinations to the actions of the selected object's menu, without the menu having to
 * be open. The handlers act on the target of the latest render, and the object's lock decides
 * which of them run. Lock changes and reordering go through the menu's own actions, the rest
 * straight to the view or the owner.
 */
import { LOCK_STATUS } from '../../../canvas/engine/base/saved_keys';
import { ROTATION_DIRECTION } from '../../../canvas/engine/controls/rotation_utils';
import { LockUtils } from '../../../canvas/engine/locking/lock_utils';
import { Hotkeys } from '../../../library/input/hotkeys';
import { useFeatureFlag } from '../../../services/containers/feature_flags_container';
import type { MenuTarget } from '../object_tools_owner';
import { reorder, setLockStatus } from './menu_actions';

const { LOCKED, UNLOCKED, ALLOW_MOVE_ONLY } = LOCK_STATUS;
const { CW, CCW } = ROTATION_DIRECTION;

/** The keys that stand for entries of the selected object's menu. */
export function ObjectShortcuts({ target }: { target: MenuTarget }) {
  const { view, owner, object } = target;
  const isLockSizeEnabled = useFeatureFlag('enable-lock-size');
  // Switches off reordering and duplicating. The lock keys stay on, or a locked object could not
  // be unlocked by key.
  const isLocked = !LockUtils.objectIsActionable(object);
  return (
    <>
      <Hotkeys
        keyName="cmd+shift+l,ctrl+shift+l"
        preventDefault
        allowRepeat
        onKeyDown={() => toggleLock(target)}
      />
      <Hotkeys
        keyName="cmd+shift+m,ctrl+shift+m"
        preventDefault
        allowRepeat
        disabled={!isLockSizeEnabled}
        onKeyDown={() => toggleSizeLock(target)}
      />
      <Hotkeys
        keyName="cmd+k,ctrl+k"
        preventDefault
        onKeyDown={() => {
          // Only a fully unlocked object gets the link editor; ALLOW_MOVE_ONLY is turned away as
          // well.
          if (object.orvaneLockStatus === UNLOCKED) view.changeObjectContextMenuMode('link_insert');
        }}
      />
      <Hotkeys
        keyName="cmd+up,ctrl+up,cmd+down,ctrl+down"
        allowRepeat
        disabled={isLocked}
        onKeyDown={(keys) =>
          reorder(target, keys.endsWith('up') ? 'bring_to_front' : 'send_to_back')
        }
      />
      <Hotkeys
        keyName="cmd+d,ctrl+d"
        preventDefault
        disabled={isLocked}
        onKeyDown={() => owner.onDuplicateObject(object)}
      />
      <Hotkeys
        keyName="alt+right,cmd+right,alt+left,cmd+left"
        preventDefault
        allowRepeat
        onKeyDown={(keys) => {
          // The key is not disabled for a locked object, because the refusal has to be announced.
          // Otherwise the end of the combination gives the direction: "alt+right" turns CW,
          // "cmd+left" CCW.
          if (isLocked) refuseRotation(target);
          else view.rotateObject(object, keys.endsWith('right') ? CW : CCW);
        }}
      />
    </>
  );
}

/**
 * Leaves the object as it is and only fires an event on the canvas that names the object and the
 * blocked action.
 */
function refuseRotation({ view, object }: MenuTarget): void {
  const blocked = { target: object, action: 'rotate', isSignificant: true };
  view._canvas.fire('orvaneLock:editBlocked', blocked);
}

function toggleLock(target: MenuTarget): void {
  if (!LockUtils.isObjectLockable(target.object)) return;
  // Whatever is not LOCKED becomes LOCKED. An object in ALLOW_MOVE_ONLY is therefore locked by the
  // first press and UNLOCKED by the second; it does not return to ALLOW_MOVE_ONLY.
  setLockStatus(target, target.object.orvaneLockStatus === LOCKED ? UNLOCKED : LOCKED);
}

/**
 * Switches between UNLOCKED and ALLOW_MOVE_ONLY. A LOCKED object matches neither branch and stays
 * locked.
 */
function toggleSizeLock(target: MenuTarget): void {
  const status = target.object.orvaneLockStatus;
  if (status === ALLOW_MOVE_ONLY) setLockStatus(target, UNLOCKED);
  else if (status === UNLOCKED) setLockStatus(target, ALLOW_MOVE_ONLY);
}
