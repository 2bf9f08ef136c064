import { Canvas, type FabricObject } from 'fabric';
import { internalsOf, wrapMethod } from './fabric_internals';

declare module 'fabric' {
  interface Canvas {
    /** The video whose play button is being pressed. */
    _playVideoTarget?: FabricObject | null;
    /** The touch that draws the stroke in progress. */
    _currentDrawingTouchIdentifier?: number;
  }
}

interface DrawingCanvas {
  _isCurrentlyDrawing?: boolean;
}

/** One finger draws. Others may rest on the canvas or tap it meanwhile. */
export function customMouseEventHandlers(): void {
  wrapMethod(
    Canvas.prototype,
    '_onMouseDownInDrawingMode',
    (startStroke) =>
      function (this: Canvas, event) {
        if (this._playVideoTarget || internalsOf<DrawingCanvas>(this)._isCurrentlyDrawing) return;
        if ('changedTouches' in event) {
          // A hand that rests on the canvas came first and is the library's main touch.
          this.mainTouchId = event.changedTouches[0]?.identifier;
          this._currentDrawingTouchIdentifier = this.mainTouchId;
        }
        startStroke.call(this, event);
      },
  );

  wrapMethod(
    Canvas.prototype,
    '_onMouseUpInDrawingMode',
    (endStroke) =>
      function (this: Canvas, event) {
        endStroke.call(this, event);
        this._currentDrawingTouchIdentifier = undefined;
      },
  );

  // The library takes the last finger that is lifted for the one that ends the stroke.
  wrapMethod(
    Canvas.prototype,
    '_onTouchEnd',
    (end) =>
      function (this: Canvas, event) {
        const isDrawingFinger = [...event.changedTouches].some(
          ({ identifier }) => identifier === this._currentDrawingTouchIdentifier,
        );
        if (isDrawingFinger && event.touches.length > 0) this.__onMouseUp(event);
        else end.call(this, event);
      },
  );
}
