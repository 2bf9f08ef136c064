import type { Textbox } from 'fabric';
import { internalsOf } from '../../engine/base/fabric_internals';
import { LABEL_EMPTY_PLACEHOLDER } from '../../engine/base/saved_keys';
import type { CanvasView } from '../canvas_view';
import { takeFocusBack } from '../keyboard/canvas_focus';
import { editInHost } from './host_label_editor';

/** What Fabric changes while a label is written in, and puts back afterwards. */
interface EditingLook {
  _savedProps?: Pick<Textbox, 'borderColor' | 'lockMovementX' | 'lockMovementY'> & {
    defaultCursor: string;
    moveCursor: string;
  };
  _setEditingProps(): void;
}

export function isEmptyLabel({ text }: Textbox): boolean {
  return text === '' || text === LABEL_EMPTY_PLACEHOLDER;
}

/** With the cursor after the last letter, wherever the label was tapped. */
export function startEditing(label: Textbox): void {
  label.selectionStart = label._text.length;
  label.selectionEnd = label._text.length;
  label.enterEditing();
}

export function handleEditingEntered(view: CanvasView, label: Textbox): void {
  view.props.onTextEditingEntered?.({ target: label });
  if (view._canvas.implementsCustomTextEditing) void editInHost(view, label);
  else updateEditingLook(view, label);
}

export function handleTextChanged(view: CanvasView, label: Textbox): void {
  updateEditingLook(view, label);
  // A label that stays has to keep a line.
  if (label.text === '' && label.orvaneTextboxIsModified)
    label.set('text', LABEL_EMPTY_PLACEHOLDER);
}

/** An empty label stays only if it was changed in some way: it is then a box that somebody wants. */
export function handleEditingExited(view: CanvasView, label: Textbox): void {
  if (!isEmptyLabel(label)) view.menus.show();
  else if (label.orvaneTextboxIsModified) view.deselectActiveObjects();
  // Fabric is not done with it yet.
  else setTimeout(() => removeUnwritten(view, label));
  takeFocusBack(view);
}

/** For when the page is read next: a label that nobody wrote in goes now, or its empty box would be in the picture. */
export function finishEditing(view: CanvasView): void {
  const label = view.getActiveLabel();
  const isUnwritten = label?.isEditing && label.orvaneGetAllowsMovingWhileEditing();
  view._canvas.textEditingManager.exitTextEditing();
  if (label && isUnwritten) removeUnwritten(view, label);
}

function removeUnwritten(view: CanvasView, label: Textbox): void {
  // A dialog that is open may give it a description yet.
  if (view.updates.isSuspended || view.reportOpenDialog) return;
  if (!label.isEditing && isEmptyLabel(label)) view._canvas.remove(label);
}

/** Until its first letter a new label can be moved and resized while its cursor blinks. */
function updateEditingLook(view: CanvasView, label: Textbox): void {
  const look = internalsOf<EditingLook>(label);
  if (label.orvaneGetAllowsMovingWhileEditing() && look._savedProps) {
    const { defaultCursor, moveCursor, borderColor, lockMovementX, lockMovementY } =
      look._savedProps;
    Object.assign(view._canvas, { defaultCursor, moveCursor });
    Object.assign(label, { borderColor, lockMovementX, lockMovementY, hasControls: true });
  } else {
    look._setEditingProps();
    view.menus.hide();
  }
}
