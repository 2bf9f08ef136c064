import { Canvas, controlsUtils, Point, type TPointerEvent, type Transform, util } from 'fabric';
import { wrapMethod } from '../base/fabric_internals';
import type { ResizeTransform } from './resizing';

type Fingers = [Touch, Touch];

type GestureTransform = ResizeTransform & {
  /** The two touches as they began, and where the object was then. */
  gesture?: { fingers: Fingers; center: Point; angle: number };
};

/**
 * Two fingers on the canvas carry, size and turn the object that the first is on. Once one of them is
 * gone the other doesn't drag the object on, since it would jump.
 */
export function customGesturesRenderer(): void {
  wrapMethod(
    Canvas.prototype,
    '_onTouchStart',
    (start) =>
      function (this: Canvas, event) {
        start.call(this, event);
        // A label that is being written shows no handles, and keeps its size.
        const transform = this._currentTransform?.target.hasControls && this._currentTransform;
        const [first, second] = [...event.touches].filter(
          ({ target }) => target === this.upperCanvasEl,
        );
        if (transform && first && second && !fingersOf(transform, event)) {
          beginGesture(transform, [first, second]);
        }
      },
  );

  // Either finger may be the one that moves.
  wrapMethod(
    Canvas.prototype,
    '_isMainEvent',
    (isMain) =>
      function (this: Canvas, event) {
        const isOfGesture = event.type === 'touchmove' && fingersOf(this._currentTransform, event);
        return Boolean(isOfGesture) || isMain.call(this, event);
      },
  );

  wrapMethod(
    Canvas.prototype,
    '_transformObject',
    (followPointer) =>
      function (this: Canvas, event) {
        const transform = this._currentTransform as GestureTransform;
        const fingers = fingersOf(transform, event);
        if (!transform.gesture) {
          followPointer.call(this, event);
        } else if (fingers) {
          followFingers(transform, fingers, this.getZoom());
          this._performTransformAction(event, transform, this.getScenePoint(event));
          if (transform.actionPerformed) this.requestRenderAll();
        }
      },
  );
}

/** The fingers of a gesture where they are now, as long as both are down. */
function fingersOf(transform: GestureTransform | null, event: TPointerEvent): Fingers | undefined {
  const touches = 'touches' in event ? [...event.touches] : [];
  const [first, second] = (transform?.gesture?.fingers ?? []).map(({ identifier }) =>
    touches.find((touch) => touch.identifier === identifier),
  );
  return first && second && [first, second];
}

function beginGesture(transform: GestureTransform, fingers: Fingers): void {
  const { target } = transform;
  const { angle, width, height, scaleX, scaleY } = target;
  const gesture = { fingers, angle, center: target.getCenterPoint() };
  const around = { originX: 'center', originY: 'center' };
  Object.assign(transform, { gesture, width, height, scaleX, scaleY, ...around });
}

/** Prepares the step that the canvas is about to take. */
function followFingers(transform: GestureTransform, fingers: Fingers, zoom: number): void {
  const { gesture } = transform;
  if (!gesture) return;
  const from = spanBetween(gesture.fingers);
  const to = spanBetween(fingers);
  const scale = Math.hypot(to.x, to.y) / Math.hypot(from.x, from.y);
  const turn = Math.atan2(from.x * to.y - from.y * to.x, from.x * to.x + from.y * to.y);
  const move = to.middle.subtract(from.middle).scalarDivide(zoom);
  transform.gestureScale = scale;
  transform.action = Math.abs(turn) > Math.abs(Math.log(scale)) ? 'rotate' : 'scale';
  transform.actionHandler = (event, { target }, x, y) => {
    const isSized = target.controls.br?.actionHandler(event, transform, x, y);
    const isTurned = rotateTo(gesture.angle + util.radiansToDegrees(turn))(event, transform, x, y);
    const isCarried = !target.lockMovementX && !target.lockMovementY;
    if (isCarried) target.setPositionByOrigin(gesture.center.add(move), 'center', 'center');
    return isSized || isTurned || isCarried;
  };
}

function rotateTo(angle: number) {
  return controlsUtils.wrapWithFireEvent('rotating', (_event, { target }: Transform) => {
    const before = target.angle;
    if (!target.lockRotation) target.rotate(angle);
    return target.angle !== before;
  });
}

function spanBetween([first, second]: Fingers) {
  const a = new Point(first.clientX, first.clientY);
  const b = new Point(second.clientX, second.clientY);
  return { x: b.x - a.x, y: b.y - a.y, middle: a.midPointFrom(b) };
}
