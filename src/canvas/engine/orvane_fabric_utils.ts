import type { FabricObject } from 'fabric';
import { resizableImageUrl } from '../../webapp/kit/resizable_image_url';
import { getBackgroundImage, isBackgroundImage, isObjectFitToCanvas } from './background_image';
import { deserializeOrvaneProperties } from './deserialize_orvane_properties';
import {
  getMidHandlePosition,
  getScaledDimensions,
  getSortedSides,
  isObjectOutsideViewport,
} from './object_geometry';
import { getOutstandingAssetUploads } from './outstanding_uploads';
import {
  generateCompositeImageData,
  PAGE_THUMBNAIL_HEIGHT,
  PAGE_THUMBNAIL_WIDTH,
  THUMBNAIL_SCALE,
} from './page_picture';
import { OBJECT_BUTTON_OFFSET } from './saved_keys';
import { SELECTION_CONTROL_PROPS } from './selection_look';

export { PAGE_THUMBNAIL_HEIGHT, PAGE_THUMBNAIL_WIDTH };

export const OrvaneFabricUtils = {
  SELECTION_CONTROL_PROPS,
  deserializeOrvaneProperties,
  generateCompositeImageData,
  getBackgroundImage,
  getMidHandlePosition,
  getOutstandingAssetUploads,
  getScaledDimensions,
  getSortedSides,
  getThumbnailResizedUrl,
  isBackgroundImage,
  isObjectFitToCanvas,
  isObjectOutsideViewport,
  isRotateControlProtruding,
};

/** The address of a stored page picture in the size of a thumbnail. */
function getThumbnailResizedUrl(resizableUrl: string | undefined): string | undefined {
  const width = PAGE_THUMBNAIL_WIDTH * THUMBNAIL_SCALE;
  const height = PAGE_THUMBNAIL_HEIGHT * THUMBNAIL_SCALE;
  return resizableImageUrl(width, height, resizableUrl, true);
}

/** Whether the rotate control is there and stands off the object's top edge. */
function isRotateControlProtruding(object: FabricObject): boolean {
  return object.isControlVisible('mtr') && (object.rotatingPointOffset ?? OBJECT_BUTTON_OFFSET) > 0;
}
