/*
 * Wraps methods of Fabric's canvas prototype so that a stroke keeps to the touch whose identifier
 * is in `mainTouchId`. A touch that starts a stroke sets this id; moves and lifts then look for it
 * among the changed touches and leave the event to Fabric where it is missing.
 */
import { Canvas, type FabricObject, Point, type TPointerEvent, util } from 'fabric';
import { internalsOf, wrapMethod } from '../base/fabric_internals';
import { GroupingPencilBrush } from './grouping_pencil_brush';
import { isDrawing } from './stroke_targets';

declare module 'fabric' {
  interface Canvas {
    /** The video whose play button is being pressed. */
    _playVideoTarget?: FabricObject | null;
  }
}

interface CanvasInternals {
  _getPointerImpl(event: TPointerEvent, isInViewport?: boolean): Point;
}

/** One finger draws. A hand may rest on the canvas meanwhile, or have done so before. */
export function customMouseEventHandlers(): void {
  wrapMethod(
    Canvas.prototype,
    '_onMouseDownInDrawingMode',
    (startStroke) =>
      function (this: Canvas, event) {
        const { freeDrawingBrush: brush } = this;
        // A further finger is reported to the brush, but the return below keeps it from restarting
        // the stroke or taking over `mainTouchId`.
        if (isDrawing(this) && brush instanceof GroupingPencilBrush) brush.fingers.join(event);
        if (this._playVideoTarget || isDrawing(this)) return;
        // The old id may belong to a resting hand: if touch 0 is down and touch 1 lands, the
        // stroke must follow 1.
        if ('changedTouches' in event) this.mainTouchId = event.changedTouches[0]?.identifier;
        startStroke.call(this, event);
      },
  );

  // Fabric would wait until the last finger is lifted.
  wrapMethod(
    Canvas.prototype,
    '_onTouchEnd',
    (end) =>
      function (this: Canvas, event) {
        const isOneOfMany = event.touches.length > 0;
        // `touches` lists the fingers still down. The last one to lift goes through Fabric's own
        // handler.
        if (isDrawing(this) && isOneOfMany && mainTouchOf(this, event)) this.__onMouseUp(event);
        else end.call(this, event);
      },
  );

  followMainTouch();
}

/** When several fingers move at once, Fabric takes the first for the one that counts. */
function followMainTouch(): void {
  wrapMethod(
    Canvas.prototype,
    '_isMainEvent',
    (isMain) =>
      function (this: Canvas, event) {
        return mainTouchOf(this, event) !== undefined || isMain.call(this, event);
      },
  );

  wrapMethod(
    internalsOf<CanvasInternals>(Canvas.prototype),
    '_getPointerImpl',
    (getPointer) =>
      function (this: Canvas, event, isInViewport) {
        const main = mainTouchOf(this, event);
        const first = 'changedTouches' in event && event.changedTouches[0];
        if (!main || !first || main === first) return getPointer.call(this, event, isInViewport);
        const fromFirst = new Point(main.clientX - first.clientX, main.clientY - first.clientY);
        // The distance between the touches is in screen pixels, so it is added before the zoom is
        // undone: at zoom 2, 400 pixels are 200 units of the page.
        const point = getPointer.call(this, event, true).add(fromFirst);
        return isInViewport ? point : point.transform(util.invertTransform(this.viewportTransform));
      },
  );
}

function mainTouchOf({ mainTouchId }: Canvas, event: TPointerEvent): Touch | undefined {
  // A mouse event has no changed touches, so nothing is found and the callers fall back.
  const touches = 'changedTouches' in event ? [...event.changedTouches] : [];
  return touches.find(({ identifier }) => identifier === mainTouchId);
}
