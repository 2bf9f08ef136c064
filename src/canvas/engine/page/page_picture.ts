import { type StaticCanvas, type TMat2D, util } from 'fabric';
import { Colors, ColorUtils } from '../../../library/style/colors';
import type { FabricData } from '../base/page_record';
import { getBackgroundImage } from './background_image';
import { blankPictureOf, prepareBlankPicture } from './blank_picture';
import { drawAhead, finishPicture, type PictureFrame } from './picture_ahead';
import { drawPicture, PICTURE_FORMAT } from './picture_caches';

/** Thumbnails are drawn at four times the size in which the page drawer shows them. */
export const PAGE_THUMBNAIL_WIDTH = 80;
export const PAGE_THUMBNAIL_HEIGHT = 60;
export const THUMBNAIL_SCALE = 4;

/** Full pictures are about this large whatever the screen, so that they stay quick to upload. */
const PIXELS_OF_FULL_PICTURE = 1920 * 1080;

export interface ScaledImageData {
  /** A JPEG data URL. */
  imageUrl: string;
  /** The size of the area shown, in pixels of the canvas element. */
  width: number;
  height: number;
  loadImage(): Promise<HTMLImageElement>;
}

export interface CompositeImageData {
  cropped: ScaledImageData;
  uncropped: ScaledImageData;
  /** Pixels of the canvas element for each page unit in the full view. */
  scale: number;
}

interface VirtualSize {
  width: number;
  height: number;
  zoom: number;
}

/** What the viewport manager of a canvas knows of the page's full view. */
interface FullView {
  getVirtualDimensions(): VirtualSize;
  getFullScreenViewportTransform(): TMat2D | undefined;
}

/** The pictures of a page. One with a photo as its background is cropped to the photo. */
export function generateCompositeImageData(
  canvas: StaticCanvas,
  canvasViewportManager: FullView,
  isThumbnail: boolean,
): CompositeImageData {
  const page = canvasViewportManager.getVirtualDimensions();
  const crop = cropOf(canvas, page);
  return inFullView(canvas, canvasViewportManager.getFullScreenViewportTransform(), () => {
    const uncropped = generateScaledImageData(canvas, isThumbnail);
    const cropped = crop ? generateScaledImageData(canvas, isThumbnail, crop) : uncropped;
    return { cropped, uncropped, scale: page.zoom };
  });
}

/** The cropped full picture alone: it is the one that is saved, and each takes long. */
export function generateSavedImageData(
  canvas: StaticCanvas,
  canvasViewportManager: FullView,
): ScaledImageData {
  const crop = cropOf(canvas, canvasViewportManager.getVirtualDimensions());
  return inFullView(canvas, canvasViewportManager.getFullScreenViewportTransform(), () =>
    generateScaledImageData(canvas, false, crop),
  );
}

/**
 * Draws a little more of what `generateSavedImageData` will need, and returns whether there is more
 * to be done.
 */
export function prepareSavedImage(
  canvas: StaticCanvas,
  canvasViewportManager: FullView,
  page: FabricData,
): boolean {
  const crop = cropOf(canvas, canvasViewportManager.getVirtualDimensions());
  return inFullView(canvas, canvasViewportManager.getFullScreenViewportTransform(), () =>
    drawAhead(canvas, frameOf(canvas, false, crop), page),
  );
}

/** Makes what the pages that will be added need. */
export const prepareBlankImage = (canvas: StaticCanvas) =>
  prepareBlankPicture(canvas, frameOf(canvas, false));

function cropOf(canvas: StaticCanvas, page: VirtualSize): VirtualSize | undefined {
  return !hasBackgroundColor(canvas) && getBackgroundImage(canvas, page) ? page : undefined;
}

export function generateScaledImageData(
  canvas: StaticCanvas,
  isThumbnail: boolean,
  virtualDimensions?: VirtualSize,
): ScaledImageData {
  const frame = frameOf(canvas, isThumbnail, virtualDimensions);
  const { width, height } = frame;
  const blank = isThumbnail ? undefined : blankPictureOf(canvas, frame);
  const imageUrl = blank ?? drawImage(canvas, frame, isThumbnail);
  return { imageUrl, width, height, loadImage: () => util.loadImage(imageUrl) };
}

function drawImage(canvas: StaticCanvas, frame: PictureFrame, isThumbnail: boolean): string {
  const prepared = isThumbnail ? undefined : finishPicture(canvas, frame);
  const surface =
    prepared?.surface ??
    drawPicture(isThumbnail, () => canvas.toCanvasElement(frame.multiplier, frame));
  const imageUrl = prepared?.imageUrl ?? surface.toDataURL(...PICTURE_FORMAT);
  // Its memory is free at once: a phone could not wait for that with each change of a page.
  surface.width = 0;
  return imageUrl;
}

function frameOf(
  canvas: StaticCanvas,
  isThumbnail: boolean,
  virtualDimensions?: VirtualSize,
): PictureFrame {
  const { width, height } = virtualDimensions ? areaOf(virtualDimensions) : canvas;
  return {
    left: Math.round(Math.max(0, (canvas.width - width) / 2)),
    top: Math.round(Math.max(0, (canvas.height - height) / 2)),
    width,
    height,
    multiplier: isThumbnail
      ? Math.max(
          (PAGE_THUMBNAIL_WIDTH * THUMBNAIL_SCALE) / width,
          (PAGE_THUMBNAIL_HEIGHT * THUMBNAIL_SCALE) / height,
        )
      : Math.sqrt(PIXELS_OF_FULL_PICTURE / (width * height)),
  };
}

function areaOf({ width, height, zoom }: VirtualSize) {
  return { width: Math.floor(width * zoom), height: Math.floor(height * zoom) };
}

/** Shows the canvas unzoomed to `draw` alone: nothing is redrawn on the screen. */
function inFullView<Result>(
  canvas: StaticCanvas,
  fullView: TMat2D | undefined,
  draw: () => Result,
): Result {
  const { viewportTransform } = canvas;
  canvas.viewportTransform = fullView ?? viewportTransform;
  try {
    return draw();
  } finally {
    canvas.viewportTransform = viewportTransform;
    canvas.calcViewportBoundaries();
  }
}

function hasBackgroundColor({ backgroundColor }: StaticCanvas): boolean {
  return typeof backgroundColor === 'string'
    ? backgroundColor !== '' && !isWhite(backgroundColor)
    : Boolean(backgroundColor);
}

/** A colour that can't be read is not white. */
function isWhite(color: string): boolean {
  try {
    return ColorUtils.toRgbaString(color) === ColorUtils.toRgbaString(Colors.white);
  } catch {
    return false;
  }
}
