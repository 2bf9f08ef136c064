/*
 * Strokes are gathered into one list, taken off the canvas together and reported once, even if the
 * list was empty. While updates are suspended nothing happens.
 */
import { isGroupOfType, ORVANE_GROUP_TYPE } from '../../engine/base/saved_keys';
import { releaseCaches } from '../../engine/loading/release_caches';
import type { CanvasView } from '../canvas_view';
import { finishGesture } from '../finish_gesture';
import { dropFocus } from '../keyboard/canvas_focus';
import { reportChange } from '../report_changes';

/** Takes all strokes off the page, in one change. On older pages some lie outside any layer. */
export function eraseAll(view: CanvasView): void {
  const { _canvas: canvas, updates } = view;
  if (updates.isSuspended) return;
  finishGesture(canvas);
  view.deselectActiveObjects();
  const drawing = canvas
    .getObjects()
    .filter((object) => object.erasable || isGroupOfType(object, ORVANE_GROUP_TYPE.DRAWING));
  // The list outlives the removal, because the caches are released and the focus is compared only
  // once the objects are off the canvas.
  updates.during(() => canvas.remove(...drawing));
  drawing.forEach(releaseCaches);
  if (drawing.some((object) => object === view.getFocusedObject())) dropFocus(view);
  reportChange(view);
}
