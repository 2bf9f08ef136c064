/** Where the page lies on the surface, and what the controls leave free of it. */
import type { CanvasDimensions, FreeCanvasDimensions } from '../../canvas/view/canvas_view_props';
import type { SurfaceDimensions, SurfaceProps } from './drawing_canvas_props';

/** Around a page of a fixed shape. */
const PAGE_MARGIN = 16;

const BEHAVIORS_WITH_FIXED_PAGES = ['respectItem', 'editable'];

/** The surface's own dimensions, unless the page has a fixed shape: then the largest that fits, with its inset. */
export function getAspectFitCanvasDimensions({
  dimensions,
  fabricData,
  featureFlags,
}: Pick<SurfaceProps, 'dimensions' | 'fabricData' | 'featureFlags'>): CanvasDimensions {
  const ratio = Number(fabricData.orvanePageSettings?.fixedAspectRatio);
  const behavior = featureFlags?.canvasAspectRatioBehavior ?? '';
  if (!(ratio > 0 && BEHAVIORS_WITH_FIXED_PAGES.includes(behavior))) return dimensions;
  const room = {
    width: dimensions.width - 2 * PAGE_MARGIN,
    height: dimensions.height - 2 * PAGE_MARGIN,
  };
  const { width, height } =
    room.width / room.height < ratio
      ? { width: room.width, height: room.width / ratio }
      : { width: room.height * ratio, height: room.height };
  const inset = { x: (dimensions.width - width) / 2, y: (dimensions.height - height) / 2 };
  return { margin: PAGE_MARGIN, width, height, inset };
}

/** The part of the canvas that menus may use, from the room that was measured between the controls. */
export function getFreeCanvasDimensions(
  measured: FreeCanvasDimensions,
  surface: SurfaceDimensions,
  { width, height, inset }: CanvasDimensions,
): FreeCanvasDimensions {
  if (!inset) return measured;
  // Controls that fit into the margin beside the page take nothing from it.
  const taken = (controls: number, margin: number) => (margin < controls ? controls : 0);
  const left = taken(measured.x, inset.x);
  const top = taken(measured.y, inset.y);
  const right = taken(surface.width - measured.width - measured.x, inset.x);
  const bottom = taken(surface.height - measured.height - measured.y, inset.y);
  return { x: left, y: top, width: width - left - right, height: height - top - bottom };
}

/** A point of the window in pixels of the canvas. Nothing for one beside it. */
export function toCanvasPoint(
  { clientX, clientY }: { clientX: number; clientY: number },
  { pageX = 0, pageY = 0 }: SurfaceDimensions,
  { width, height, inset }: CanvasDimensions,
): { x: number; y: number } | undefined {
  const x = clientX - pageX - (inset?.x ?? 0);
  const y = clientY - pageY - (inset?.y ?? 0);
  return x >= 0 && x <= width && y >= 0 && y <= height ? { x, y } : undefined;
}
