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
        const { _isCurrentlyDrawing } = internalsOf<DrawingCanvas>(this);
        const isPointOfStroke =
          this.isDrawingMode && _isCurrentlyDrawing && /^(mouse|touch|pointer)move$/.test(e.type);
        return isPointOfStroke
          ? { subTargets: [], currentSubTargets: [] }
          : findTarget.call(this, e);
      },
  );
}
