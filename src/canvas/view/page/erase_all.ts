import { isGroupOfType, ORVANE_GROUP_TYPE } from '../../engine/base/saved_keys';
import { releaseCaches } from '../../engine/loading/release_caches';
import type { CanvasView } from '../canvas_view';
import { finishGesture } from '../finish_gesture';
import { reportChange } from '../report_changes';

/** Takes all strokes off the page, in one change. */
export function eraseAll(view: CanvasView): void {
  const { _canvas: canvas, updates } = view;
  if (updates.isSuspended) return;
  finishGesture(canvas);
  const layers = canvas
    .getObjects()
    .filter((object) => isGroupOfType(object, ORVANE_GROUP_TYPE.DRAWING));
  updates.during(() => canvas.remove(...layers));
  layers.forEach(releaseCaches);
  reportChange(view);
}
