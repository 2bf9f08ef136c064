import type { FabricObject } from 'fabric';
import { isGroup, ORVANE_GROUP_TYPE } from './saved_keys';

const DRAWN_SHAPE_TYPES = ['orvaneArrow', 'orvaneLine', 'orvaneRoundedRect'];

/** Answers for an object on a canvas as well as for its record. */
export function isShape(
  object: { type?: string; orvaneGroupType?: unknown } | null | undefined,
): boolean {
  if (!object?.type) return false;
  return object.type === 'group'
    ? object.orvaneGroupType === ORVANE_GROUP_TYPE.SHAPE
    : DRAWN_SHAPE_TYPES.includes(object.type);
}

/** A part of a shape is judged by the whole. */
export function isSimpleShape(object: FabricObject): boolean {
  if (object.group) return isSimpleShape(object.group);
  return isShape(object) && !(isGroup(object) && object.orvaneIsComplexShape);
}

/** The part that shows the shape's style: parts that keep their colour don't. */
export function getStylePropsFromShape(shape: FabricObject): FabricObject {
  if (!isGroup(shape)) return shape;
  return shape.getObjects().find((part) => !keepsFillColor(part)) ?? shape;
}

export function keepsFillColor(part: FabricObject): boolean {
  return 'maintainFillColor' in part && Boolean(part.maintainFillColor);
}
