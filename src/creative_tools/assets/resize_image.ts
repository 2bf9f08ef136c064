import { getBlobFromDataUrlChunked, isDataURL } from '../../basics/data_urls';
import { fetchUrlToDataUrl, getFileFromBlob } from '../../basics/file_contents';
import type { AssetFileData } from './canvas_upload_service';
import { UPRIGHT } from './get_image_orientation';

const MAX_IMAGE_DIMENSION = 2000;

/**
 * Makes a picture ready for a page and for its upload: upright, and no longer on either side than
 * `maxDimension`. One that is so already keeps its bytes. Rejects if it can't be decoded to its end.
 *
 * The decoder turns a photo by its EXIF data. With any other `orientation` than upright the turned
 * pixels are stored, so that nobody further on has to know about EXIF.
 */
export async function resizeImageAsset(
  imageUrl: string,
  fileName = 'photo_data',
  orientation = UPRIGHT,
  maxDimension = MAX_IMAGE_DIMENSION,
): Promise<AssetFileData> {
  let dataUrl = isDataURL(imageUrl) ? imageUrl : await fetchUrlToDataUrl(imageUrl);
  let bytes = getBlobFromDataUrlChunked(dataUrl);
  // Unlike an image element, this decodes off the main thread and refuses a file that is cut off.
  const picture = await createImageBitmap(bytes);
  try {
    const longerSide = Math.max(picture.width, picture.height);
    if (longerSide > maxDimension || orientation !== UPRIGHT) {
      dataUrl = redraw(picture, Math.min(longerSide, maxDimension), bytes.type);
      bytes = getBlobFromDataUrlChunked(dataUrl);
    }
  } finally {
    picture.close();
  }
  return { dataUrl, file: getFileFromBlob(bytes, fileName), mimeType: bytes.type };
}

function redraw(picture: ImageBitmap, longerSide: number, mimeType: string): string {
  const scaled = (side: number) =>
    Math.max(1, Math.floor((side * longerSide) / Math.max(picture.width, picture.height)));
  const canvas = document.createElement('canvas');
  canvas.width = scaled(picture.width);
  canvas.height = scaled(picture.height);
  const context = canvas.getContext('2d');
  if (!context) throw new Error('There is no memory left to draw the picture in.');
  context.imageSmoothingQuality = 'high';
  context.drawImage(picture, 0, 0, canvas.width, canvas.height);
  return canvas.toDataURL(mimeType);
}
