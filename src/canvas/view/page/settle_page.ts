import type { FabricObject, Textbox } from 'fabric';
import type { FabricData } from '../../engine/base/page_record';
import { LockUtils } from '../../engine/locking/lock_utils';
import type { CanvasView } from '../canvas_view';
import { isEmptyLabel } from '../labels/label_editing';
import { resizeCanvas } from './canvas_size';
import { setViewportToBounds } from './page_edges';

/** What a page needs once its objects are on the canvas. */
export function settlePage(view: CanvasView, { objects }: FabricData): void {
  const { _canvas: canvas } = view;
  canvas.orvaneNumberOfLabels = objects.filter(({ type }) => type === 'textbox').length;
  // What goes must not count for the size of the page.
  for (const label of canvas.getObjects('textbox') as Textbox[]) {
    if (isKept(label)) label.set('visible', true);
    else canvas.remove(label);
  }
  resizeCanvas(view);
  setViewportToBounds(view);
  for (const object of canvas.getObjects()) giveDefaultLock(view, object);
}

/** The lock that an object has when it arrives on a page. */
export function giveDefaultLock(view: CanvasView, object: FabricObject): void {
  const page = view._canvasViewportManager.getVirtualDimensions();
  const status = LockUtils.defaultLockStatusForObject(object, page);
  if (status || object.orvaneLockStatus) LockUtils.setLockStatusForObject(object, status);
}

/** A label that nobody has typed into or moved is not worth keeping. */
function isKept(label: Textbox): boolean {
  return !isEmptyLabel(label) || label.orvaneTextboxIsModified === true;
}
