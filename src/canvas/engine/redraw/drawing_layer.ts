import { FabricObject, Group, type Path, Point, type TBBox } from 'fabric';
import { joinBoxes } from '../base/boxes';
import { wrapMethod } from '../base/fabric_internals';
import { isGroupOfType, ORVANE_GROUP_TYPE } from '../base/saved_keys';
import { reachOfPaint, reachOfShadow } from './paint_reach';
import { dropUnderlays, restoreUnderlay, saveUnderlay } from './stroke_underlays';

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
          const glows = this._objects.map(({ shadow }) => reachOfShadow(shadow));
          const margin = 2 * Math.max(0, ...glows);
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
        if ((isCleared || this.dirty) && isGroupOfType(this, ORVANE_GROUP_TYPE.DRAWING))
          alignPicture(this);
        return isCleared;
      },
  );
  wrapMethod(
    Group.prototype,
    'drawObject',
    (draw) =>
      function (this: Group, ...drawing) {
        dropUnderlays(this);
        draw.apply(this, drawing);
      },
  );
  // Fabric gives a shadow its width on the screen, also in a picture that is smaller.
  wrapMethod(
    FabricObject.prototype,
    '_setShadow',
    (setShadow) =>
      function (this: FabricObject, ctx) {
        setShadow.call(this, ctx);
        const layer = this.group;
        if (!ctx.shadowBlur || ctx !== layer?._cacheContext) return;
        const reduction = (layer.zoomX ?? 1) / layer.getTotalObjectScaling().x;
        ctx.shadowBlur *= reduction;
        ctx.shadowOffsetX *= reduction;
        ctx.shadowOffsetY *= reduction;
      },
  );
}

/** Puts a stroke on top of a layer, without redrawing those that are there already. */
export function addStroke(layer: Group, stroke: Path): void {
  const ctx = keepPicture(layer, () => layer.add(stroke));
  if (ctx) drawOnTop(layer, ctx, stroke);
}

/**
 * Changes strokes or holes of a layer, and redraws only what lies there. `boxes` are where on the
 * page that shows: at least one for each stroke or hole that changes.
 */
export function changeWithin(layer: Group, boxes: TBBox[], change: () => void): void {
  const before = layer.getObjects();
  const ctx = keepPicture(layer, change);
  if (!ctx) return;
  if (boxes.length === 1 && redrawTopStroke(layer, ctx, before)) return;
  dropUnderlays(layer);
  redrawWithin(layer, ctx, joinBoxes(boxes));
}

/** The usual undo or redo. Returns whether it was the topmost stroke that came or went. */
function redrawTopStroke(
  layer: Group,
  ctx: CanvasRenderingContext2D,
  before: FabricObject[],
): boolean {
  const after = layer._objects;
  const [fewer, more] = before.length < after.length ? [before, after] : [after, before];
  const top = more[fewer.length];
  if (!top || fewer.some((stroke, index) => stroke !== more[index])) return false;
  if (more === after) drawOnTop(layer, ctx, top);
  else if (restoreUnderlay(layer, ctx, top)) layer.dirty = false;
  else return false;
  return true;
}

function drawOnTop(layer: Group, ctx: CanvasRenderingContext2D, stroke: FabricObject): void {
  saveUnderlay(layer, ctx, stroke);
  drawStrokes(layer, ctx, [stroke]);
}

function redrawWithin(layer: Group, ctx: CanvasRenderingContext2D, box: TBBox): void {
  const transform = ctx.getTransform();
  const center = layer.getCenterPoint();
  const start = transform.transformPoint({ x: box.left - center.x, y: box.top - center.y });
  const [x, y] = [Math.floor(start.x), Math.floor(start.y)];
  const width = Math.ceil(start.x + box.width * transform.a) - x;
  const height = Math.ceil(start.y + box.height * transform.d) - y;
  const pixels = [x, y, width, height] as const;
  ctx.save();
  ctx.setTransform(1, 0, 0, 1, 0, 0);
  ctx.beginPath();
  ctx.rect(...pixels);
  ctx.clip();
  ctx.clearRect(...pixels);
  ctx.setTransform(transform);
  drawStrokes(layer, ctx, strokesIn(layer, box));
  ctx.restore();
}

/** Returns where to draw what changed, or nothing when the whole layer has to be drawn. */
function keepPicture(layer: Group, change: () => void): CanvasRenderingContext2D | null {
  const isCurrent = layer._cacheCanvas && !layer.dirty;
  const { width, height } = layer;
  const picture = { element: layer._cacheCanvas, place: placeOfPicture(layer), zoom: layer.zoomX };
  change();
  const isResized = layer.width !== width || layer.height !== height;
  return isCurrent && (!isResized || growPicture(layer, picture)) ? layer._cacheContext : null;
}

function drawStrokes(layer: Group, ctx: CanvasRenderingContext2D, strokes: FabricObject[]): void {
  layer._transformDone = true;
  for (const stroke of strokes) stroke.render(ctx);
  layer._transformDone = false;
  const { zoomX = 1, zoomY = 1, cacheTranslationX = 0, cacheTranslationY = 0 } = layer;
  const { width, height } = ctx.canvas;
  layer._drawClipPath(ctx, layer.clipPath, {
    ...{ zoomX, zoomY, cacheTranslationX, cacheTranslationY, width, height },
    parentClipPaths: [],
  });
  layer.dirty = false;
}

function strokesIn(layer: Group, box: TBBox): FabricObject[] {
  const center = layer.getCenterPoint();
  const x = box.left + box.width / 2 - center.x;
  const y = box.top + box.height / 2 - center.y;
  return layer.getObjects().filter((stroke) => {
    const place = stroke.getRelativeCenterPoint();
    const reach = stroke.strokeWidth + reachOfPaint(stroke);
    return (
      2 * Math.abs(place.x - x) <= stroke.width + box.width + 2 * reach &&
      2 * Math.abs(place.y - y) <= stroke.height + box.height + 2 * reach
    );
  });
}

interface Picture {
  element?: HTMLCanvasElement;
  place: Point;
  zoom?: number;
}

/** Gives the layer a picture of its new size that shows the old one. Returns whether their pixels fit. */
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
  return toCanvasPixels(layer, layer.getCenterPoint()).subtract(
    new Point(cacheTranslationX, cacheTranslationY),
  );
}

function toCanvasPixels(layer: Group, point: Point): Point {
  return point
    .transform(layer.getViewportTransform())
    .scalarMultiply(layer.getCanvasRetinaScaling());
}

function alignPicture(layer: Group): void {
  const { zoomX = 1, zoomY = 1, cacheTranslationX = 0, cacheTranslationY = 0 } = layer;
  const place = placeOfPicture(layer);
  const x = cacheTranslationX + place.x - Math.round(place.x);
  const y = cacheTranslationY + place.y - Math.round(place.y);
  Object.assign(layer, { cacheTranslationX: x, cacheTranslationY: y });
  layer._cacheContext?.setTransform(zoomX, 0, 0, zoomY, x, y);
}
