import { Canvas } from 'fabric';
import { internalsOf, wrapMethod } from './fabric_internals';

interface DrawingCanvas {
  _isCurrentlyDrawing?: boolean;
}

/** While a stroke is drawn, its points have no target: looking for one would take longer than drawing. */
export function customFindTarget(): void {
  wrapMethod(
    Canvas.prototype,
    'findTarget',
    (findTarget) =>
      function (this: Canvas, e) {
        const isDrawing =
          this.isDrawingMode && internalsOf<DrawingCanvas>(this)._isCurrentlyDrawing;
        return isDrawing && e.type.endsWith('move')
          ? { subTargets: [], currentSubTargets: [] }
          : findTarget.call(this, e);
      },
  );
}
