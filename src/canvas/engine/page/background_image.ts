import type { FabricObject, StaticCanvas, TSize } from 'fabric';

/** How much a picture may differ from the page, or from the view, and still fill it: in page units. */
const TOLERANCE: TSize = { width: 10, height: 10 };

/** Whether an object covers the page, and so is its background. */
export function isBackgroundImage(
  object: FabricObject | null | undefined,
  canvasVirtualDimensions: TSize,
): boolean {
  if (!object) return false;
  const { width, height } = object.getClippedBoundingRect();
  return (
    Math.abs(width - canvasVirtualDimensions.width) <= TOLERANCE.width &&
    Math.abs(height - canvasVirtualDimensions.height) <= TOLERANCE.height
  );
}

/** Of the pictures on the page, only one that is larger both ways than all below it can be the background. */
export function getBackgroundImage(
  canvas: StaticCanvas,
  canvasVirtualDimensions: TSize,
): FabricObject | null {
  let largest: FabricObject | null = null;
  let size: TSize = { width: 0, height: 0 };
  for (const picture of canvas.getObjects('image', 'orvaneVideo')) {
    const box = picture.getClippedBoundingRect();
    if (box.width > size.width && box.height > size.height) {
      largest = picture;
      size = box;
    }
  }
  return isBackgroundImage(largest, canvasVirtualDimensions) ? largest : null;
}

/** Whether the object fills the view in width or in height, wherever it lies. */
export function isObjectFitToCanvas(
  object: FabricObject,
  canvasDimensions: TSize,
  implicitZoom: number,
  tolerance = TOLERANCE,
): boolean {
  const { width, height } = object.getClippedBoundingRect();
  return (
    canvasDimensions.width / implicitZoom - width <= tolerance.width ||
    canvasDimensions.height / implicitZoom - height <= tolerance.height
  );
}
