/** What the menu's entries and shortcuts do to the selected object. */
import { LOCK_STATUS, type LockStatus } from '../../../canvas/engine/base/saved_keys';
import { maintainSoftKeyboardFocusOn } from '../../../canvas/engine/labels/soft_keyboard';
import { LockUtils } from '../../../canvas/engine/locking/lock_utils';
import type { CanvasView } from '../../../canvas/view/canvas_view';
import type { ObjectContextMenuMode } from '../../../canvas/view/selection/interaction_store';
import type { PressEvent } from '../../../library/primitives/press_tracker';
import { showAccessibilitySettings } from '../accessibility/show_settings';
import type { MenuTarget } from '../object_tools_owner';
import type { ObjectMenuAction } from './context_menu_options';

/**
 * Entries that only open a submenu, with the mode that shows it. An action that is missing here
 * opens none.
 */
export const SUBMENU_MODES: Partial<Record<ObjectMenuAction, ObjectContextMenuMode>> = {
  style_object: 'style_open',
  order_object: 'order_open',
  lock_object_menu: 'lock_open',
};

/**
 * The plain Lock entry and Lock All set the same status. Lock Size still lets the object be moved.
 */
const LOCKS: Partial<Record<ObjectMenuAction, LockStatus>> = {
  lock_object: LOCK_STATUS.LOCKED,
  lock_all: LOCK_STATUS.LOCKED,
  lock_size: LOCK_STATUS.ALLOW_MOVE_ONLY,
  unlock_object: LOCK_STATUS.UNLOCKED,
};

export function onObjectAction(
  target: MenuTarget,
  action: ObjectMenuAction,
  event: PressEvent,
): void {
  // The action runs before the mode changes, so a deleted object has already left the canvas when
  // the menu collapses.
  const mode = performAction(target, action);
  const { view } = target;
  if (mode) view.changeObjectContextMenuMode(mode);
  // The focused entry goes with its object.
  if (action === 'delete' && event.pressedBy === 'key') view._canvas.upperCanvasEl.focus();
  // The link editor has a text box of its own, so for that entry the keyboard is not held on the
  // label.
  if (action !== 'link_object') keepKeyboardOnLabel(view, event);
}

/** Returns the mode that the menu goes to, if it is another. */
function performAction(
  target: MenuTarget,
  action: ObjectMenuAction,
): ObjectContextMenuMode | undefined {
  const { view, owner, object } = target;
  switch (action) {
    case 'style_object':
    case 'order_object':
    case 'lock_object_menu':
      return SUBMENU_MODES[action];
    case 'bring_to_front':
    case 'send_to_back':
      reorder(target, action);
      // No mode is returned, so the order submenu stays open and the object can be sent the other
      // way at once.
      return undefined;
    case 'lock_object':
    case 'lock_all':
    case 'lock_size':
    case 'unlock_object':
      setLockStatus(target, LOCKS[action]);
      return 'collapsed';
    case 'link_object':
      return 'link_insert';
    case 'voice_caption':
      // Only a first voice has to be admitted by the owner. An object that already has one goes
      // straight to the editor, while a refusal just collapses the menu.
      if (!object.audioSrc && !owner.admitVoice()) return 'collapsed';
      // Playback is left before the editor opens on the same voice.
      view.exitAudioPlayback();
      return 'audio_open';
    case 'duplicate':
      owner.onDuplicateObject(object);
      return undefined;
    case 'show_accessibility_settings':
      // Not awaited: the menu collapses while the settings are still being dealt with.
      void showAccessibilitySettings(target);
      return 'collapsed';
    case 'delete':
      view._canvas.remove(object);
      view._canvas.requestRenderAll();
      return 'collapsed';
  }
}

/**
 * Does nothing unless a label is active. It needs the native event of the press that would
 * otherwise move the focus.
 */
export function keepKeyboardOnLabel(view: CanvasView, event: PressEvent): void {
  const label = view.getActiveLabel();
  if (label) maintainSoftKeyboardFocusOn(label, event.nativeEvent);
}

export function reorder({ view, object }: MenuTarget, to: 'bring_to_front' | 'send_to_back'): void {
  const { _canvas: canvas } = view;
  if (to === 'bring_to_front') canvas.bringObjectToFront(object);
  else canvas.sendObjectToBack(object);
  // Fabric fires this event for changes made by hand, not for calls such as the ones above, so
  // listeners learn of the new order only from here.
  canvas.fire('object:modified', { target: object });
}

/**
 * The status is set on the object first, so that the listeners and then the view find it in place
 * when they are told.
 */
export function setLockStatus({ view, object }: MenuTarget, status: LockStatus): void {
  LockUtils.setLockStatusForObject(object, status);
  view._canvas.fire('object:modified', { target: object });
  view.onLockStatusChanged(status);
}
