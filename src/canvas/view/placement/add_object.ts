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
  position(view, object, coords, offset);
  view._canvas.add(object);
  select(view, object);
}

/** Leaves the selected object selected. A label that is being written stays in editing, and isn't covered. */
export function addUnselected(
  view: CanvasView,
  object: FabricObject,
  coords?: XY,
  offset?: number,
): void {
  const { _canvas: canvas } = view;
  const label = view.getActiveLabel();
  position(view, object, coords, offset);
  if (!label?.isEditing) {
    canvas.add(object);
    return;
  }
  reportText(canvas, label);
  canvas.insertAt(canvas.getObjects().indexOf(label), object);
}

function position(view: CanvasView, object: FabricObject, coords?: XY, offset = 0): void {
  const { _canvasViewportManager: viewport } = view;
  if (coords) {
    viewport.centerObjectOnPoint(object, coords);
    moveBy(object, offset, offset);
  } else {
    viewport.positionObjectInViewport(object, 'top');
  }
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
