import { type CanvasEvents, type FabricObject, Textbox } from 'fabric';
import { internalsOf } from '../engine/base/fabric_internals';
import { isGroupOfType, ORVANE_GROUP_TYPE } from '../engine/base/saved_keys';
import type { CanvasView } from './canvas_view';
import { clipObjectToBounds } from './page_edges';
import { reportChange } from './report_changes';
import { giveDefaultLock } from './settle_page';

/** What the view does about each event of its canvas. What happens while updates are suspended is dropped. */
export function subscribeToCanvas(view: CanvasView): void {
  const on = <Name extends keyof CanvasEvents>(
    name: Name,
    handle: (event: CanvasEvents[Name]) => void,
  ) =>
    view._canvas.on(name, (event) => {
      if (!view.updates.isSuspended) handle(event);
    });

  on('object:added', ({ target }) => handleAdded(view, target));
  on('object:modified', ({ target }) => handleModified(view, target));
  on('object:removed', ({ target }) => handleRemoved(view, target));
  on('orvane_eraser:erase', () => reportChange(view));
}

function handleAdded(view: CanvasView, target: FabricObject): void {
  // A new layer is empty: its first stroke comes with an event of its own.
  if (isGroupOfType(target, ORVANE_GROUP_TYPE.DRAWING)) return;
  view.props.onObjectModified?.({ target });
  countLabels(view, target, 1);
  giveDefaultLock(view, target);
  clipObjectToBounds(view, target);
  reportChange(view);
}

function handleModified(view: CanvasView, target: FabricObject): void {
  clipObjectToBounds(view, target);
  if (target instanceof Textbox) {
    target.orvaneTextboxIsModified = true;
    // What was written so far is told with this, and not once more when the writing ends.
    internalsOf<{ _textBeforeEdit: string }>(target)._textBeforeEdit = target.text;
  }
  view.props.onObjectModified?.({ target });
  reportChange(view);
}

function handleRemoved(view: CanvasView, target: FabricObject): void {
  view.props.onObjectModified?.({ target });
  countLabels(view, target, -1);
  reportChange(view);
}

function countLabels({ _canvas: canvas }: CanvasView, target: FabricObject, change: number): void {
  if (target instanceof Textbox) {
    canvas.orvaneNumberOfLabels = (canvas.orvaneNumberOfLabels ?? 0) + change;
  }
}
