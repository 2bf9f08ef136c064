/*
 * Builds the entries of the menus that a selected object offers. The tables hold one shared entry
 * per action, and `getMainMenuOptions` picks from the main one by the object's type, its lock and
 * the feature flags, then hands out copies that carry their own `isDisabled`. The order and lock
 * submenus are fixed lists, and the action names of all three tables form the one type that the
 * handlers switch on.
 */
import { LockUtils } from '../../../canvas/engine/locking/lock_utils';
import { isShape } from '../../../canvas/engine/objects/shape_utils';
import { Images } from '../../../library/pictures/images';
import { getCanEditVideoCaptions } from '../../../media/captions/captions_mode';
import type { FeatureFlags } from '../../../services/containers/feature_flags_container';
import type { ScreenRecordingState } from '../../../services/containers/screen_recording_state_container';
import { type MenuOption, menuOption } from '../../palette/menus/vertical_list_menu';

const { Icons } = Images;

/** What decides about an object's menu. */
type MenuObject = Parameters<typeof LockUtils.objectIsActionable>[0];

const SUBMENU = { hasSubMenu: true };
const LOCK_BUTTON = ':image-lock-button';

/**
 * Lock, its variant with a submenu and Unlock share a test ID, as at most one of them is in a
 * menu. Their actions differ, and these decide whether the lock is set at once or a submenu opens.
 */
const allMainMenuOptions = {
  style: menuOption('style_object', ':image-style-button', 'Style', Icons.style_black, SUBMENU),
  order: menuOption(
    'order_object',
    ':image-order-button',
    'Order',
    Icons.move_to_front_black,
    SUBMENU,
  ),
  lockObject: menuOption('lock_object', LOCK_BUTTON, 'Lock', Icons.lock_black),
  lockObjectWithLockSize: menuOption(
    'lock_object_menu',
    LOCK_BUTTON,
    'Lock',
    Icons.lock_black,
    SUBMENU,
  ),
  unlockObject: menuOption('unlock_object', LOCK_BUTTON, 'Unlock', Icons.unlock_black),
  linkObject: menuOption('link_object', ':image-link-object', 'Link', Icons.link_black, {
    accessibilityLabel: 'Add a Link',
  }),
  voiceCaption: menuOption(
    'voice_caption',
    ':edit-object-voice-caption',
    'Voice',
    Icons.audio_black,
    {
      accessibilityLabel: 'Add Voice',
    },
  ),
  duplicate: menuOption('duplicate', ':image-duplicate-button', 'Duplicate', Icons.duplicate_black),
  accessibilitySettings: menuOption(
    'show_accessibility_settings',
    ':show-accessibility-settings',
    'Accessibility',
    Icons.accessibility_settings_black_small,
    { accessibilityLabel: 'Accessibility Settings' },
  ),
  delete: menuOption('delete', ':image-delete-button', 'Delete', Icons.delete_black),
};

export const ORDER_MENU_OPTIONS = [
  menuOption(
    'bring_to_front',
    ':image-bring-to-front',
    'Bring to Front',
    Icons.move_to_front_black,
  ),
  menuOption('send_to_back', ':image-send-to-back', 'Send to Back', Icons.send_to_back_black),
] as const;

export const LOCK_MENU_OPTIONS = [
  menuOption('lock_all', ':lock-all', 'Lock All', Icons.lock_black),
  menuOption('lock_size', ':lock-size', 'Lock Size', Icons.lock_size_black),
] as const;

/**
 * Derived from the tables, so an entry that is added there widens the type by its action.
 */
export type ObjectMenuAction = (
  | (typeof allMainMenuOptions)[keyof typeof allMainMenuOptions]
  | (typeof ORDER_MENU_OPTIONS)[number]
  | (typeof LOCK_MENU_OPTIONS)[number]
)['action'];

/** A locked object can only be unlocked, and the microphone is taken while the screen is recorded. */
export function getMainMenuOptions(
  object: MenuObject,
  featureFlags: FeatureFlags = {},
  recordingState?: ScreenRecordingState,
): MenuOption<ObjectMenuAction>[] {
  const all = allMainMenuOptions;
  const isActionable = LockUtils.objectIsActionable(object);
  const lock = featureFlags.enableLockSize ? all.lockObjectWithLockSize : all.lockObject;
  // The custom alt text flag is enough for an object of any type. Without it only a video
  // qualifies, and only in a captions mode that allows editing: 'view' does not.
  const hasAccessibilitySettings =
    featureFlags.canvasCustomAltText ||
    (object.type === 'orvaneVideo' && getCanEditVideoCaptions(featureFlags.videoCaptionsMode));
  // Entries are compared by identity, so this has to be given the shared objects of the table and
  // not the copies made below. For an image locked as 'move_only', everything but Unlock is
  // disabled.
  const isDisabled = (option: MenuOption) =>
    isActionable
      ? option === all.voiceCaption && recordingState?.isActive() === true
      : option !== all.unlockObject;

  // The array's order is the order on screen. A condition that fails leaves a falsy item, which
  // `flatMap` drops. The spread keeps `isDisabled` out of the shared entries, where it would carry
  // over to the next object's menu.
  return [
    (object.type === 'textbox' || isShape(object)) && all.style,
    all.order,
    LockUtils.isObjectLockable(object) && (isActionable ? lock : all.unlockObject),
    all.linkObject,
    all.voiceCaption,
    all.duplicate,
    hasAccessibilitySettings && all.accessibilitySettings,
    all.delete,
  ].flatMap((option) => (option ? { ...option, isDisabled: isDisabled(option) } : []));
}
