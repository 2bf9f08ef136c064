/**
 * The host gets a full picture of each new page too, and to encode it takes as long as for any other.
 * All blank pages of a canvas have the same one, so it is made once, before the first page is added.
 */
import type { StaticCanvas } from 'fabric';
import { Colors } from '../../../library/style/colors';
import type { PictureFrame } from './picture_ahead';
import { encodePicture } from './picture_caches';

interface BlankPicture {
  size: string;
  /** Absent while it is being encoded. */
  imageUrl?: string;
}

const blankPictures = new WeakMap<StaticCanvas, BlankPicture>();

/** The data URL, if the page is white and shows nothing. */
export function blankPictureOf(canvas: StaticCanvas, frame: PictureFrame): string | undefined {
  const picture = blankPictures.get(canvas);
  const isBlank =
    canvas.backgroundColor === Colors.white &&
    canvas.getObjects().every((object) => object.orvaneImplicitBounds);
  return isBlank && picture?.size === sizeOf(frame) ? picture.imageUrl : undefined;
}

export async function prepareBlankPicture(
  canvas: StaticCanvas,
  frame: PictureFrame,
): Promise<void> {
  const size = sizeOf(frame);
  if (blankPictures.get(canvas)?.size === size) return;
  const picture: BlankPicture = { size };
  blankPictures.set(canvas, picture);
  const surface = document.createElement('canvas');
  surface.width = frame.width * frame.multiplier;
  surface.height = frame.height * frame.multiplier;
  const ctx = surface.getContext('2d') as CanvasRenderingContext2D;
  ctx.fillStyle = Colors.white;
  ctx.fillRect(0, 0, surface.width, surface.height);
  picture.imageUrl = await encodePicture(surface);
  surface.width = 0;
}

const sizeOf = ({ width, height }: PictureFrame) => `${width}x${height}`;
