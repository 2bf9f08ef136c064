import type { Canvas } from 'fabric';
import { internalsOf } from '../engine/fabric_internals';

interface Gestures {
  _isCurrentlyDrawing?: boolean;
  _currentTransform?: unknown;
}

/** Whether a stroke is under way. */
export function isDrawing(canvas: Canvas): boolean {
  return Boolean(internalsOf<Gestures>(canvas)._isCurrentlyDrawing);
}

/** Ends a stroke or a drag that is under way, as if the finger were lifted now. */
export function finishGesture(canvas: Canvas): void {
  if (!isDrawing(canvas) && !internalsOf<Gestures>(canvas)._currentTransform) return;
  if (canvas.mainTouchId === undefined) canvas._onMouseUp(new MouseEvent('mouseup'));
  else canvas._onTouchEnd(new TouchEvent('touchend'));
}
