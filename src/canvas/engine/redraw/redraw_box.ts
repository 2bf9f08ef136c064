import type { FabricObject, StaticCanvas, TBBox } from 'fabric';
import { areBoxesNear } from '../base/boxes';
import { backdropOf, forgetBackdrop, type TopChange } from './backdrop';
import { reachOfPaint } from './paint_reach';

/** What is redrawn begins and ends with whole pixels, and with one more: soft edges reach a little beyond. */
const MAX_PIXELS_AROUND = 2;

/** Redraws a part of the page, at once, and leaves the rest as it is. Box and margin are in page units. */
export function redrawBox(canvas: StaticCanvas, box: TBBox, margin = 0): void {
  forgetBackdrop(canvas);
  const reach = margin + MAX_PIXELS_AROUND / (canvas.getZoom() * canvas.getRetinaScaling());
  const isSeen = (object: FabricObject) =>
    areBoxesNear(object.getBoundingRect(), box, reach + reachOfPaint(object));
  drawWithin(canvas, box, margin, (ctx) => {
    canvas.renderCanvas(ctx, canvas.getObjects().filter(isSeen));
  });
}

/** The same where the topmost object alone changed, so that the price does not grow with the page. */
export function redrawTop(canvas: StaticCanvas, change: TopChange, box: TBBox, margin = 0): void {
  const backdrop = backdropOf(canvas, change);
  if (!backdrop) {
    redrawBox(canvas, box, margin);
    return;
  }
  drawWithin(canvas, box, margin, (ctx) => {
    ctx.save();
    ctx.setTransform(1, 0, 0, 1, 0, 0);
    ctx.globalCompositeOperation = 'copy';
    ctx.drawImage(backdrop, 0, 0);
    ctx.restore();
    ctx.transform(...canvas.viewportTransform);
    if (change !== 'gone') canvas._objects.at(-1)?.render(ctx);
  });
  canvas.fire('after:render', { ctx: canvas.getContext() });
}

function drawWithin(
  canvas: StaticCanvas,
  box: TBBox,
  margin: number,
  draw: (ctx: CanvasRenderingContext2D) => void,
): void {
  const [scaleX, , , scaleY, x, y] = canvas.viewportTransform;
  const retina = canvas.getRetinaScaling();
  const floor = (offset: number) => (Math.floor(offset * retina) - 1) / retina;
  const ceil = (offset: number) => (Math.ceil(offset * retina) + 1) / retina;
  const left = floor((box.left - margin) * scaleX + x);
  const top = floor((box.top - margin) * scaleY + y);
  const right = ceil((box.left + box.width + margin) * scaleX + x);
  const bottom = ceil((box.top + box.height + margin) * scaleY + y);
  const ctx = canvas.getContext();
  ctx.save();
  ctx.beginPath();
  ctx.rect(left, top, right - left, bottom - top);
  ctx.clip();
  draw(ctx);
  ctx.restore();
}
