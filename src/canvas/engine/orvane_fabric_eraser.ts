/*
 * Collects the pointer's positions and turns them into one stroke for each erasable object that
 * the pointer comes near. An object's first cut goes into its clip path as a Path, and later
 * pieces are cut straight from its cached picture, which is quicker than drawing it anew. When the
 * pointer is lifted, a fresh Path of the whole stroke replaces the first one. The points and cuts
 * belong to a single stroke, so pressing the pointer resets both.
 */
import { BaseBrush, type FabricObject, Group, Path, type Point, type TBBox, util } from 'fabric';
import './brush_events';
import { ensureClipGroup } from './clip_path';
import { ErasedStroke } from './erased_stroke';
import { redrawBox } from './redraw_box';
import { isGroupOfType, ORVANE_GROUP_TYPE } from './saved_keys';

type BrushEvent = Parameters<BaseBrush['onMouseDown']>[1];

/** A point that is closer to the last one, in page units, is left out. */
const MIN_DISTANCE = 5;

interface Cut {
  stroke: ErasedStroke;
  /**
   * Missing until the stroke is first put into the clip path, and from then on the Path that
   * stands there.
   */
  path?: Path;
}

/** Draws nothing itself, but cuts its stroke out of every object that may be erased. */
export class OrvaneFabricEraser extends BaseBrush {
  private points: Point[] = [];
  private readonly cuts = new Map<FabricObject, Cut>();

  override onMouseDown(pointer: Point, { e }: BrushEvent): void {
    if (!this.canvas._isMainEvent(e)) return;
    this.points = [];
    this.cuts.clear();
    // Twice, so that a tap erases a dot at once.
    this.addPoint(pointer);
    this.addPoint(pointer);
  }

  override onMouseMove(pointer: Point, { e }: BrushEvent): void {
    if (this.canvas._isMainEvent(e)) this.addPoint(pointer);
  }

  override onMouseUp({ e }: BrushEvent): boolean {
    const { canvas, cuts } = this;
    // Fabric goes on drawing as long as this method returns true, so only the main pointer ends
    // the stroke.
    if (!canvas._isMainEvent(e)) return true;
    for (const [object, cut] of cuts) this.putIntoClipPath(object, cut);
    if (cuts.size > 0) redrawBox(canvas, boxAround(this.points), this.width);
    cuts.clear();
    canvas.fire('orvane_eraser:erase');
    return false;
  }

  /** The erasing shows on the page itself. */
  override _render(): void {}

  private addPoint(point: Point): void {
    const { canvas, points, width } = this;
    const last = points.at(-1);
    // The distance counts only from the third point on, or the second point of a tap would be
    // dropped. After a kept point at x = 100, one at 103 is left out and one at 106 is added.
    if (last && points.length > 1 && last.distanceFrom(point) < MIN_DISTANCE) return;
    points.push(point);
    // The box spans the newest stretch, not just its end, so a fast move also finds objects that
    // it jumped across.
    const passed = boxAround(points.length > 2 ? points.slice(-2) : [point]);
    for (const object of canvas.getObjects()) {
      if (object.erasable && isWithin(width, object.getBoundingRect(), passed)) this.erase(object);
    }
    if (points.length > 1) redrawBox(canvas, boxAround(points.slice(-3)), width);
  }

  private erase(object: FabricObject): void {
    const { cuts, points, width } = this;
    const cut = cuts.get(object) ?? { stroke: new ErasedStroke(object, width) };
    cuts.set(object, cut);
    // An object is given only the points near it, so each comes with its index and the point
    // before it.
    cut.stroke.extendTo(points.at(-1) as Point, points.length - 1, points.at(-2));
    if (cut.path) this.cutNewestPiece(object, cut.stroke, cut.path);
    else if (points.length > 1) this.putIntoClipPath(object, cut);
  }

  /** Until the stroke ends, it goes on in the picture that the object keeps of itself, which need not be drawn anew. */
  private cutNewestPiece(
    object: FabricObject,
    { commands, width }: ErasedStroke,
    path: Path,
  ): void {
    // Keeps the clip path up to date in case the object is drawn anew during the stroke. For a
    // dirty object that is enough, and the direct cut is skipped.
    path.path = commands;
    const { _cacheContext: ctx, dirty } = object;
    const [start, curve] = commands.slice(-3);
    if (dirty || !ctx || !start || curve?.[0] !== 'Q') return;
    const [, controlX, controlY, x, y] = curve;
    ctx.save();
    this._setBrushStyles(ctx);
    // Comes after the brush styles, which set the brush's own width, because the cut needs the
    // width that the stroke has for this object.
    ctx.lineWidth = width;
    ctx.globalCompositeOperation = 'destination-out';
    ctx.beginPath();
    // The last two numbers of a command are its end point, whatever its kind: 10 and 20 for ['M',
    // 10, 20], or x and y of an earlier curve.
    ctx.moveTo(Number(start.at(-2)), Number(start.at(-1)));
    ctx.quadraticCurveTo(controlX, controlY, x, y);
    ctx.stroke();
    ctx.restore();
  }

  private putIntoClipPath(object: FabricObject, cut: Cut): void {
    const eraserGroup = ensureEraserGroup(object);
    // Without this the group would hold the same stroke twice, once as it began and once complete.
    if (cut.path) eraserGroup.remove(cut.path);
    cut.path = new Path(cut.stroke.commands, {
      fill: null,
      stroke: '#000000',
      strokeWidth: cut.stroke.width,
      strokeLineCap: this.strokeLineCap,
      strokeLineJoin: this.strokeLineJoin,
      strokeMiterLimit: this.strokeMiterLimit,
      strokeDashArray: this.strokeDashArray,
    });
    eraserGroup.add(cut.path);
    object.set('dirty', true);
    this.canvas.shouldStartNewDrawingLayer = true;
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
  // Being inverted, the group takes away what its paths cover. Later strokes on the object join
  // the same group.
  const eraserGroup = new Group([], { orvaneGroupType, inverted: true });
  clipGroup.add(eraserGroup);
  return eraserGroup;
}

function boxAround(points: Point[]): TBBox {
  return util.makeBoundingBoxFromPoints(points);
}

/**
 * Boxes that just touch at the given distance count as near. With a distance of 20, a box ending
 * at 85 is near one starting at 100, since 100 <= 105.
 */
function isWithin(distance: number, a: TBBox, b: TBBox): boolean {
  return (
    a.left <= b.left + b.width + distance &&
    a.top <= b.top + b.height + distance &&
    b.left <= a.left + a.width + distance &&
    b.top <= a.top + a.height + distance
  );
}
