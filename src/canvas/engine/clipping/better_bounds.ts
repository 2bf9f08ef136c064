import { FabricObject, Point, type TBBox, util } from 'fabric';
import { setDefaults } from '../base/class_defaults';
import { clipShapesOf, extentOfClip } from './clip_path';

declare module 'fabric' {
  interface FabricObject {
    /** The box around what the clip path leaves of an object, in page coordinates. Erasing never shrinks it. */
    getClippedBoundingRect(): TBBox;
  }
}

export function addBetterBounds(): void {
  setDefaults(FabricObject, { getClippedBoundingRect });
}

function getClippedBoundingRect(this: FabricObject): TBBox {
  const box = this.getBoundingRect();
  for (const shape of clipShapesOf(this)) {
    if (shape.inverted) continue;
    const kept = boxOfArea(shape);
    if (!shape.absolutePositioned) {
      const { x, y } = this.getCenterPoint();
      kept.left += x;
      kept.top += y;
    }
    cut(box, kept);
  }
  return box;
}

/** Where a shape lets its object show: a clip path has no outline, even if the shape has a width for one. */
function boxOfArea(shape: FabricObject): TBBox {
  const matrix = shape.calcTransformMatrix();
  const right = extentOfClip(shape.width) / 2;
  const bottom = extentOfClip(shape.height) / 2;
  const corners = [
    new Point(-right, -bottom),
    new Point(right, -bottom),
    new Point(right, bottom),
    new Point(-right, bottom),
  ];
  return util.makeBoundingBoxFromPoints(corners.map((corner) => corner.transform(matrix)));
}

function cut(box: TBBox, { left, top, width, height }: TBBox): void {
  if (box.top + box.height > top + height) box.height = top + height - box.top;
  if (box.left + box.width > left + width) box.width = left + width - box.left;
  if (box.top < top) {
    box.height -= top - box.top;
    box.top = top;
  }
  if (box.left < left) {
    box.width -= left - box.left;
    box.left = left;
  }
  box.width = Math.max(0, box.width);
  box.height = Math.max(0, box.height);
}
