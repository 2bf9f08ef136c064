import { Canvas, type Control, controlsUtils, Point, Textbox, type Transform, util } from 'fabric';
import { wrapMethod } from '../base/fabric_internals';

/**
 * A drag of a handle, or a gesture of two fingers: then `gestureScale` says how far they have
 * spread since they came down. `grip` leads from the handle to where it was taken, in page units.
 */
export type ResizeTransform = Transform & { gestureScale?: number; grip?: Point };

/** A handle at the side of an object pulls at its width or its height alone. */
export interface PulledSize {
  width?: number;
  height?: number;
}

type Target = Transform['target'];

/** A label is pulled to a size, never stretched; its text may make it higher. */
export function customCanvasSetObjectScale(): void {
  const { ml, mr, mb } = Textbox.createControls().controls;
  for (const control of [ml, mr, mb]) {
    pullSizeBy(control as Control, (label, { width, height }) => {
      label.set(
        width === undefined
          ? { minHeight: Math.max(height ?? 0, 0) }
          : { width: Math.max(width, 1) },
      );
    });
  }

  // The Shift key frees the proportions of other objects.
  wrapMethod(
    Canvas.prototype,
    '_performTransformAction',
    (perform) =>
      function (this: Canvas, event, transform, pointer) {
        const { uniScaleKey } = this;
        if (transform.target.lockUniScaling) this.uniScaleKey = null;
        perform.call(this, event, transform, pointer.subtract(gripOf(transform)));
        this.uniScaleKey = uniScaleKey;
      },
  );
}

/** A handle may be taken well beside it. A small object would leap under the finger. */
function gripOf(transform: ResizeTransform): Point {
  const { corner, target, ex, ey } = transform;
  const handle = corner === 'mtr' ? undefined : target.oCoords[corner];
  const toPage = util.invertTransform(target.getViewportTransform());
  transform.grip ??= handle ? new Point(ex, ey).subtract(handle.transform(toPage)) : new Point();
  return transform.grip;
}

/** Has a handle change the size of objects and not their scale. */
export function pullSizeBy(
  control: Control,
  takeOn: (object: Target, size: PulledSize) => void,
): void {
  const { scaleCursorStyleHandler, wrapWithFireEvent, wrapWithFixedAnchor } = controlsUtils;
  control.actionHandler = wrapWithFireEvent(
    'scaling',
    wrapWithFixedAnchor((_event, transform, x, y) => {
      const { target } = transform;
      if (target.lockScalingX || target.lockScalingY) return false;
      const sizes = () => [target.width, target.height, target.get('minHeight')];
      const before = sizes();
      takeOn(target, pulledSize(control, transform, new Point(x, y)));
      return sizes().some((size, index) => size !== before[index]);
    }),
  );
  control.getActionName = () => 'scale';
  control.cursorStyleHandler = scaleCursorStyleHandler;
}

/** The size that brings the handle under the pointer: below zero when that is beyond the other side. */
function pulledSize(control: Control, transform: ResizeTransform, pointer: Point): PulledSize {
  const { target, originX, originY, gestureScale } = transform;
  if (gestureScale) {
    return { width: transform.width * gestureScale, height: transform.height * gestureScale };
  }
  const isCentered = originX === 'center' && originY === 'center';
  const padding = target.padding / (target.canvas?.getZoom() ?? 1);
  const { x: width, y: height } = pointer
    .subtract(target.getPositionByOrigin(originX, originY))
    .rotate(util.degreesToRadians(-target.angle))
    .multiply(new Point(Math.sign(control.x), Math.sign(control.y)))
    .scalarSubtract(padding)
    .scalarMultiply(isCentered ? 2 : 1)
    .divide(new Point(target.scaleX, target.scaleY))
    .scalarSubtract(target.strokeWidth);
  return { ...(control.x && { width }), ...(control.y && { height }) };
}
