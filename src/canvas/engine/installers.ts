import { addBetterBounds } from './better_bounds';
import { addBetterClipping } from './better_clipping';
import { keepDefaultsOnClasses } from './class_defaults';
import { customGroupLayout } from './group_layout';
import { exportByRecords } from './object_records';
import type { PerformanceSettings } from './performance_settings';
import { keepCachesInPictures } from './picture_caches';
import { registerSavedKeys } from './register_saved_keys';

/** Changes how the canvas library's classes behave, once for the life of the web page. */
export type Installer = (performanceSettings?: PerformanceSettings) => void;

/**
 * What the engine changes, in this order: where two wrap the same operation, the later runs outside
 * the earlier. To add a behaviour, write its installer in a module of its own and name it here.
 */
export const installers: Installer[] = [
  keepDefaultsOnClasses,
  registerSavedKeys,
  exportByRecords,
  addBetterClipping,
  addBetterBounds,
  keepCachesInPictures,
  customGroupLayout,
];
