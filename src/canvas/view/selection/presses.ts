import { type CanvasEvents, type FabricObject, Textbox, type Transform } from 'fabric';
import { internalsOf } from '../../engine/base/fabric_internals';
import {
  maintainSoftKeyboardFocusOn,
  showSoftKeyboardFor,
} from '../../engine/labels/soft_keyboard';
import { LockUtils } from '../../engine/locking/lock_utils';
import { OrvaneVideo } from '../../engine/objects/orvane_fabric_video';
import type { CanvasView } from '../canvas_view';
import { startEditing } from '../labels/label_editing';
import { playVideo } from '../videos';
import { select } from './selection';

/** A drag that is no longer than this either way, in pixels of the canvas, was meant as a click. */
const CLICK_TOLERANCE = 10;

/** A longer press on the rotate control, in milliseconds, was a drag. */
const LONGEST_ROTATE_TAP = 200;

const SECONDARY_BUTTON = 2;

/** What a press on the canvas means besides what Fabric makes of it: drawing, selecting and dragging. */
export class Presses {
  private pressedAt = 0;

  constructor(private readonly view: CanvasView) {}

  beforeDown({ e, target, scenePoint }: CanvasEvents['mouse:down:before']): void {
    const { _canvas: canvas, interaction, props } = this.view;
    this.pressedAt = e.timeStamp;
    if (canvas.isDrawingMode) this.view.lastStrokeBeganAt = performance.now();
    const isOnPlayButton = target instanceof OrvaneVideo && target.isPointInPlayButton(scenePoint);
    canvas._playVideoTarget = isOnPlayButton ? target : null;
    if (target instanceof Textbox && !target.isEditing) target.selectable = true;
    if (props.pen.mode !== 'select') interaction.setState({ isDrawingOnCanvas: true });
  }

  down({ e, target }: CanvasEvents['mouse:down']): void {
    const { view } = this;
    if (target && asksForMenu(e) && !view._canvas.isDrawingMode) {
      e.stopPropagation();
      select(view, target);
      view.menus.changeMode('open');
    }
    view.interaction.setState({ usingKeyboardNavigation: false });
  }

  beforeUp({ e, target, transform, scenePoint }: CanvasEvents['mouse:up:before']): void {
    const { view } = this;
    view.interaction.setState({ isDrawingOnCanvas: false, shouldActionButtonsShow: true });
    if (transform?.corner === 'mtr') {
      if (e.timeStamp - this.pressedAt > LONGEST_ROTATE_TAP) return;
      e.stopPropagation();
      // What a trembling finger turned is no change of its own.
      transform.actionPerformed = false;
      view.rotateObject(transform.target);
    } else if (asksForMenu(e)) {
      // Fabric would start writing, which closes the menu.
      if (target instanceof Textbox) pressStateOf(target).selected = target.isEditing;
      // If another menu was open, this press beside it has just closed both.
      if (target && target === view.getActiveObject()) view.menus.changeMode('open');
    } else if (target instanceof Textbox) {
      activateLabel(view, target, e, isClick(transform, view._canvas.getZoom()));
    } else if (target instanceof OrvaneVideo && target === view._canvas._playVideoTarget) {
      const isMeant = isClick(transform, view._canvas.getZoom());
      if (isMeant && target.isPointInPlayButton(scenePoint)) playVideo(view, target, e);
    }
  }

  doubleClick({ target, viewportPoint }: CanvasEvents['mouse:dblclick']): void {
    const { view } = this;
    const isTaken = view.getActiveLabel() || target instanceof OrvaneVideo;
    if (view.props.drawingMode === 'select' && !isTaken) view.addLabel(viewportPoint);
  }
}

/** What Space or Enter does to the selected object. */
export function activateByKey(view: CanvasView, target: FabricObject, event: KeyboardEvent): void {
  if (target instanceof Textbox) {
    Object.assign(target, { selected: true, orvaneWasSelected: true });
    activateLabel(view, target, event, true);
  } else if (target instanceof OrvaneVideo) {
    playVideo(view, target, event);
  }
}

/** The first tap selects a label and the second starts writing. A new one takes the keyboard at once. */
function activateLabel(view: CanvasView, label: Textbox, event: Event, isClick: boolean): void {
  const { _canvas: canvas } = view;
  if (canvas.isDrawingMode) return;
  if (label.orvaneWasSelected && !LockUtils.objectIsActionable(label)) {
    canvas.fire('orvaneLock:editBlocked', {
      target: label,
      action: 'editText',
      isSignificant: true,
    });
  }
  if (canvas.implementsCustomTextEditing || !label.editable) return;
  if (isClick && (pressStateOf(label).selected || label.orvaneGetAllowsMovingWhileEditing())) {
    if (!label.isEditing) startEditing(label);
    showSoftKeyboardFor(label, event);
  } else {
    maintainSoftKeyboardFocusOn(label, event);
  }
}

/** `selected`: the press in progress is for the label's text. */
const pressStateOf = (label: Textbox) => internalsOf<{ selected?: boolean }>(label);

function asksForMenu(event: Event): boolean {
  if (!(event instanceof MouseEvent)) return false;
  return event.button === SECONDARY_BUTTON || (event.button === 0 && event.altKey);
}

function isClick(transform: Transform | null | undefined, zoom: number): boolean {
  if (!transform?.actionPerformed) return true;
  const { action, target, original } = transform;
  const distance = Math.max(
    Math.abs(target.left - original.left),
    Math.abs(target.top - original.top),
  );
  // Whole pixels come back from page units with a rounding error.
  return action === 'drag' && Math.round(distance * zoom) <= CLICK_TOLERANCE;
}
