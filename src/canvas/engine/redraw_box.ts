import type { StaticCanvas, TBBox } from 'fabric';

/** Draws a part of the page anew, at once, and leaves the rest as it is. Box and margin are in page units. */
export function redrawBox(canvas: StaticCanvas, box: TBBox, margin = 0): void {
  const [scaleX, , , scaleY, x, y] = canvas.viewportTransform;
  const retina = canvas.getRetinaScaling();
  const floor = (offset: number) => Math.floor(offset * retina) / retina;
  const ceil = (offset: number) => Math.ceil(offset * retina) / retina;
  const left = floor((box.left - margin) * scaleX + x);
  const top = floor((box.top - margin) * scaleY + y);
  const right = ceil((box.left + box.width + margin) * scaleX + x);
  const bottom = ceil((box.top + box.height + margin) * scaleY + y);
  const ctx = canvas.getContext();
  ctx.save();
  ctx.beginPath();
  ctx.rect(left, top, right - left, bottom - top);
  ctx.clip();
  canvas.renderCanvas(ctx, canvas.getObjects());
  ctx.restore();
}
