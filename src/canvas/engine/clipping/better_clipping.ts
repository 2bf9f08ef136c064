import { BaseFabricObject, type FabricObject, FabricText, util } from 'fabric';
import { wrapMethod } from '../base/fabric_internals';
import { isGroup } from '../base/saved_keys';
import { clipShapesOf, extentOfClip, pageEdgesOf } from './clip_path';

/** The object of which a picture by itself is being taken. The edges of the page don't cut it meanwhile. */
let objectInPicture: BaseFabricObject | undefined;

/**
 * A clip group without a cache is applied member by member, each with its own mode and place, so that
 * one object can be cut at the edges of the page and have strokes erased from it.
 */
export function addBetterClipping(): void {
  wrapMethod(BaseFabricObject.prototype, 'render', (render) => {
    return function (this: BaseFabricObject, ctx) {
      const edges = edgesCutByCanvas(this);
      if (edges.length === 0) render.call(this, ctx);
      else renderWithin(this === objectInPicture ? [] : edges, this, ctx, render);
    };
  });
  wrapMethod(BaseFabricObject.prototype, 'toCanvasElement', (takePicture) => {
    return function (this: BaseFabricObject, options) {
      objectInPicture = this;
      try {
        return takePicture.call(this, options);
      } finally {
        objectInPicture = undefined;
      }
    };
  });
  wrapMethod(BaseFabricObject.prototype, '_drawClipPath', (drawFromNewSurface) => {
    return function drawClipPath(this: BaseFabricObject, ctx, clipPath, context) {
      if (!clipPath) return;
      const shape = clipPath as FabricObject;
      if (isGroup(shape) && !shape.objectCaching) {
        const edges = edgesCutByCanvas(this);
        const members = shape.getObjects().filter((member) => !edges.includes(member));
        for (const member of members) drawClipPath.call(this, ctx, member, context);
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

/** What lies in a group is drawn where the page's own coordinates don't hold. */
function edgesCutByCanvas(object: BaseFabricObject): FabricObject[] {
  return object.group ? [] : pageEdgesOf(object);
}

/**
 * Cutting at the edges of the page needs no picture of the object to cut from. An object without
 * another clip path is drawn as if it had none.
 */
function renderWithin(
  edges: FabricObject[],
  object: BaseFabricObject,
  ctx: CanvasRenderingContext2D,
  render: BaseFabricObject['render'],
): void {
  const { clipPath } = object;
  const hasOtherShapes = clipShapesOf(object).length > pageEdgesOf(object).length;
  ctx.save();
  cutAtEdges(ctx, edges);
  try {
    if (!hasOtherShapes) object.clipPath = undefined;
    render.call(object, ctx);
  } finally {
    object.clipPath = clipPath;
    ctx.restore();
  }
}

/** For all that is drawn in page units from now on. */
export function cutAtEdges(ctx: CanvasRenderingContext2D, edges: FabricObject[]): void {
  for (const edge of edges) {
    const [width, height] = [extentOfClip(edge.width), extentOfClip(edge.height)];
    ctx.beginPath();
    ctx.rect(-width / 2, -height / 2, width, height);
    ctx.clip();
  }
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
