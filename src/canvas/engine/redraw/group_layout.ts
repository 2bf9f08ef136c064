import { FitContentLayout, LayoutManager, LayoutStrategy, Point, util } from 'fabric';
import { wrapMethod } from '../base/fabric_internals';

/** Groups size themselves after their members, but leave their clip path where it lies. */
export function customGroupLayout(): void {
  LayoutStrategy.prototype.shouldLayoutClipPath = () => false;

  // Members that can't be touched one by one don't change unasked, so nobody has to listen to each.
  wrapMethod(
    LayoutManager.prototype,
    'subscribeTargets',
    (subscribe) =>
      function (this: LayoutManager, context) {
        if (context.target.subTargetCheck) subscribe.call(this, context);
      },
  );

  // A stroke more must not cost a look at each of the strokes before it.
  wrapMethod(
    FitContentLayout.prototype,
    'calcBoundingBox',
    (calcBoundingBox) =>
      function (this: FitContentLayout, objects, context) {
        if (context.type !== 'added' || context.targets.length === objects.length) {
          return calcBoundingBox.call(this, objects, context);
        }
        const { target, targets } = context;
        const added = calcBoundingBox.call(this, targets, context);
        if (!added) return undefined;
        const ownMatrix = target.calcOwnMatrix();
        const addedCenter = added.center.transform(util.invertTransform(ownMatrix));
        const extent = new Point(target.width, target.height).scalarDivide(2);
        const addedExtent = added.size.scalarDivide(2);
        const topLeft = addedCenter.subtract(addedExtent).min(extent.scalarMultiply(-1));
        const bottomRight = addedCenter.add(addedExtent).max(extent);
        const size = bottomRight.subtract(topLeft);
        if (size.x === target.width && size.y === target.height) return undefined;
        return { center: topLeft.midPointFrom(bottomRight).transform(ownMatrix), size };
      },
  );
}
