import type { CanvasView } from './canvas_view';
import { setViewportToBounds } from './page_edges';

/** Has the canvas follow the size of its place, and the page the canvas. */
export function resizeCanvas(view: CanvasView): void {
  view._triggerResizedCanvas.cancel();
  const { _canvas: canvas, props } = view;
  const { width, height } = props.dimensions;
  if (canvas.width !== width || canvas.height !== height) {
    canvas.setDimensions({ width, height });
    canvas.shouldStartNewDrawingLayer = true;
    setViewportToBounds(view);
  }
  view._triggerGenerateThumbnailUrl();
}
