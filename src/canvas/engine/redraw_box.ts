import type { FabricObject, StaticCanvas, TBBox } from 'fabric';

/** Draws a part of the page anew, at once, and leaves the rest as it is. Box and margin are in page units. */
export function redrawBox(canvas: StaticCanvas, box: TBBox, margin = 0): void {
  const [scaleX, , , scaleY, x, y] = canvas.viewportTransform;
  const retina = canvas.getRetinaScaling();
  // Whole pixels, and one more: soft edges reach a little beyond what is drawn.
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
  const page = {
    left: box.left - margin,
    top: box.top - margin,
    width: box.width + 2 * margin,
    height: box.height + 2 * margin,
  };
  canvas.renderCanvas(
    ctx,
    canvas.getObjects().filter((object) => isSeenIn(page, object)),
  );
  ctx.restore();
}

function isSeenIn(box: TBBox, object: FabricObject): boolean {
  const { left, top, width, height } = object.getBoundingRect();
  const glow = glowAround(object, width, height);
  return (
    left - glow <= box.left + box.width &&
    top - glow <= box.top + box.height &&
    left + width + glow >= box.left &&
    top + height + glow >= box.top
  );
}

/** The picture that an object keeps of itself has room for what shows around it. */
function glowAround(
  { _cacheCanvas: picture, zoomX = 1, zoomY = 1, scaleX, scaleY }: FabricObject,
  width: number,
  height: number,
): number {
  if (!picture) return 0;
  const surplusX = (picture.width / zoomX) * scaleX - width;
  const surplusY = (picture.height / zoomY) * scaleY - height;
  return Math.max(0, surplusX, surplusY) / 2;
}
