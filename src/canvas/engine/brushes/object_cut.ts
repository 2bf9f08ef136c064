import { type BaseBrush, type FabricObject, Group, Path, type Point } from 'fabric';
import { isGroupOfType, ORVANE_GROUP_TYPE } from '../base/saved_keys';
import { ensureClipGroup } from '../clipping/clip_path';
import { ErasedStroke } from './erased_stroke';

/**
 * One eraser stroke through one object: a path in the object's clip path. The picture that the object
 * keeps of itself is cut along with it, so that nothing of the object has to be redrawn.
 */
export class ObjectCut {
  private readonly stroke: ErasedStroke;
  private path?: Path;
  /** How many commands of the stroke the object's picture shows. */
  private shown = 1;

  constructor(
    private readonly object: FabricObject,
    private readonly brush: BaseBrush,
  ) {
    this.stroke = new ErasedStroke(object, brush.width);
  }

  /** Follows the eraser to a point of the page, the one with this index in the stroke. */
  extendTo(point: Point, index: number, previous?: Point): void {
    this.stroke.extendTo(point, index, previous);
    // The last command is the way to the newest point, which the next point will make a curve.
    if (index > 0) this.cutTo(this.stroke.commands.length - 1);
  }

  /** The eraser is somewhere else now. */
  leave(): void {
    const { length } = this.stroke.commands;
    if (this.shown < length) this.cutTo(length);
  }

  finish(): void {
    this.cutTo(this.stroke.commands.length);
    this.placePath();
  }

  private cutTo(end: number): void {
    const { object, brush, stroke } = this;
    const ctx = object.dirty ? undefined : object._cacheContext;
    const path = this.path ?? this.placePath();
    path.path = stroke.commands.slice(0, end);
    object.dirty = !ctx;
    const [start, ...added] = stroke.commands.slice(this.shown - 1, end);
    this.shown = end;
    if (!ctx || !start || added.length === 0) return;
    ctx.save();
    brush._setBrushStyles(ctx);
    ctx.lineWidth = stroke.width;
    ctx.globalCompositeOperation = 'destination-out';
    ctx.beginPath();
    ctx.moveTo(...(start.slice(-2) as [number, number]));
    for (const command of added) {
      if (command[0] === 'Q') ctx.quadraticCurveTo(command[1], command[2], command[3], command[4]);
      else if (command[0] === 'L') ctx.lineTo(command[1], command[2]);
      else ctx.moveTo(command[1], command[2]);
    }
    ctx.stroke();
    ctx.restore();
  }

  /** Has the groups around the path reach as far as it does. */
  private placePath(): Path {
    const { brush, stroke } = this;
    const eraserGroup = ensureEraserGroup(this.object);
    if (this.path) eraserGroup.remove(this.path);
    const path = new Path(stroke.commands, {
      fill: null,
      stroke: '#000000',
      strokeWidth: stroke.width,
      strokeLineCap: brush.strokeLineCap,
      strokeLineJoin: brush.strokeLineJoin,
      strokeMiterLimit: brush.strokeMiterLimit,
      strokeDashArray: brush.strokeDashArray,
    });
    eraserGroup.add(path);
    this.path = path;
    return path;
  }
}

/** The last member of the clip group, so that it cuts what all others leave. */
function ensureEraserGroup(object: FabricObject): Group {
  const orvaneGroupType = ORVANE_GROUP_TYPE.ERASER;
  const clipGroup = ensureClipGroup(object, ORVANE_GROUP_TYPE.ERASER_CONTAINER);
  const present = clipGroup.getObjects().find((shape) => isGroupOfType(shape, orvaneGroupType));
  if (present) {
    clipGroup.bringObjectToFront(present);
    return present as Group;
  }
  const eraserGroup = new Group([], { orvaneGroupType, inverted: true });
  clipGroup.add(eraserGroup);
  return eraserGroup;
}
