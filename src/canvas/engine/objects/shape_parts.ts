import type { FabricObject } from 'fabric';
import { isGroup } from '../base/saved_keys';

/** The part that shows the shape's style: parts that keep their colour don't. */
export function getStylePropsFromShape(shape: FabricObject): FabricObject {
  if (!isGroup(shape)) return shape;
  return shape.getObjects().find((part) => !keepsFillColor(part)) ?? shape;
}

export function keepsFillColor(part: FabricObject): boolean {
  return 'maintainFillColor' in part && Boolean(part.maintainFillColor);
}
