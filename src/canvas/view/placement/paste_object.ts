/*
 * Revives a copied record and, once its turn in the placement queue comes, finds it a free place,
 * adds it and selects it.
 */
import type { FabricObject } from 'fabric';
import type { ObjectRecord } from '../../engine/base/page_record';
import { reviveRecord } from '../../engine/loading/revive_record';
import type { CanvasView } from '../canvas_view';
import { select } from '../selection/selection';
import { moveToFreePlace } from './avoid_overlap';

/** Returns the selected copy, or nothing for a record that can't be revived. */
export function pasteObject(
  view: CanvasView,
  record: ObjectRecord,
  zoomWhenCopied?: number | null,
): Promise<FabricObject | undefined> {
  return view.placementQueue.place(reviveRecord(record), (object) => {
    view.exitEditingModeOnActiveLabel();
    // Goes before the add, or the object's own box would be among the taken ones and push it
    // aside.
    moveToFreePlace(view, object, zoomWhenCopied);
    view._canvas.add(object);
    select(view, object);
  });
}
