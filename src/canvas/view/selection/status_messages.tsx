/*
 * Shows short messages about the selected object and runs its accessibility dialog. Lock changes,
 * blocked edits and a closed dialog with changes all end in showMessage, which writes one field of
 * the interaction state, so a later message replaces or clears an earlier one. Edits made in the
 * dialog are announced on the canvas as object:modified.
 */
import { type CanvasEvents, type FabricObject, Textbox } from 'fabric';
import type { ComponentType } from 'react';
import { Modal } from '../../../library/dialogs/modal';
import { LOCK_STATUS, type LockStatus } from '../../engine/base/saved_keys';
import type { CanvasView } from '../canvas_view';
import { startEditing } from '../labels/label_editing';

/** In milliseconds. Advice takes longer to read than a notice. */
const NOTICE_DURATION = 2000;
const ADVICE_DURATION = 3000;

const LOCK_NOTICES: Record<string, string> = {
  [LOCK_STATUS.LOCKED]: 'Locked',
  [LOCK_STATUS.UNLOCKED]: 'Unlocked',
};

/**
 * Searched from the top, and the first match wins: "scaleX" contains "scale" and gives "Unlock to
 * resize". An action that matches nothing has no text, which showMessage stores as null.
 */
const UNLOCK_ADVICE: [action: RegExp, text: string][] = [
  [/^(drag|nudge)$/, 'Unlock to move'],
  [/scale|resiz/, 'Unlock to resize'],
  [/^rotate$/, 'Unlock to rotate'],
  [/^editText$/, 'Unlock to edit'],
];

export function announceLockStatus(view: CanvasView, status: LockStatus): void {
  showMessage(view, status && LOCK_NOTICES[status], NOTICE_DURATION);
  view.props.onActiveObjectLockStatusChanged?.();
}

export function adviseToUnlock(
  view: CanvasView,
  { target, action, isSignificant }: CanvasEvents['orvaneLock:editBlocked'],
): void {
  if (!isSignificant || target.orvaneLockStatus === LOCK_STATUS.ALLOW_MOVE_ONLY) return;
  // Advice never replaces a message that is still in the state, so repeated blocked events don't
  // set it again.
  if (view.interaction.state.activeObjectStatusMessage) return;
  const [, text] = UNLOCK_ADVICE.find(([pattern]) => pattern.test(action)) ?? [];
  showMessage(view, text, ADVICE_DURATION);
}

/** The dialog writes into the object, and tells each time that it did. */
export interface AccessibilityDialogProps {
  fabricObject: FabricObject;
  onUpdateFabricObject(): void;
  removeModal(): void;
}

/** All that was changed in the dialog is one change, reported as it closes or the app is left. */
export async function showAccessibilitySettings(
  view: CanvasView,
  target: FabricObject,
  Dialog: ComponentType<AccessibilityDialogProps>,
): Promise<void> {
  let isChanged = false;
  // True while nothing waits to be reported. Edit, report, edit, close fires the event twice; a
  // second report with no edit between does nothing.
  let isReported = true;
  const noteChange = () => {
    isChanged = true;
    isReported = false;
  };
  const report = () => {
    if (isReported) return;
    isReported = true;
    view._canvas.fire('object:modified', { target });
  };
  // Noted before the dialog opens, as the label may have left editing by the time it closes.
  const label = target instanceof Textbox && target.isEditing ? target : undefined;
  view.reportOpenDialog = report;
  await Modal.appendToDOMWithPromise((close) => (
    <Dialog fabricObject={target} onUpdateFabricObject={noteChange} removeModal={() => close()} />
  ));
  view.reportOpenDialog = undefined;
  report();
  if (label?.canvas) startEditing(label);
  if (isChanged) showMessage(view, 'Accessibility Updated', NOTICE_DURATION);
}

function showMessage({ interaction }: CanvasView, text: string | undefined, duration: number) {
  interaction.setState({ activeObjectStatusMessage: text ? { text, duration } : null });
}
