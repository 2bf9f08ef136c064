import { Control, controlsUtils, type InteractiveFabricObject, Point, util } from 'fabric';
import { Images } from '../../../library/pictures/images';
import { OBJECT_BUTTON_OFFSET, ROTATE_BUTTON_SIZE } from '../base/saved_keys';

const DIAMETER = ROTATE_BUTTON_SIZE - 2;

/** In pixels: in a lower object the button would cover too much of what it turns. */
const LOWEST_WITH_BUTTON_INSIDE = 4 * OBJECT_BUTTON_OFFSET;

const picture = new Image();
picture.src = Images.Icons.rotate90_black_v2;

type Place = Parameters<Control['positionHandler']>;
type Drawing = Parameters<Control['render']>;

/** Stands above the object, or inside it where there is no room above. */
class RotateControl extends Control {
  override positionHandler(size: Place[0], toCanvas: Place[1], object: Place[2]): Point {
    const top = new Point(0, -size.y / 2);
    const bottom = new Point(0, size.y / 2);
    const isInside =
      size.y > LOWEST_WITH_BUTTON_INSIDE &&
      !hasRoom(object.canvas, top.transform(toCanvas), bottom.transform(toCanvas));
    const offset = isInside ? -OBJECT_BUTTON_OFFSET : OBJECT_BUTTON_OFFSET;
    object.rotatingPointOffset = offset;
    return new Point(0, top.y - offset).transform(toCanvas);
  }

  override render(...[ctx, left, top, style, object]: Drawing): void {
    ctx.save();
    ctx.translate(left, top);
    ctx.rotate(util.degreesToRadians(object.getTotalAngle()));
    super.render(ctx, 0, 0, style, object);
    ctx.drawImage(picture, -DIAMETER / 2, -DIAMETER / 2, DIAMETER, DIAMETER);
    ctx.restore();
  }
}

/** All objects share the one button: what differs is where it stands. */
export const rotateControl = new RotateControl({
  sizeX: DIAMETER,
  sizeY: DIAMETER,
  actionName: 'rotate',
  actionHandler: controlsUtils.rotationWithSnapping,
  cursorStyle: 'pointer',
  cursorStyleHandler: controlsUtils.rotationStyleHandler,
});

/** Near an edge of the canvas there is none, unless the whole object lies beyond that edge. */
function hasRoom(canvas: InteractiveFabricObject['canvas'], top: Point, bottom: Point): boolean {
  if (!canvas) return true;
  const { width, height } = canvas;
  const margin = OBJECT_BUTTON_OFFSET;
  return (
    (top.y > margin || bottom.y < 0) &&
    (top.y < height - margin || bottom.y > height) &&
    (top.x > margin || bottom.x < 0) &&
    (top.x < width - margin || bottom.x > width)
  );
}
