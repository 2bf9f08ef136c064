/*
 * Gathers helpers from several engine modules in one object, so that callers need a single import,
 * and adds two small ones of its own for thumbnail addresses and the rotate control.
 */
import type { FabricObject } from 'fabric';
import { resizableImageUrl } from '../../web_kit/resizable_image_url';
import {
  getMidHandlePosition,
  getScaledDimensions,
  getSortedSides,
  isObjectOutsideViewport,
} from './base/object_geometry';
import { OBJECT_BUTTON_OFFSET } from './base/saved_keys';
import { SELECTION_CONTROL_PROPS } from './controls/selection_look';
import { deserializeOrvaneProperties } from './loading/deserialize_orvane_properties';
import {
  getBackgroundImage,
  isBackgroundImage,
  isObjectFitToCanvas,
} from './page/background_image';
import {
  generateCompositeImageData,
  PAGE_THUMBNAIL_HEIGHT,
  PAGE_THUMBNAIL_WIDTH,
  THUMBNAIL_SCALE,
} from './page/page_picture';
import { getOutstandingAssetUploads } from './records/outstanding_uploads';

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
  // The scale enlarges both sides alike, so the requested picture keeps the proportions of the
  // thumbnail.
  const width = PAGE_THUMBNAIL_WIDTH * THUMBNAIL_SCALE;
  const height = PAGE_THUMBNAIL_HEIGHT * THUMBNAIL_SCALE;
  return resizableImageUrl(width, height, resizableUrl, true);
}

/** Whether the rotate control is there and stands off the object's top edge. */
function isRotateControlProtruding(object: FabricObject): boolean {
  // An offset of 0 is kept by the ?? operator and means that the control sits on the edge, so the
  // answer is false. Only a missing offset falls back to OBJECT_BUTTON_OFFSET, and a hidden
  // control gives false whatever its offset.
  return object.isControlVisible('mtr') && (object.rotatingPointOffset ?? OBJECT_BUTTON_OFFSET) > 0;
}
