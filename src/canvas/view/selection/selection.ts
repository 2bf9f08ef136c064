import type { FabricObject } from 'fabric';
import { LockUtils } from '../../engine/locking/lock_utils';
import { isShape } from '../../engine/objects/shape_utils';
import type { CanvasView } from '../canvas_view';
import type { SelectionEvent } from '../canvas_view_props';
import { finishEditing } from '../labels/label_editing';
import { setDrawingMode } from '../pen';

/** A smaller object gets a larger selection box, so that its handles stay apart; in page units. */
const FABRIC_OBJ_MINIMUM_BOUNDING_SIZE = 100;

/** In pixels: where the page is shown small, a finger still has room between the handles. */
const SMALLEST_SELECTION_BOX = 50;

export function handleSelected(view: CanvasView, event: SelectionEvent): void {
  const active = view.getActiveObject();
  if (!active) return;
  // At once: a new label enters editing only on a canvas that doesn't draw.
  setDrawingMode(view, false);
  applyBoundingBoxPadding(active);
  view.menus.showContextMenu();
  if (view.props.featureFlags?.canvasKeyboardNavigation) {
    view.interaction.setState({ focusedObject: active });
  }
  view.props.onObjectSelectionChanged?.(event, view.selectionStyle.read());
}

export function handleDeselected(view: CanvasView, event: SelectionEvent): void {
  view.props.onObjectSelectionChanged?.(event);
  view.menus.hideContextMenu();
}

/** To be called for the selected object whenever it is seen larger or smaller. */
export function applyBoundingBoxPadding(object: FabricObject | undefined): void {
  if (!object) return;
  const shorterSide = Math.min(object.getScaledWidth(), object.getScaledHeight());
  const seenSide = shorterSide * (object.canvas?.getZoom() ?? 1);
  object.padding = Math.max(
    0,
    Math.round((FABRIC_OBJ_MINIMUM_BOUNDING_SIZE - shorterSide) / 4),
    Math.ceil((SMALLEST_SELECTION_BOX - seenSide) / 2),
  );
  object.setCoords();
  object.canvas?.requestRenderAll();
}

export function select({ _canvas: canvas }: CanvasView, object: FabricObject | undefined): void {
  if (!object) return;
  canvas.setActiveObject(object);
  canvas.requestRenderAll();
}

/** Drawn at once: a recording may take its first frame next. */
export function deselect(view: CanvasView): void {
  if (!view.getActiveObject()) return;
  // A label in editing would only end the editing.
  finishEditing(view);
  view._canvas.discardActiveObject();
  view._canvas.renderAll();
}

/** A label that is being written keeps the selection. */
export function selectTopmostMovable(view: CanvasView): void {
  if (view.activeLabelIsEditing()) return;
  const objects = view._canvas.getObjects().reverse();
  select(
    view,
    objects.find((object) => object.selectable && LockUtils.isObjectLockable(object)),
  );
}

export function selectTopmostShape(view: CanvasView): void {
  if (!view._canvas.isDrawingMode) select(view, view._canvas.getObjects().reverse().find(isShape));
}
