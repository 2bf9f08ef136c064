import type { FabricObject } from 'fabric';

/** How much a picture may differ from the page in width and in height, in page units. */
const TOLERANCE = 10;

/** Whether a picture covers the page, and so is its background. */
export function isBackgroundImage(
  object: FabricObject | null | undefined,
  page: { width: number; height: number },
): boolean {
  if (!object) return false;
  const { width, height } = object.getBoundingRect();
  return Math.abs(width - page.width) <= TOLERANCE && Math.abs(height - page.height) <= TOLERANCE;
}
