import { BaseFabricObject, type FabricObject, FabricText, util } from 'fabric';
import { wrapMethod } from './fabric_internals';
import { isGroup } from './saved_keys';

/**
 * A clip group without a cache is applied member by member, each with its own mode and place, so that
 * one object can be cut at the edge of the page and have strokes erased from it.
 */
export function addBetterClipping(): void {
  wrapMethod(BaseFabricObject.prototype, '_drawClipPath', (drawFromNewSurface) => {
    return function drawClipPath(this: BaseFabricObject, ctx, clipPath, context) {
      if (!clipPath) return;
      const shape = clipPath as FabricObject;
      if (isGroup(shape) && !shape.objectCaching) {
        for (const member of shape.getObjects()) drawClipPath.call(this, ctx, member, context);
      } else if (isKeptAsOne(shape)) {
        const parentClipPaths = [...(context.parentClipPaths ?? [])];
        drawFromNewSurface.call(this, ctx, shape, {
          ...context,
          parentClipPaths,
        } as typeof context);
      } else {
        drawShape(ctx, shape, this);
      }
    };
  });
}

/** Pieces can be cut out one after the other, but keeping one piece would already lose the others. */
function isKeptAsOne(shape: FabricObject): boolean {
  return !shape.inverted && (isGroup(shape) || shape instanceof FabricText);
}

function drawShape(ctx: CanvasRenderingContext2D, shape: FabricObject, clipped: BaseFabricObject) {
  ctx.save();
  ctx.globalCompositeOperation = shape.inverted ? 'destination-out' : 'destination-in';
  if (shape.absolutePositioned) {
    ctx.transform(...util.invertTransform(clipped.calcTransformMatrix()));
  }
  ctx.transform(...shape.calcTransformMatrix());
  if (isGroup(shape)) drawMembers(ctx, shape.getObjects());
  else shape.drawObject(ctx, true, {});
  ctx.restore();
}

/** The usual way to render members would give each a composite mode of its own. */
function drawMembers(ctx: CanvasRenderingContext2D, members: FabricObject[]) {
  for (const member of members) {
    ctx.save();
    ctx.transform(...member.calcOwnMatrix());
    if (isGroup(member)) drawMembers(ctx, member.getObjects());
    else member.drawObject(ctx, false, {});
    ctx.restore();
  }
}
