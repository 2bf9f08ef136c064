import { BaseBrush, type FabricObject, type Point, util } from 'fabric';
import { areBoxesNear } from '../base/boxes';
import './brush_events';
import { redrawBox } from '../redraw/redraw_box';
import { ObjectCut } from './object_cut';

type BrushEvent = Parameters<BaseBrush['onMouseDown']>[1];

/** Draws nothing itself, but cuts its stroke out of every object that may be erased. */
export class OrvaneFabricEraser extends BaseBrush {
  /** A point that is closer to the last one, in page units, is left out. */
  private readonly _minDistance = 5;
  private _pointsInCanvasSpace: Point[] = [];
  private readonly cuts = new Map<FabricObject, ObjectCut>();

  override onMouseDown(pointer: Point, { e }: BrushEvent): void {
    if (!this.canvas._isMainEvent(e)) return;
    this._pointsInCanvasSpace = [];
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
    if (!canvas._isMainEvent(e)) return true;
    for (const cut of cuts.values()) cut.finish();
    this.redrawAroundNewestPoints();
    cuts.clear();
    canvas.fire('orvane_eraser:erase');
    return false;
  }

  /** The erasing shows on the page itself. */
  override _render(): void {}

  private addPoint(point: Point): void {
    const { canvas, cuts, _pointsInCanvasSpace: points, width } = this;
    const previous = points.at(-1);
    if (previous && points.length > 1 && previous.distanceFrom(point) < this._minDistance) return;
    points.push(point);
    const passed = util.makeBoundingBoxFromPoints(previous ? [previous, point] : [point]);
    for (const object of canvas.getObjects()) {
      if (!object.erasable || !areBoxesNear(object.getBoundingRect(), passed, width)) {
        cuts.get(object)?.leave();
        continue;
      }
      const cut = cuts.get(object) ?? new ObjectCut(object, this);
      cuts.set(object, cut);
      cut.extendTo(point, points.length - 1, previous);
      canvas.shouldStartNewDrawingLayer = true;
    }
    this.redrawAroundNewestPoints();
  }

  private redrawAroundNewestPoints(): void {
    const { canvas, cuts, _pointsInCanvasSpace: points, width } = this;
    if (cuts.size === 0) return;
    redrawBox(canvas, util.makeBoundingBoxFromPoints(points.slice(-3)), width);
  }
}
