import type { Canvas } from 'fabric';
import { isDrawing } from '../engine/brushes/stroke_targets';

/** Ends a stroke or a drag that is in progress, as if the finger were lifted now. */
export function finishGesture(canvas: Canvas): void {
  if (!isDrawing(canvas) && !canvas._currentTransform) return;
  if (canvas.mainTouchId === undefined) canvas._onMouseUp(new MouseEvent('mouseup'));
  else canvas._onTouchEnd(new TouchEvent('touchend'));
}
