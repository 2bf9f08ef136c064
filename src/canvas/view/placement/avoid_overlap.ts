import type { FabricObject } from 'fabric';
import { areBoxesAlike } from '../../engine/base/boxes';
import type { CanvasView } from '../canvas_view';
import { moveBy } from '../selection/transforms';

/** In page units: how far a copy steps aside, and how near it has to lie to hide another. */
const STEP = 20;
const TOLERANCE = 1;

const MAX_ATTEMPTS = 100;

/**
 * Moves an object that is about to be added to where it is in sight and hides no object like itself.
 * One that has to be brought into sight keeps the size on the screen that it had at `zoomWhenCopied`.
 */
export function moveToFreePlace(
  { _canvas: canvas, _canvasViewportManager: viewport }: CanvasView,
  object: FabricObject,
  zoomWhenCopied?: number | null,
): void {
  const taken = canvas
    .getObjects()
    .filter((other) => !other.orvaneImplicitBounds)
    .map((other) => other.getBoundingRect());
  const hidesAnother = () =>
    taken.some((box) => areBoxesAlike(box, object.getBoundingRect(), TOLERANCE));

  let returns = 0;
  const keepInSight = () => {
    if (viewport.isObjectInViewport(object)) return;
    if (zoomWhenCopied && returns === 0) rescale(object, zoomWhenCopied / viewport.zoomPercentage);
    viewport.positionObjectInViewport(object, 'center', true);
    // Each row of copies starts beside the one before.
    moveBy(object, STEP * returns++, 0);
  };

  object.setCoords();
  keepInSight();
  for (let attempt = 0; attempt < MAX_ATTEMPTS && hidesAnother(); attempt++) {
    moveBy(object, STEP, STEP);
    keepInSight();
  }
}

function rescale(object: FabricObject, factor: number): void {
  const { scaleX, scaleY, minScaleLimit } = object;
  const allowed = Math.max(factor, (minScaleLimit || 0) / Math.min(scaleX, scaleY));
  object.set({
    originX: 'center',
    originY: 'center',
    scaleX: scaleX * allowed,
    scaleY: scaleY * allowed,
  });
}
