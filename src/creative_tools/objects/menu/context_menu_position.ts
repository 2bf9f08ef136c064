import type { FabricObject, XY } from 'fabric';
import {
  getMidHandlePosition,
  getSortedSides,
  isObjectOutsideViewport,
  type ObjectSide,
  type SideCoords,
} from '../../../canvas/engine/base/object_geometry';
import { OBJECT_BUTTON_OFFSET, ROTATE_BUTTON_SIZE } from '../../../canvas/engine/base/saved_keys';
import { OrvaneFabricUtils } from '../../../canvas/engine/orvane_fabric_utils';
import type { FreeCanvasDimensions } from '../../../canvas/view/canvas_view_props';
import {
  ATTACHMENT_EDITOR_MODES,
  type ObjectContextMenuMode,
} from '../../../canvas/view/selection/interaction_store';
import { DiscreteButtonSizes } from '../../../library/buttons/creative_tool_button_styles';

/** Between two buttons on the same side of an object. */
export const BUTTON_GAP = 5;

const BUTTON_SIZE = DiscreteButtonSizes.OBJECT.large;

/** The room that is kept below the button for the link editor or the voice editor. */
const EDITOR_DEPTH = 400;

/** The centre of the "More Options" button. Beside a side it is turned along that, by radians. */
export interface ContextMenuPosition extends XY {
  angle?: number;
  side?: ObjectSide['side'];
}

/** How far from a side of the selected object its first button stands: beyond the rotate control, if that is there. */
export function getButtonOffset(object: FabricObject, side: ObjectSide['side']): number {
  const isTaken = side === 'top' && OrvaneFabricUtils.isRotateControlProtruding(object);
  return OBJECT_BUTTON_OFFSET + (isTaken ? BUTTON_GAP + ROTATE_BUTTON_SIZE : 0);
}

/** Beside the lowest side that has room, else below the object. None for an object that is out of sight. */
export function getObjectContextMenuPosition(
  coords: SideCoords,
  activeObject: FabricObject,
  isActiveImageFitToCanvas: boolean,
  freeSpace: FreeCanvasDimensions,
  mode: ObjectContextMenuMode,
): ContextMenuPosition | null {
  const { tl, tr, br, bl, mt, mr, mb, ml } = coords;
  const points = [tl, tr, br, bl, mt, mr, mb, ml];
  const isOutside = (some: XY[]) =>
    isObjectOutsideViewport(
      some.map(({ x }) => x),
      some.map(({ y }) => y),
      freeSpace,
    );
  // An open editor stays when the on-screen keyboard takes the room: it holds what was typed or recorded.
  const isEditorOpen = ATTACHMENT_EDITOR_MODES.includes(mode);
  if (isOutside(points) && !isEditorOpen) return null;

  // Rounded, so that no rounding error decides between two sides at the same height.
  const sides = isActiveImageFitToCanvas
    ? []
    : getSortedSides(coords, ({ mid }) => -Math.round(mid.y));
  const beside = sides
    .map(({ side, p1, p2 }) => ({
      ...getMidHandlePosition(p1, p2, getButtonOffset(activeObject, side)),
      side,
    }))
    .find((position) => !isOutside([position]));
  if (beside) return beside;

  const { x, y } = pointBelow(points);
  const depth = isEditorOpen ? EDITOR_DEPTH : BUTTON_SIZE;
  return {
    x: bound(x, freeSpace.x + BUTTON_SIZE, freeSpace.x + freeSpace.width - BUTTON_SIZE),
    y: bound(y, freeSpace.y + BUTTON_SIZE, freeSpace.y + freeSpace.height - depth),
  };
}

/** The lower a point lies, the more it counts for x. */
function pointBelow(points: XY[]): XY {
  const heights = points.map(({ y }) => y);
  const [top, bottom] = [Math.min(...heights), Math.max(...heights)];
  const weightOf = ({ y }: XY) => (bottom > top ? y - top : 1);
  const sum = (of: (point: XY) => number) => points.reduce((all, point) => all + of(point), 0);
  return {
    x: sum((point) => point.x * weightOf(point)) / sum(weightOf),
    y: bottom + OBJECT_BUTTON_OFFSET,
  };
}

/** Unlike in `clamp`, the upper limit wins where the two cross. */
const bound = (value: number, min: number, max: number) => Math.min(Math.max(value, min), max);
