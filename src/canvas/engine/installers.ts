import { addBetterBounds } from './better_bounds';
import { addBetterClipping } from './better_clipping';
import { customPencilBrushRender } from './brush_events';
import { keepDefaultsOnClasses } from './class_defaults';
import { customDrawingLayerCache } from './drawing_layer';
import { customGroupLayout } from './group_layout';
import { keepStrokesLight } from './light_strokes';
import { exportByRecords } from './object_records';
import type { PerformanceSettings } from './performance_settings';
import { keepCachesInPictures } from './picture_caches';
import { registerSavedKeys } from './register_saved_keys';
import { customFindTarget } from './stroke_targets';

/** Changes how the canvas library's classes behave, once for the life of the web page. */
export type Installer = (performanceSettings?: PerformanceSettings) => void;

/**
 * What the engine changes, in this order: where two wrap the same operation, the later runs outside
 * the earlier. To add a behaviour, write its installer in a module of its own and name it here.
 */
export const installers: Installer[] = [
  keepDefaultsOnClasses,
  keepStrokesLight,
  registerSavedKeys,
  exportByRecords,
  keepCachesInPictures,
  addBetterClipping,
  addBetterBounds,
  customGroupLayout,
  customDrawingLayerCache,
  customPencilBrushRender,
  customFindTarget,
];
