import { type FabricObject, type Group, Point, type TBBox, util, version } from 'fabric';
import { areBoxesAlike } from '../base/boxes';
import type { ObjectRecord } from '../base/page_record';
import { ROUNDING_ERROR } from '../base/saved_numbers';
import { recordOf } from '../records/object_records';
import type { TopChange } from '../redraw/backdrop';
import { BEYOND_THE_PAGE, reachOfPaint } from '../redraw/paint_reach';
import type { Changes, Step } from './page_steps';

const ORIGIN = new Point();

/** Soft edges reach a little beyond what is drawn; in page units. */
const SOFT_EDGE = 2;

/** What a group takes on when a member comes or goes; that alone shows nothing. */
const LAYOUT = ['left', 'top', 'width', 'height'];

const EVERYWHERE: TBBox = {
  left: -BEYOND_THE_PAGE,
  top: -BEYOND_THE_PAGE,
  width: 2 * BEYOND_THE_PAGE,
  height: 2 * BEYOND_THE_PAGE,
};

/** From an object's origin to its centre, in parts of its size. */
const TO_CENTER: Record<string, number> = { left: 0.5, top: 0.5, right: -0.5, bottom: -0.5 };

/**
 * Where a page looks different once the steps are taken: only there has it to be redrawn. `from`
 * and `to` are the centres of what the objects lie in, before and after.
 */
export function changedBoxes(
  steps: Step[],
  objects: FabricObject[],
  from = ORIGIN,
  to = ORIGIN,
): TBBox[] {
  const staying = steps.flatMap(({ live }) => live ?? []);
  const remaining = new Set(staying);
  const inOldOrder = objects.filter((object) => remaining.has(object));
  const gone = objects.filter((object) => !remaining.has(object));
  const restacked = staying.filter((object, index) => object !== inOldOrder[index]);
  return [
    ...[...gone, ...restacked].map((object) => boxOf(recordOf(object), from)),
    ...steps.flatMap((step) => (step.live ? boxesOfStep(step, from, to) : boxOf(step.record, to))),
  ];
}

function boxesOfStep({ record, live, changes }: Step, from: Point, to: Point): TBBox[] {
  if (!changes && from.eq(to)) return [];
  const { before, values, members, clipPath }: Changes = changes ?? { before: record, values: {} };
  const boxes: [TBBox, TBBox] = [boxOf(before, from), boxOf(record, to)];
  const isLayout = Object.keys(values).every((name) => LAYOUT.includes(name));
  if (
    !isLayout ||
    !isUpright(live as Group) ||
    (!members && !areBoxesAlike(...boxes, ROUNDING_ERROR))
  )
    return boxes;
  const centers = [from.add(centerOf(before)), to.add(centerOf(record))] as const;
  const { _objects = [], clipPath: cut } = live as Group;
  return [
    ...(members ? changedBoxes(members, _objects, ...centers) : []),
    ...(clipPath ? changedBoxes(clipPath, cut ? [cut as FabricObject] : [], ...centers) : []),
  ];
}

/** What lies in an object that is neither turned nor resized has its place and size on the page, too. */
function isUpright(object: FabricObject): boolean {
  const [a, b, c, d] = object.calcOwnMatrix();
  return a === 1 && b === 0 && c === 0 && d === 1;
}

/** What happens to the topmost object, if the others are left alone. */
export function changeOfTop(steps: Step[], objects: FabricObject[]): TopChange | undefined {
  const others = Math.max(steps.length, objects.length) - 1;
  const isLeftAlone = ({ live, changes }: Step, index: number) =>
    live === objects[index] && !changes;
  if (Math.min(steps.length, objects.length) < others) return undefined;
  if (!steps.slice(0, others).every(isLeftAlone)) return undefined;
  if (steps.length !== objects.length) return steps.length === others ? 'gone' : 'new';
  const top = steps[others];
  return top && (!top.live || top.changes) ? 'changed' : undefined;
}

function boxOf(record: ObjectRecord, around: Point): TBBox {
  // A cut that is placed on the page itself shows wherever its object reaches out of it.
  if (record.absolutePositioned) return EVERYWHERE;
  // Older versions of Fabric laid texts out otherwise, so that their saved size may not be the present one.
  if ('text' in record && record.version !== version) return EVERYWHERE;
  const reach = reachOfPaint(record) + SOFT_EDGE;
  const { x: width, y: height } = sizeOf(record).scalarAdd(2 * reach);
  const size = util.sizeAfterTransform(width, height, util.createRotateMatrix(record));
  const { x, y } = around.add(centerOf(record));
  return { left: x - size.x / 2, top: y - size.y / 2, width: size.x, height: size.y };
}

function centerOf(record: ObjectRecord): Point {
  const { left = 0, top = 0, originX = 'left', originY = 'top', angle = 0 } = record;
  const { x, y } = sizeOf(record);
  return new Point(x * (TO_CENTER[originX] ?? 0), y * (TO_CENTER[originY] ?? 0))
    .rotate(util.degreesToRadians(angle))
    .add(new Point(left, top));
}

function sizeOf(record: ObjectRecord): Point {
  const { width = 0, height = 0, strokeWidth = 0 } = record;
  const matrix = util.calcDimensionsMatrix(record);
  return util.sizeAfterTransform(width + strokeWidth, height + strokeWidth, matrix);
}
