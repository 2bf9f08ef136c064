import { Canvas } from 'fabric';
import { internalsOf, wrapMethod } from '../base/fabric_internals';

/** Whether a stroke is in progress. */
export function isDrawing(canvas: Canvas): boolean {
  const { _isCurrentlyDrawing } = internalsOf<{ _isCurrentlyDrawing?: boolean }>(canvas);
  return canvas.isDrawingMode && _isCurrentlyDrawing === true;
}

/** Settles once no stroke is in progress. */
export async function whenStrokeEnds(canvas: Canvas): Promise<void> {
  while (isDrawing(canvas)) await new Promise((ended) => canvas.once('mouse:up', ended));
}

/** Spares a stroke in progress the search for the object under the finger, which takes longer than drawing. */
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
