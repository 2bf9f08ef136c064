import { Canvas, Control, FabricObject, InteractiveFabricObject, Textbox } from 'fabric';
import { Colors } from '../../../library/style/colors';
import { setDefaults } from '../base/class_defaults';
import { wrapMethod } from '../base/fabric_internals';
import { LockUtils } from '../locking/lock_utils';
import { rotateControl } from './rotate_control';
import { SELECTION_CONTROL_PROPS } from './selection_look';

/** A handle takes touches in a larger area than it is drawn in. All sizes are in pixels of the canvas. */
const CONTROL_HIT_SIZE = 36;
const SELECTION_HIT_MARGIN = 15;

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
