import type { FabricObject } from 'fabric';
import { clipShapesOf, pageEdgesOf } from '../../engine/clipping/clip_path';
import type { CanvasView } from '../canvas_view';
import { unclipObjectFromBounds } from '../page/page_edges';
import { applyBoundingBoxPadding } from './selection';

export type NudgeDirection = 'left' | 'right' | 'up' | 'down';

/** In page units. */
const DEFAULT_NUDGE = 5;

const NUDGES = { left: [-1, 0], right: [1, 0], up: [0, -1], down: [0, 1] } as const;

export function handleMoving(view: CanvasView, target: FabricObject): void {
  if (!target.orvaneIsUnclipped) unclipObjectFromBounds(view, target);
  // A cut that stays where it is on the page is part of the object's cached picture.
  const fixedCuts = clipShapesOf(target).filter((shape) => shape.absolutePositioned);
  if (fixedCuts.length > pageEdgesOf(target).length) target.dirty = true;
  view.props.onObjectMoving?.({ target });
  view.menus.hide();
}

export function handleScaling(view: CanvasView, target: FabricObject): void {
  view.props.onObjectScaling?.({ target });
  applyBoundingBoxPadding(target);
  view.menus.hide();
}

export function handleRotating(view: CanvasView, target: FabricObject): void {
  view.props.onObjectRotating?.({ target });
  view.menus.hide();
}

export function nudge(view: CanvasView, direction: NudgeDirection, amount?: number | null): void {
  const { _canvas: canvas } = view;
  const target = view.getActiveObject();
  if (!target) return;
  if (!view.activeObjectIsMovable()) {
    canvas.fire('orvaneLock:editBlocked', { target, action: 'nudge', isSignificant: true });
    return;
  }
  const [x, y] = NUDGES[direction];
  const distance = amount ?? DEFAULT_NUDGE;
  moveBy(target, x * distance, y * distance);
  canvas.fire('object:modified', { target });
  canvas.requestRenderAll();
}

/**
 * Moves an object, in page units, and updates its corners at once: clipping at the edges of the
 * page reads them.
 */
export function moveBy(object: FabricObject, x: number, y: number): void {
  object.set({ left: object.left + x, top: object.top + y });
  object.setCoords();
}
