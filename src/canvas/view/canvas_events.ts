/*
 * Connects a view to the events of its canvas. Selection, transform, mouse and text events go
 * straight to handlers elsewhere, while additions, changes and removals are handled here. Those
 * three tell the owner through `onObjectModified`, keep the number of labels and the clips up to
 * date, and report the change.
 */
import { type CanvasEvents, type FabricObject, Textbox } from 'fabric';
import { internalsOf } from '../engine/base/fabric_internals';
import { isGroupOfType, ORVANE_GROUP_TYPE } from '../engine/base/saved_keys';
import type { CanvasView } from './canvas_view';
import { dropFocus } from './keyboard/canvas_focus';
import {
  handleEditingEntered,
  handleEditingExited,
  handleTextChanged,
} from './labels/label_editing';
import { clipObjectToBounds } from './page/page_edges';
import { giveDefaultLock } from './page/settle_page';
import { reportChange } from './report_changes';
import { Presses } from './selection/presses';
import { handleDeselected, handleSelected } from './selection/selection';
import { adviseToUnlock } from './selection/status_messages';
import { handleMoving, handleRotating, handleScaling } from './selection/transforms';

/** What the view does about each event of its canvas. What happens while updates are suspended is dropped. */
export function subscribeToCanvas(view: CanvasView): void {
  // The names are typed by Fabric's event map, so each handler gets the event that belongs to its
  // name.
  const on = <Name extends keyof CanvasEvents>(
    name: Name,
    handle: (event: CanvasEvents[Name]) => void,
  ) =>
    view._canvas.on(name, (event) => {
      // Asked at each event, not once when subscribing, so suspending works at any time. Dropped
      // events are not made up for later.
      if (!view.updates.isSuspended) handle(event);
    });

  on('object:added', ({ target }) => handleAdded(view, target));
  on('object:modified', ({ target }) => handleModified(view, target));
  on('object:removed', ({ target }) => handleRemoved(view, target));
  on('orvane_eraser:erase', () => reportChange(view));

  on('selection:created', (event) => handleSelected(view, event));
  on('selection:updated', (event) => handleSelected(view, event));
  on('selection:cleared', (event) => handleDeselected(view, event));

  on('object:moving', ({ target }) => handleMoving(view, target));
  on('object:scaling', ({ target }) => handleScaling(view, target));
  on('object:resizing', ({ target }) => handleScaling(view, target));
  on('object:skewing', ({ target }) => handleScaling(view, target));
  on('object:rotating', ({ target }) => handleRotating(view, target));
  on('orvaneLock:editBlocked', (event) => adviseToUnlock(view, event));

  // One instance serves all four mouse events, so a press and its release meet the same object.
  const presses = new Presses(view);
  on('mouse:down:before', (event) => presses.beforeDown(event));
  on('mouse:down', (event) => presses.down(event));
  on('mouse:up:before', (event) => presses.beforeUp(event));
  on('mouse:dblclick', (event) => presses.doubleClick(event));
  on('mouse:wheel', ({ e }) => view.wheel.turn(e));

  on('text:editing:entered', ({ target }) => handleEditingEntered(view, target as Textbox));
  on('text:changed', ({ target }) => handleTextChanged(view, target as Textbox));
  on('text:editing:exited', ({ target }) => handleEditingExited(view, target as Textbox));
}

/**
 * The owner hears of the object before it gets its default lock and its clip; handleModified clips
 * first and tells afterwards.
 */
function handleAdded(view: CanvasView, target: FabricObject): void {
  // A new layer is empty: its first stroke comes with an event of its own.
  if (isGroupOfType(target, ORVANE_GROUP_TYPE.DRAWING)) return;
  view.props.onObjectModified?.({ target });
  countLabels(view, target, 1);
  giveDefaultLock(view, target);
  clipObjectToBounds(view, target);
  reportChange(view);
}

/**
 * The deep search also accepts a target that lies inside a group on the canvas.
 */
function handleModified(view: CanvasView, target: FabricObject): void {
  // Somebody held on to it, for an upload perhaps, and its page was left meanwhile.
  if (!view._canvas.contains(target, true)) return;
  clipObjectToBounds(view, target);
  if (target instanceof Textbox) {
    target.orvaneTextboxIsModified = true;
    // What was written so far is told with this, and not once more when the writing ends.
    internalsOf<{ _textBeforeEdit: string }>(target)._textBeforeEdit = target.text;
  }
  view.props.onObjectModified?.({ target });
  reportChange(view);
  view.menus.showContextMenu();
  view.interaction.invalidate();
}

function handleRemoved(view: CanvasView, target: FabricObject): void {
  view.props.onObjectModified?.({ target });
  countLabels(view, target, -1);
  reportChange(view);
  // An object that has left the canvas must not stay the focused one.
  if (target === view.getFocusedObject()) dropFocus(view);
  view.interaction.invalidate();
}

/**
 * `change` is 1 for an addition and -1 for a removal, and an unset count starts at 0. Only the
 * target itself is looked at, so a group that holds a text box changes nothing.
 */
function countLabels({ _canvas: canvas }: CanvasView, target: FabricObject, change: number): void {
  if (target instanceof Textbox) {
    canvas.orvaneNumberOfLabels = (canvas.orvaneNumberOfLabels ?? 0) + change;
  }
}
