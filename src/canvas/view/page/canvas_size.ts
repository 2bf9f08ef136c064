import type { CanvasView } from '../canvas_view';
import { finishGesture } from '../finish_gesture';
import { applyBoundingBoxPadding } from '../selection/selection';
import { setViewportToBounds } from './page_edges';

/** Has the canvas follow the size of its place, and the page the canvas. */
export function resizeCanvas(view: CanvasView): void {
  view._triggerResizedCanvas.cancel();
  const { _canvas: canvas, props } = view;
  const { width, height } = props.dimensions;
  // A place that is hidden for now says nothing of how large the page is to be.
  const hasRoom = width > 0 && height > 0;
  if (hasRoom && (canvas.width !== width || canvas.height !== height)) {
    finishGesture(canvas);
    canvas.setDimensions({ width, height });
    // The pictures that drawing layers keep of themselves have to lie on the new pixels.
    for (const layer of canvas.getObjects('group')) layer.dirty = true;
    canvas.shouldStartNewDrawingLayer = true;
    setViewportToBounds(view);
    applyBoundingBoxPadding(view.getActiveObject());
    view.interaction.invalidate();
  }
  view._triggerGenerateThumbnailUrl();
}
