import { BaseFabricObject, type FabricObject } from 'fabric';
import { readFileAsDataUrl } from '../../../basics/file_contents';
import { Colors } from '../../../library/style/colors';
import { wrapMethod } from '../base/fabric_internals';
import { isGroupOfType, ORVANE_GROUP_TYPE } from '../base/saved_keys';

/**
 * A picture of the page has another scale than the screen. Drawn in the usual way, it would have the
 * objects' caches rebuilt, and the screen would have them rebuilt once more. So a thumbnail is drawn
 * from the caches as they are, and a full picture sets them aside.
 */
let pictureInProgress: 'thumbnail' | 'full' | undefined;

export const PICTURE_FORMAT = ['image/jpeg', 0.95] as const;

/** A data URL, made without holding the main thread. Nothing if there is no memory for it. */
export async function encodePicture(picture: HTMLCanvasElement): Promise<string | undefined> {
  const file = await new Promise<Blob | null>((resolve) =>
    picture.toBlob(resolve, ...PICTURE_FORMAT),
  );
  return file ? readFileAsDataUrl(file) : undefined;
}

export function drawPicture(
  isThumbnail: boolean,
  draw: () => HTMLCanvasElement,
): HTMLCanvasElement {
  return withWhiteUnder(sparingCaches(isThumbnail ? 'thumbnail' : 'full', draw));
}

/** For a part of a picture, too. */
export function sparingCaches<Result>(
  picture: NonNullable<typeof pictureInProgress>,
  draw: () => Result,
): Result {
  pictureInProgress = picture;
  try {
    return draw();
  } finally {
    pictureInProgress = undefined;
  }
}

/** A page without a background is white on the screen, and would be black in a JPEG. */
function withWhiteUnder(picture: HTMLCanvasElement): HTMLCanvasElement {
  const context = picture.getContext('2d');
  if (context) {
    context.resetTransform();
    context.globalCompositeOperation = 'destination-over';
    context.fillStyle = Colors.white;
    context.fillRect(0, 0, picture.width, picture.height);
  }
  return picture;
}

export function keepCachesInPictures(): void {
  wrapMethod(
    BaseFabricObject.prototype,
    'renderCache',
    (renderCache) =>
      function (options) {
        const isUpToDate = this._cacheCanvas && !this.dirty;
        if (pictureInProgress !== 'thumbnail' || !isUpToDate) renderCache.call(this, options);
      },
  );
  wrapMethod(
    BaseFabricObject.prototype,
    'render',
    (render) =>
      function (this: BaseFabricObject, ctx) {
        if (pictureInProgress === 'full' && mayBeCached(this)) setCacheAside(this, ctx, render);
        else render.call(this, ctx);
      },
  );
}

/** The layers of a page that was just loaded have no caches yet, and would get them in the wrong scale. */
function mayBeCached(object: BaseFabricObject): boolean {
  return Boolean(object._cacheCanvas) || isDrawingLayer(object);
}

function isDrawingLayer(object: BaseFabricObject): boolean {
  return isGroupOfType(object as FabricObject, ORVANE_GROUP_TYPE.DRAWING);
}

const CACHE_FIELDS = [
  ...['_cacheCanvas', '_cacheContext', 'cacheTranslationX', 'cacheTranslationY'],
  ...['zoomX', 'zoomY', 'objectCaching', 'ownCaching', 'dirty'],
];

function setCacheAside(
  object: BaseFabricObject,
  ctx: CanvasRenderingContext2D,
  render: BaseFabricObject['render'],
): void {
  const cache = Object.fromEntries(CACHE_FIELDS.map((name) => [name, object.get(name)]));
  object._removeCacheCanvas();
  // Strokes are drawn once here: a cache would only add a surface as large as the picture.
  if (isDrawingLayer(object)) object.objectCaching = false;
  render.call(object, ctx);
  if (object._cacheCanvas) object._cacheCanvas.width = 0;
  Object.assign(object, cache);
}
