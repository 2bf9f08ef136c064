import { keepDefaultsOnClasses } from './base/class_defaults';
import type { PerformanceSettings } from './base/performance_settings';
import { customPencilBrushRender } from './brushes/brush_events';
import { customMouseEventHandlers } from './brushes/drawing_touches';
import { customFindTarget } from './brushes/stroke_targets';
import { addBetterBounds } from './clipping/better_bounds';
import { addBetterClipping } from './clipping/better_clipping';
import { customCanvasSetObjectScale } from './controls/resizing';
import { customObjectRotate } from './controls/rotation_utils';
import {
  customObjectContainsPoint,
  customObjectRenderControls,
  customObjectSetCoordinates,
} from './controls/selection_controls';
import { customGesturesRenderer } from './controls/two_finger_gestures';
import { supportRightToLeftText } from './labels/right_to_left_text';
import { customITextCursorFixes } from './labels/textbox_cursor';
import {
  customInitHiddenTextareaBlurHandler,
  customTextboxEditing,
} from './labels/textbox_editing';
import { customTextboxInitDimensions } from './labels/textbox_layout';
import {
  addBackgroundBorderRadiusSupport,
  customTextboxInitialize,
  customTextboxRender,
} from './labels/textbox_look';
import { cloneByRevival } from './loading/revive_record';
import { customObjectLocking } from './locking/object_locking';
import { keepCachesInPictures } from './page/picture_caches';
import { exportByRecords } from './records/export_by_records';
import { registerSavedKeys } from './records/register_saved_keys';
import { keepBackdrops } from './redraw/backdrop';
import { customObjectShouldCache, registerMaxCacheCanvasSizes } from './redraw/cache_rules';
import { customDrawingLayerCache } from './redraw/drawing_layer';
import { drawEntrances } from './redraw/entrance';
import { customGroupLayout } from './redraw/group_layout';
import { keepStrokesLight } from './redraw/light_strokes';
import { customPathBounds } from './redraw/path_bounds';
import { keepStillObjects } from './redraw/still_objects';

/** Changes how Fabric's classes behave, once for the life of the web page. */
export type Installer = (performanceSettings?: PerformanceSettings) => void;

/**
 * What the engine changes, in this order: where two wrap the same operation, the later runs outside
 * the earlier. To add a behaviour, write its installer in a module of its own and name it here.
 */
export const installers: Installer[] = [
  keepDefaultsOnClasses,
  keepStrokesLight,
  customPathBounds,
  registerMaxCacheCanvasSizes,
  registerSavedKeys,
  exportByRecords,
  cloneByRevival,
  keepCachesInPictures,
  keepStillObjects,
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
  drawEntrances,
];
