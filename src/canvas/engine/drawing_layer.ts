import { Group, type Path, Point } from 'fabric';
import { clipShapesOf } from './clip_path';
import { wrapMethod } from './fabric_internals';
import { isGroupOfType, ORVANE_GROUP_TYPE } from './saved_keys';

/** How far a shadow is seen around its object, for each unit of its blur. */
export const SHADOW_REACH = 2;

/**
 * The picture that a drawing layer keeps of itself has room for glowing strokes, and its pixels lie on
 * those of the canvas, so that strokes look the same in it as while they were drawn.
 */
export function customDrawingLayerCache(): void {
  wrapMethod(
    Group.prototype,
    '_getCacheCanvasDimensions',
    (getDimensions) =>
      function (this: Group) {
        const dimensions = getDimensions.call(this);
        if (isGroupOfType(this, ORVANE_GROUP_TYPE.DRAWING)) {
          const blurs = this.getObjects().map(({ shadow }) => shadow?.blur ?? 0);
          const margin = 2 * SHADOW_REACH * Math.max(0, ...blurs);
          dimensions.width += Math.ceil(margin * dimensions.zoomX);
          dimensions.height += Math.ceil(margin * dimensions.zoomY);
        }
        return dimensions;
      },
  );
  wrapMethod(
    Group.prototype,
    '_updateCacheCanvas',
    (updateCache) =>
      function (this: Group) {
        const isCleared = updateCache.call(this);
        if (isCleared && isGroupOfType(this, ORVANE_GROUP_TYPE.DRAWING)) alignPicture(this);
        return isCleared;
      },
  );
}

/** Puts a stroke on top of a layer, without drawing anew those that are there already. */
export function addStroke(layer: Group, stroke: Path): void {
  const isPictureCurrent = layer._cacheCanvas && !layer.dirty;
  const { width, height } = layer;
  const picture = { element: layer._cacheCanvas, place: placeOfPicture(layer), zoom: layer.zoomX };
  layer.add(stroke);
  if (!isPictureCurrent || clipShapesOf(layer).some(({ type }) => type !== 'rect')) return;
  const isGrown = layer.width !== width || layer.height !== height;
  if (isGrown && !growPicture(layer, picture)) return;
  const ctx = layer._cacheContext as CanvasRenderingContext2D;
  layer._transformDone = true;
  stroke.render(ctx);
  layer._transformDone = false;
  layer._drawClipPath(ctx, layer.clipPath, {});
  layer.dirty = false;
}

interface Picture {
  element?: HTMLCanvasElement;
  place: Point;
  zoom?: number;
}

/** Gives the layer a picture of its new size that shows the old one. Answers whether their pixels fit. */
function growPicture(layer: Group, { element, place, zoom }: Picture): boolean {
  layer._createCacheCanvas();
  const { x, y } = place.subtract(placeOfPicture(layer));
  const isWhole = (pixels: number) => Math.abs(pixels - Math.round(pixels)) < 0.01;
  const ctx = layer._cacheContext;
  if (!element || !ctx || layer.zoomX !== zoom || !isWhole(x) || !isWhole(y)) return false;
  ctx.save();
  ctx.setTransform(1, 0, 0, 1, 0, 0);
  ctx.drawImage(element, Math.round(x), Math.round(y));
  ctx.restore();
  return true;
}

/** Where the first pixel of the layer's picture comes to lie, in the canvas's own pixels. */
function placeOfPicture(layer: Group): Point {
  const { cacheTranslationX = 0, cacheTranslationY = 0 } = layer;
  return layer
    .getCenterPoint()
    .transform(layer.getViewportTransform())
    .scalarMultiply(layer.getCanvasRetinaScaling())
    .subtract(new Point(cacheTranslationX, cacheTranslationY));
}

function alignPicture(layer: Group): void {
  const { zoomX = 1, zoomY = 1, cacheTranslationX = 0, cacheTranslationY = 0 } = layer;
  const { x, y } = placeOfPicture(layer);
  layer.cacheTranslationX = cacheTranslationX + x - Math.round(x);
  layer.cacheTranslationY = cacheTranslationY + y - Math.round(y);
  layer._cacheContext?.setTransform(
    zoomX,
    0,
    0,
    zoomY,
    layer.cacheTranslationX,
    layer.cacheTranslationY,
  );
}
