import {
  Canvas,
  Control,
  FabricObject,
  InteractiveFabricObject,
  Intersection,
  Point,
  Textbox,
  util,
} from 'fabric';
import { Colors } from '../../../library/style/colors';
import { setDefaults } from '../base/class_defaults';
import { setOnPrototype, wrapMethod } from '../base/fabric_internals';
import { LockUtils } from '../locking/lock_utils';
import { rotateControl } from './rotate_control';
import { SELECTION_CONTROL_PROPS } from './selection_look';

/** A handle takes touches in a larger area than it is drawn in. All sizes are in pixels of the canvas. */
const CONTROL_HIT_SIZE = 36;
const SELECTION_HIT_MARGIN = 15;

/** How much of a selection box a handle may take inwards. What is left between two of them moves the object. */
const MAX_SHARE_INWARDS = { corner: 0.18, side: 0.12 };

/** The handles at the middle of each side. An object that keeps its proportions has none. */
const SIDE_CONTROLS = ['ml', 'mt', 'mr', 'mb'];

/** How a selected object shows what can be done with it. */
export function customObjectRenderControls(): void {
  setDefaults(FabricObject, { ...SELECTION_CONTROL_PROPS, borderOpacityWhenMoving: 0 });
  for (const { createControls } of [InteractiveFabricObject, Textbox]) {
    createControls().controls.mtr = rotateControl;
  }

  wrapMethod(
    Control.prototype,
    'getVisibility',
    (isVisible) =>
      function (this: Control, object, name) {
        if (!LockUtils.objectIsActionable(object)) return false;
        if (object.lockUniScaling && SIDE_CONTROLS.includes(name)) return false;
        return isVisible.call(this, object, name);
      },
  );

  wrapMethod(
    Control.prototype,
    'render',
    (render) =>
      function (this: Control, ctx, ...place) {
        ctx.save();
        ctx.lineWidth = 1;
        ctx.shadowColor = Colors.transparentBlack30;
        ctx.shadowBlur = 6;
        render.call(this, ctx, ...place);
        // Once more, since the outline throws its shadow on the handle itself, too.
        ctx.shadowColor = 'transparent';
        render.call(this, ctx, ...place);
        ctx.restore();
      },
  );
}

export function customObjectSetCoordinates(): void {
  wrapMethod(
    Control.prototype,
    'calcCornerCoords',
    (calcCorners) =>
      function (this: Control, angle, _size, x, y, _isTouch, object) {
        return calcCorners.call(this, angle, CONTROL_HIT_SIZE, x, y, true, object);
      },
  );

  setOnPrototype(InteractiveFabricObject.prototype, 'findControl', findControl);
}

function findControl(this: InteractiveFabricObject, point: Point) {
  const isSelected = this.hasControls && this.canvas?.getActiveObject() === this;
  const key = isSelected
    ? findHandle(this, point, (name) => this.isControlVisible(name))
    : undefined;
  this.__corner = key;
  return key && { key, control: this.controls[key], coord: this.oCoords[key] };
}

/** The nearest handle whose area holds the point, which is in pixels of the canvas. */
export function findHandle(
  object: InteractiveFabricObject,
  point: Point,
  isThere: (name: string) => boolean = () => true,
): string | undefined {
  const found = Object.entries(object.oCoords).filter(([name, { touchCorner }]) => {
    const { tl, tr, br, bl } = touchCorner;
    const unshifted = point.subtract(shiftOutwards(object.controls[name] as Control, object));
    return isThere(name) && Intersection.isPointInPolygon(unshifted, [tl, tr, br, bl]);
  });
  return found.sort(([, a], [, b]) => a.distanceFrom(point) - b.distanceFrom(point))[0]?.[0];
}

/** The handles of a small object take touches further out, so that its inside moves it. */
function shiftOutwards({ x, y }: Control, object: InteractiveFabricObject): Point {
  const { tl, tr, bl } = object.oCoords;
  if (!tl || !tr || !bl) return new Point();
  const share = MAX_SHARE_INWARDS[x && y ? 'corner' : 'side'];
  const shiftAlong = (side: number) => Math.max(0, CONTROL_HIT_SIZE / 2 - side * share);
  return new Point(
    Math.sign(x) * shiftAlong(tl.distanceFrom(tr)),
    Math.sign(y) * shiftAlong(tl.distanceFrom(bl)),
  ).rotate(util.degreesToRadians(object.getTotalAngle()));
}

/** The selected object is hit a little beside it, too. */
export function customObjectContainsPoint(): void {
  wrapMethod(
    Canvas.prototype,
    '_checkTarget',
    (isHit) =>
      function (this: Canvas, object, point) {
        if (object !== this.getActiveObject()) return isHit.call(this, object, point);
        const { padding } = object;
        object.padding = Math.max(padding, SELECTION_HIT_MARGIN);
        object.aCoords = object.calcACoords();
        try {
          return isHit.call(this, object, point);
        } finally {
          object.padding = padding;
        }
      },
  );
}
