import { installers } from './installers';
import { extendSerialization, registerCustomProperties } from './object_export';
import type { PerformanceSettings } from './performance_settings';
import { ORVANE_GROUP_TYPE } from './saved_keys';
import { drawBox } from './textbox_look';

export {
  LABEL_EMPTY_PLACEHOLDER,
  OBJECT_BUTTON_OFFSET,
  ORVANE_GROUP_TYPE,
  ROTATE_BUTTON_SIZE,
} from './saved_keys';

/** This system's layer over the canvas library. No canvas object may be made before `initialize`. */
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
