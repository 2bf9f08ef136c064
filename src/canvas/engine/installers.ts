import { keepBackdrops } from './backdrop';
import { addBetterBounds } from './better_bounds';
import { addBetterClipping } from './better_clipping';
import { customPencilBrushRender } from './brush_events';
import { customObjectShouldCache, registerMaxCacheCanvasSizes } from './cache_rules';
import { keepDefaultsOnClasses } from './class_defaults';
import { customDrawingLayerCache } from './drawing_layer';
import { customMouseEventHandlers } from './drawing_touches';
import { exportByRecords } from './export_by_records';
import { customGroupLayout } from './group_layout';
import { keepStrokesLight } from './light_strokes';
import { customObjectLocking } from './object_locking';
import type { PerformanceSettings } from './performance_settings';
import { keepCachesInPictures } from './picture_caches';
import { registerSavedKeys } from './register_saved_keys';
import { customCanvasSetObjectScale } from './resizing';
import { supportRightToLeftText } from './right_to_left_text';
import { customObjectRotate } from './rotation_utils';
import {
  customObjectContainsPoint,
  customObjectRenderControls,
  customObjectSetCoordinates,
} from './selection_controls';
import { customFindTarget } from './stroke_targets';
import { customITextCursorFixes } from './textbox_cursor';
import { customInitHiddenTextareaBlurHandler, customTextboxEditing } from './textbox_editing';
import { customTextboxInitDimensions } from './textbox_layout';
import {
  addBackgroundBorderRadiusSupport,
  customTextboxInitialize,
  customTextboxRender,
} from './textbox_look';
import { customGesturesRenderer } from './two_finger_gestures';

/** Changes how the canvas library's classes behave, once for the life of the web page. */
export type Installer = (performanceSettings?: PerformanceSettings) => void;

/**
 * What the engine changes, in this order: where two wrap the same operation, the later runs outside
 * the earlier. To add a behaviour, write its installer in a module of its own and name it here.
 */
export const installers: Installer[] = [
  keepDefaultsOnClasses,
  keepStrokesLight,
  registerMaxCacheCanvasSizes,
  registerSavedKeys,
  exportByRecords,
  keepCachesInPictures,
  keepBackdrops,
  addBetterClipping,
  addBetterBounds,
  customGroupLayout,
  customTextboxInitDimensions,
  customTextboxInitialize,
  customTextboxRender,
  addBackgroundBorderRadiusSupport,
  customITextCursorFixes,
  supportRightToLeftText,
  customTextboxEditing,
  customInitHiddenTextareaBlurHandler,
  customDrawingLayerCache,
  customPencilBrushRender,
  customFindTarget,
  customObjectShouldCache,
  customObjectRenderControls,
  customObjectSetCoordinates,
  customObjectContainsPoint,
  customObjectRotate,
  customCanvasSetObjectScale,
  customMouseEventHandlers,
  customGesturesRenderer,
  customObjectLocking,
];
