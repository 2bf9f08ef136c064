/**
 * To undo a stroke, all strokes around it have to be redrawn, and in a crowded layer those are
 * hundreds. So such a layer keeps the pixels that its latest strokes covered, and puts them back.
 */

import { type FabricObject, type Group, Point } from 'fabric';
import { reachOfPaint } from './paint_reach';

interface Underlay {
  stroke: FabricObject;
  pixels: HTMLCanvasElement;
  /** From the page's origin to the first pixel: the cache shifts when the layer changes its size. */
  offset: Point;
}

/** So few strokes are redrawn about as quickly as pixels are copied. */
const FEW_STROKES = 100;

/** Those of a layer's topmost strokes, in their order. */
const underlays = new WeakMap<FabricObject, Underlay[]>();

/** To be called before a new stroke is drawn into `ctx`, the layer's cache. */
export function saveUnderlay(
  layer: Group,
  ctx: CanvasRenderingContext2D,
  stroke: FabricObject,
): void {
  if (layer.size() <= FEW_STROKES) return;
  const { a: zoomX, d: zoomY } = ctx.getTransform();
  const reach = stroke.strokeWidth + reachOfPaint(stroke);
  const pixels = document.createElement('canvas');
  // With a pixel more on each side, for the rounding.
  pixels.width = Math.ceil((stroke.width + 2 * reach) * zoomX) + 2;
  pixels.height = Math.ceil((stroke.height + 2 * reach) * zoomY) + 2;
  const center = inCache(ctx, stroke.getRelativeCenterPoint());
  const start = rounded(center.subtract(new Point(pixels.width / 2, pixels.height / 2)));
  pixels.getContext('2d')?.drawImage(ctx.canvas, -start.x, -start.y);

  const offset = start.subtract(originOf(layer, ctx));
  const kept = [...(underlays.get(layer) ?? []), { stroke, pixels, offset }];
  // Together they take no more memory than the cache itself.
  let area = kept.reduce((sum, each) => sum + areaOf(each.pixels), 0);
  while (area > areaOf(ctx.canvas)) {
    const oldest = kept.shift() as Underlay;
    area -= areaOf(oldest.pixels);
    release(oldest);
  }
  underlays.set(layer, kept);
}

/** Takes the layer's topmost stroke out of `ctx`, its cache. Returns whether that was possible. */
export function restoreUnderlay(
  layer: Group,
  ctx: CanvasRenderingContext2D,
  stroke: FabricObject,
): boolean {
  const underlay = underlays.get(layer)?.at(-1);
  if (underlay?.stroke !== stroke) return false;
  const { pixels, offset } = underlay;
  const { x, y } = rounded(originOf(layer, ctx).add(offset));
  ctx.save();
  ctx.resetTransform();
  ctx.clearRect(x, y, pixels.width, pixels.height);
  ctx.drawImage(pixels, x, y);
  ctx.restore();
  underlays.get(layer)?.pop();
  release(underlay);
  return true;
}

/** To be called when a layer's cache changes in any other way. */
export function dropUnderlays(layer: FabricObject): void {
  underlays.get(layer)?.forEach(release);
  underlays.delete(layer);
}

/** Browsers give the memory of a dropped canvas back late. */
function release({ pixels }: Underlay): void {
  pixels.width = 0;
}

/** From the layer's own units to the pixels of its cache. */
const inCache = (ctx: CanvasRenderingContext2D, point: Point) =>
  new Point(ctx.getTransform().transformPoint(point));

const originOf = (layer: Group, ctx: CanvasRenderingContext2D) =>
  inCache(ctx, layer.getCenterPoint().scalarMultiply(-1));

const rounded = ({ x, y }: Point) => new Point(Math.round(x), Math.round(y));

const areaOf = ({ width, height }: HTMLCanvasElement) => width * height;
