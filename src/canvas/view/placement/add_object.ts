import type { FabricObject, XY } from 'fabric';
import type { CanvasView } from '../canvas_view';
import { select } from '../selection/selection';
import { moveBy } from '../selection/transforms';
import { reportText } from './load_asset';

/**
 * Puts an object on a point of the canvas element and then `offset` page units right and down, or,
 * without a point, somewhere in the upper half of what is seen.
 */
export function addAndSelect(
  view: CanvasView,
  object: FabricObject,
  coords?: XY,
  offset?: number,
): void {
  // What was being written is a change of its own.
  view.exitEditingModeOnActiveLabel();
  addUnselected(view, object, coords, offset);
  select(view, object);
}

/** Whoever is writing a label goes on, and the object doesn't cover it. */
export function addUnselected(
  view: CanvasView,
  object: FabricObject,
  coords?: XY,
  offset = 0,
): void {
  const { _canvas: canvas, _canvasViewportManager: viewport } = view;
  const written = view.activeLabelIsEditing() ? view.getActiveLabel() : null;
  if (written) reportText(canvas, written);
  if (coords) {
    viewport.centerObjectOnPoint(object, coords);
    moveBy(object, offset, offset);
  } else {
    viewport.positionObjectInViewport(object, 'top');
  }
  canvas.insertAt(written ? canvas.getObjects().indexOf(written) : canvas.size(), object);
}

/** A shape is as large on the screen at each zoom. */
export function addShape(
  view: CanvasView,
  shape: FabricObject,
  coords?: XY,
  offset?: number,
): void {
  const { zoomPercentage } = view._canvasViewportManager;
  shape.set({
    originX: 'center',
    originY: 'center',
    scaleX: shape.scaleX / zoomPercentage,
    scaleY: shape.scaleY / zoomPercentage,
  });
  addAndSelect(view, shape, coords, offset);
}
