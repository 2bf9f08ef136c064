import type { FabricObject } from 'fabric';
import type { CanvasView } from '../canvas_view';
import { applyPen } from '../pen';

/** Fits the page into the canvas. */
export function setViewportToBounds(view: CanvasView): void {
  const { _canvas: canvas, _canvasViewportManager: viewport, updates } = view;
  const zoom = canvas.getZoom();
  updates.during(() => viewport.setViewportToBounds());
  if (canvas.getZoom() === zoom) return;
  applyPen(view);
  view.interaction.invalidate();
}

/** Has the size of the page follow its present content. */
export function recreateImplicitBounds(view: CanvasView): void {
  view.updates.during(() => view._canvasViewportManager.recreateImplicitBounds());
}

/** Cuts off what of an object lies beyond the page's edges. While zoomed in, the edges aren't known. */
export function clipObjectToBounds(view: CanvasView, object: FabricObject): void {
  const { _canvasViewportManager: viewport, _viewportClipManager: clips, updates } = view;
  if (viewport.zoomPercentage !== 1 || isLeftWhole(view, object)) return;
  updates.during(() => clips.clipObjectToBounds(object));
}

/** An object that is dragged is whole again, until it is put down. */
export function unclipObjectFromBounds(view: CanvasView, object: FabricObject): void {
  const { _canvasViewportManager: viewport, _viewportClipManager: clips, updates } = view;
  if (viewport.zoomPercentage !== 1 || isLeftWhole(view, object)) return;
  updates.during(() => clips.unclipObjectFromBounds(object));
}

/** To cut an object, the canvas has to keep a picture of it. */
function isLeftWhole({ props }: CanvasView, object: FabricObject): boolean {
  const isMemoryShort = props.performanceSettings?.minimizeCacheCanvasMemory;
  return Boolean(isMemoryShort && !object.shouldCache() && !object.group?.shouldCache());
}
