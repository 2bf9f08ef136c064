import { TARGET_ATTRIBUTE_NAME } from '../../../library/input/outside_click_handler';

/** Attributes of a layer of the settings: a press in it doesn't deselect the object. */
export const KEEPS_SELECTION: Record<string, string> = {
  [TARGET_ATTRIBUTE_NAME]: 'AccessibilitySettings',
};
