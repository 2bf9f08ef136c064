import type { FabricObject, XY } from 'fabric';
import { averagePosition, getLength } from '../../../canvas/engine/base/fabric_coordinates';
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

/** Between the middles of the button and of a handle. */
const HANDLE_CLEARANCE = 22;

/** The corner of the canvas, on the upper right, in which the button for the list of pages lies over everything. */
const PAGES_BUTTON = { width: 105, height: 76 };

/** The centre of the "More Options" button. Beside a side it is turned along that, by radians. */
export interface ContextMenuPosition extends XY {
  angle?: number;
  side?: ObjectSide['side'];
  /** How far it stands from that side. */
  offset?: number;
}

/** How far from a side of the selected object its first button stands: beyond the rotate control, if that is there. */
export function getButtonOffset(object: FabricObject, side: ObjectSide['side']): number {
  const isTaken = side === 'top' && OrvaneFabricUtils.isRotateControlProtruding(object);
  return OBJECT_BUTTON_OFFSET + (isTaken ? BUTTON_GAP + ROTATE_BUTTON_SIZE : 0);
}

/**
 * Beside the lowest side that has room, else as near to a side as the tool's controls allow. Whatever
 * is seen of the object, its button is in sight, and covers neither its middle nor its handles.
 */
export function getObjectContextMenuPosition(
  coords: SideCoords,
  activeObject: FabricObject,
  isActiveImageFitToCanvas: boolean,
  freeSpace: FreeCanvasDimensions,
  mode: ObjectContextMenuMode,
): ContextMenuPosition | null {
  const { tl, tr, br, bl, mt, mr, mb, ml } = coords;
  const points = [tl, tr, br, bl, mt, mr, mb, ml];
  const { width = 0, height = 0 } = activeObject.canvas ?? {};
  // An open editor stays when the on-screen keyboard takes the room: it holds what was typed or recorded.
  const isEditorOpen = ATTACHMENT_EDITOR_MODES.includes(mode);
  if (isOutside(points, { x: 0, y: 0, width, height }) && !isEditorOpen) return null;

  // Rounded, so that no rounding error decides between two sides at the same height.
  const sides = isActiveImageFitToCanvas
    ? []
    : getSortedSides(coords, ({ mid }) => -Math.round(mid.y));
  const places = sides
    .map(({ side, p1, p2 }) => {
      const wantedOffset = getButtonOffset(activeObject, side);
      const wanted = getMidHandlePosition(p1, p2, wantedOffset);
      const free = nearestFreePoint(wanted, freeSpace, width);
      const { angle } = wanted;
      const offset =
        wantedOffset +
        (free.y - wanted.y) * Math.cos(angle) -
        (free.x - wanted.x) * Math.sin(angle);
      const position = { ...free, angle, side, offset };
      const hasRoom = !isOutside([wanted], freeSpace) && depthUnderPagesButton(wanted, width) === 0;
      return { position, distance: hasRoom ? 0 : getLength(wanted, position) };
    })
    .filter(({ position }) => isClearOf(activeObject, coords, position))
    .sort((a, b) => a.distance - b.distance);
  const best = places.find(({ distance }) => distance === 0 || !isEditorOpen);
  if (best) return best.position;

  const { x, y } = pointBelow(points);
  const depth = isEditorOpen ? EDITOR_DEPTH : BUTTON_SIZE;
  return {
    x: bound(x, freeSpace.x + BUTTON_SIZE, freeSpace.x + freeSpace.width - BUTTON_SIZE),
    y: bound(y, freeSpace.y + BUTTON_SIZE, freeSpace.y + freeSpace.height - depth),
  };
}

function isOutside(points: XY[], space: FreeCanvasDimensions): boolean {
  return isObjectOutsideViewport(
    points.map(({ x }) => x),
    points.map(({ y }) => y),
    space,
  );
}

/** How much lower a button there would have to stand for the one for the pages not to cover it. */
export const depthUnderPagesButton = ({ x, y }: XY, canvasWidth: number): number =>
  x > canvasWidth - PAGES_BUTTON.width ? Math.max(0, PAGES_BUTTON.height - y) : 0;

/** Where the whole button lies in the free space. */
function nearestFreePoint(point: XY, free: FreeCanvasDimensions, canvasWidth: number): XY {
  const radius = BUTTON_SIZE / 2;
  const x = bound(point.x, free.x + radius, free.x + free.width - radius);
  const y = bound(point.y, free.y + radius, free.y + free.height - radius);
  return { x, y: y + depthUnderPagesButton({ x, y }, canvasWidth) };
}

/** Whether a button there leaves the object's handles and its middle to the finger. */
function isClearOf(object: FabricObject, { tl, br }: SideCoords, point: XY): boolean {
  const { mtr, ...handles } = object.oCoords;
  const isFar = (from: XY | undefined, distance: number) =>
    !from || getLength(from, point) >= distance;
  return (
    isFar(averagePosition([tl, br]), BUTTON_SIZE) &&
    (!object.isControlVisible('mtr') || isFar(mtr, BUTTON_SIZE)) &&
    Object.entries(handles).every(
      ([name, handle]) => !object.isControlVisible(name) || isFar(handle, HANDLE_CLEARANCE),
    )
  );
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
