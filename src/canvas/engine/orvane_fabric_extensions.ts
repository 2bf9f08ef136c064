import { extendSerialization, registerCustomProperties } from './base/object_export';
import type { PerformanceSettings } from './base/performance_settings';
import { ORVANE_GROUP_TYPE } from './base/saved_keys';
import { installers } from './installers';
import { drawBox } from './labels/textbox_look';

export {
  LABEL_EMPTY_PLACEHOLDER,
  OBJECT_BUTTON_OFFSET,
  ORVANE_GROUP_TYPE,
  ROTATE_BUTTON_SIZE,
} from './base/saved_keys';

/** This system's layer over Fabric. No canvas object may be made before `initialize`. */
export const OrvaneFabricExtensions = {
  ORVANE_GROUP_TYPE,

  initialized: false,

  /** Only the first call does anything, so its settings hold for the life of the web page. */
  initialize(performanceSettings?: PerformanceSettings): void {
    if (OrvaneFabricExtensions.initialized) return;
    for (const install of installers) install(performanceSettings);
    OrvaneFabricExtensions.initialized = true;
  },

  registerCustomProperties,
  extendSerialization,
  drawBox,
};
