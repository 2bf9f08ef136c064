import { Canvas } from 'fabric';
import { internalsOf, wrapMethod } from '../base/fabric_internals';

/** Whether a stroke is in progress. */
export function isDrawing(canvas: Canvas): boolean {
  const { _isCurrentlyDrawing } = internalsOf<{ _isCurrentlyDrawing?: boolean }>(canvas);
  return canvas.isDrawingMode && _isCurrentlyDrawing === true;
}

/** While a stroke is drawn, its points have no target: looking for one would take longer than drawing. */
export function customFindTarget(): void {
  wrapMethod(
    Canvas.prototype,
    'findTarget',
    (findTarget) =>
      function (this: Canvas, e) {
        return isDrawing(this) && e.type.endsWith('move')
          ? { subTargets: [], currentSubTargets: [] }
          : findTarget.call(this, e);
      },
  );
}
