import { IText } from 'fabric';
import { isDrawing } from '../../engine/brushes/stroke_targets';
import { generateCompositeImageData } from '../../engine/page/page_picture';
import { dispatchViewportEvent } from '../../engine/page/viewport_events';
import type { CanvasView } from '../canvas_view';
import { setViewportToBounds } from './page_edges';

/**
 * Announces small pictures of the page on screen. Does nothing while the page loads, is drawn or
 * written on, or changes its size: the end of each of these asks for a thumbnail again.
 */
export function takeThumbnail(view: CanvasView): void {
  view._triggerGenerateThumbnailUrl.cancel();
  if (isCanvasBusy(view)) return;
  setViewportToBounds(view);
  const pictures = generateCompositeImageData(view._canvas, view._canvasViewportManager, true);
  dispatchViewportEvent('drawing:thumbnail:changed', pictures);
  view.pictureAhead.start();
}

export function isCanvasBusy({
  _canvas: canvas,
  pages,
  props: { dimensions },
}: CanvasView): boolean {
  const active = canvas.getActiveObject();
  return (
    !pages.isShown ||
    isDrawing(canvas) ||
    (active instanceof IText && active.isEditing) ||
    canvas.width !== dimensions.width ||
    canvas.height !== dimensions.height
  );
}
