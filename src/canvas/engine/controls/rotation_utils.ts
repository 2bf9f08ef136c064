import { type Canvas, FabricObject } from 'fabric';
import type { ValueOf } from '../../../basics/value_of';
import { wrapMethod } from '../base/fabric_internals';

export const ROTATION_DIRECTION = { CW: 1, CCW: -1 } as const;
export type RotationDirection = ValueOf<typeof ROTATION_DIRECTION>;

const DEFAULT_SNAP_ANGLE = 90;
const DEFAULT_THRESHOLD = 2;

/** Objects without a step of their own snap to right angles that are closer than this. */
const REACH_OF_RIGHT_ANGLES = 5;

/** An object fills the view in a direction if it differs by no more, in page units. */
const TOLERANCE = 10;

/** Moves an angle onto the nearest multiple of `snapAngle` when it is closer to it than `threshold`. */
export function getSnappedAngle(angle: number, snapAngle?: number, threshold?: number): number {
  const interval = snapAngle || DEFAULT_SNAP_ANGLE;
  const reach = threshold || DEFAULT_THRESHOLD;
  const beyond = ((angle % interval) + interval) % interval;
  if (beyond < reach) return angle - beyond;
  if (interval - beyond < reach) return angle + interval - beyond;
  return angle;
}

/** Turning an object, other than by its rotate control, snaps: to each multiple of its own step, or near right angles. */
export function customObjectRotate(): void {
  wrapMethod(
    FabricObject.prototype,
    'rotate',
    (rotate) =>
      function (this: FabricObject, angle) {
        const { snapAngle } = this;
        const reach = snapAngle ? snapAngle / 2 : REACH_OF_RIGHT_ANGLES;
        rotate.call(this, getSnappedAngle(angle, snapAngle, reach));
      },
  );
}

/** @public */
export function snapIfClose(object: FabricObject): void {
  const angle = getSnappedAngle(object.angle, object.snapAngle);
  if (angle === object.angle) return;
  object.rotate(angle);
  object.setCoords();
}

/** Turns an object by its own step. One that fills the view is fitted into it again. */
export function rotateObject(
  object: FabricObject,
  canvas: Canvas,
  recreateImplicitBounds: () => void,
  direction: RotationDirection = ROTATION_DIRECTION.CCW,
): void {
  snapIfClose(object);
  const { angle } = object;
  const step = object.snapAngle || DEFAULT_SNAP_ANGLE;
  const isRefit = step === 90 && angle % 90 === 0 && refitForTurn(object, canvas);
  object.rotate(angle + direction * step);
  object.setCoords();
  if (isRefit) recreateImplicitBounds();
  canvas.fire('object:modified', { target: object });
  canvas.requestRenderAll();
}

/** Centres and scales an object that fills the view for the quarter turn to come. Returns whether it does. */
function refitForTurn(object: FabricObject, canvas: Canvas): boolean {
  const viewWidth = canvas.width / canvas.getZoom();
  const viewHeight = canvas.height / canvas.getZoom();
  const { width, height } = object.getBoundingRect();
  const isFilling =
    Math.abs(viewWidth - width) <= TOLERANCE || Math.abs(viewHeight - height) <= TOLERANCE;
  if (!isFilling) return false;
  const factor = Math.min(viewWidth / height, viewHeight / width);
  object.set({ scaleX: object.scaleX * factor, scaleY: object.scaleY * factor });
  object.set({ originX: 'center', originY: 'center', left: 0, top: 0 });
  return true;
}
