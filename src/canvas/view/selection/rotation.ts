import type { FabricObject } from 'fabric';
import { type RotationDirection, rotateObject } from '../../engine/controls/rotation_utils';
import type { CanvasView } from '../canvas_view';
import { recreateImplicitBounds, setViewportToBounds } from '../page/page_edges';

/** By one step, counter-clockwise by default. */
export function rotate(view: CanvasView, object: FabricObject, direction?: RotationDirection) {
  rotateObject(object, view._canvas, () => recreateImplicitBounds(view), direction);
  setViewportToBounds(view);
}

/** Of several pictures none is turned: nobody could tell which. */
export function rotateOnlyPicture(view: CanvasView): void {
  const [picture, ...others] = view._canvas.getObjects('image');
  if (picture && others.length === 0) rotate(view, picture);
}
