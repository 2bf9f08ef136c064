import type { FabricObject, Group } from 'fabric';
import type { ValueOf } from '../../../basics/value_of';

/** What a label holds that nobody has typed into yet: a zero-width space. */
export const LABEL_EMPTY_PLACEHOLDER = '\u200B';

/** As the width of a label it means "as wide as its lines". The layout puts the number in its place. */
export const CALCULATED_WIDTH = 'calculate';

/** Size of the rotate control and its distance from the object; buttons beside an object keep clear of it. */
export const ROTATE_BUTTON_SIZE = 30;
export const OBJECT_BUTTON_OFFSET = 27;

/** No picture is scaled down further, nor anything else that has no limit of its own. */
export const MIN_SCALE_LIMIT = 0.025;

/** The kinds of group, saved as `orvaneGroupType`. */
export const ORVANE_GROUP_TYPE = {
  OTHER: 'other',
  SHAPE: 'shape',
  DRAWING: 'drawing',
  ERASER: 'eraser',
  ERASER_CONTAINER: 'eraserContainer',
  VIEWPORT_CLIPPING: 'viewportClipping',
} as const;

export type OrvaneGroupType = ValueOf<typeof ORVANE_GROUP_TYPE>;

/** The lock of an object, saved as `orvaneLockStatus`. */
export const LOCK_STATUS = {
  NOT_APPLICABLE: undefined,
  LOCKED: 'locked',
  UNLOCKED: 'unlocked',
  ALLOW_MOVE_ONLY: 'move_only',
} as const;

export type LockStatus = ValueOf<typeof LOCK_STATUS>;

export function isGroup(object: FabricObject | null | undefined): object is Group {
  return object?.type === 'group';
}

export function isGroupOfType(
  object: FabricObject | null | undefined,
  groupType: OrvaneGroupType,
): object is Group {
  return isGroup(object) && object.orvaneGroupType === groupType;
}

/** The object types that show a picture from a file: a video shows its poster. */
export const PICTURE_TYPES = ['image', 'orvaneVideo'];
