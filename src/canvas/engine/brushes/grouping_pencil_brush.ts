import { Group, PencilBrush, type Point, type TSimplePathData, util } from 'fabric';
import './brush_events';
import { internalsOf } from '../base/fabric_internals';
import { isGroupOfType, ORVANE_GROUP_TYPE } from '../base/saved_keys';
import { savedPathPart } from '../base/saved_numbers';
import { isCutInSight } from '../clipping/viewport_clip_manager';
import { addStroke } from '../redraw/drawing_layer';
import { reachOfPaint } from '../redraw/paint_reach';
import { redrawTop } from '../redraw/redraw_box';
import { JoiningFingers } from './joining_fingers';

type BrushEvent = Parameters<PencilBrush['onMouseMove']>[1];

const EMPTY_STROKE = 'M 0 0 Q 0 0 0 0 L 0 0';

/** A plain stroke with more points than this grows at its end only; to draw all of it at each step would lag. */
const MAX_POINTS_REDRAWN = 300;

/** The pencil, highlighter and glitter pen. Strokes drawn one after the other share a layer of the page. */
export class GroupingPencilBrush extends PencilBrush {
  readonly fingers = new JoiningFingers();

  override onMouseDown(pointer: Point, event: BrushEvent): void {
    this.fingers.start(event.e);
    super.onMouseDown(pointer, event);
  }

  override _prepareForDrawing(pointer: Point): void {
    const { shadow } = this;
    if (shadow && !shadow.blur && !shadow.offsetX && !shadow.offsetY) this.shadow = null;
    super._prepareForDrawing(pointer);
  }

  override needsFullRender(): boolean {
    return this._points.length <= MAX_POINTS_REDRAWN || super.needsFullRender();
  }

  override onMouseMove(pointer: Point, event: BrushEvent): void {
    if (this.fingers.isGesture(event.e)) {
      this.discardStroke();
      return;
    }
    super.onMouseMove(pointer, event);
    const [previous, last] = this._points.slice(-2);
    if (this.needsFullRender()) this.oldEnd = last && previous?.midPointFrom(last);
    else this.canvas.fire('orvaneBrush:render', { target: this });
  }

  override onMouseUp(event: BrushEvent): boolean {
    const isDot = this._points.every((point) => point.eq(this._points[0] as Point));
    if (!isDot || !this.fingers.isTap()) return super.onMouseUp(event);
    this.discardStroke();
    return false;
  }

  private discardStroke(): void {
    const { canvas } = this;
    internalsOf<{ _isCurrentlyDrawing: boolean }>(canvas)._isCurrentlyDrawing = false;
    this.oldEnd = undefined;
    canvas.clearContext(canvas.contextTop);
  }

  /** Leaves out points that can't be told from the one before. Fabric's own way also loses the last but one. */
  override decimatePoints(points: Point[], distance: number): Point[] {
    const closest = distance / this.canvas.getZoom();
    const kept = points.slice(0, 1);
    for (const point of points.slice(1, -1)) {
      if (point.distanceFrom(kept.at(-1) as Point) >= closest) kept.push(point);
    }
    return points.length > 1 ? [...kept, points.at(-1) as Point] : kept;
  }

  override _finalizeAndAddPath(): void {
    const { canvas } = this;
    canvas.contextTop.closePath();
    const points = this.decimatePoints(this._points, this.decimate);
    const pathData = this.convertPointsToSVGPath(points);
    if (util.joinPath(pathData.slice(0, 4)) === EMPTY_STROKE) {
      canvas.requestRenderAll();
      return;
    }
    const path = this.createPath(pathData);
    canvas.clearContext(canvas.contextTop);
    const topLayer = this.getTopLayer();
    addStroke(topLayer ?? this.startLayer(), path);
    path.setCoords();
    const glow = reachOfPaint(path);
    redrawTop(canvas, topLayer ? 'changed' : 'new', path.getBoundingRect(), glow);
    this._resetShadow();
    canvas.fire('path:created', { path });
    canvas.fire('object:added', { target: path });
  }

  override convertPointsToSVGPath(points: Point[]): TSimplePathData {
    return super
      .convertPointsToSVGPath(points)
      .map((command) => command.map(savedPathPart)) as TSimplePathData;
  }

  /** A layer that would cut into the stroke, as one with erased strokes does, is left as it is. */
  private getTopLayer(): Group | undefined {
    const { canvas } = this;
    const top = canvas.getObjects().at(-1);
    const isExtended =
      !canvas.shouldStartNewDrawingLayer &&
      isGroupOfType(top, ORVANE_GROUP_TYPE.DRAWING) &&
      !isCutInSight(top, canvas);
    return isExtended ? top : undefined;
  }

  private startLayer(): Group {
    const { canvas } = this;
    const orvaneGroupType = ORVANE_GROUP_TYPE.DRAWING;
    const layer = new Group([], { erasable: true, evented: false, orvaneGroupType });
    // Without `canvas.add`, which would have the whole page redrawn for an empty layer.
    canvas._objects.push(layer);
    canvas._onObjectAdded(layer);
    canvas.shouldStartNewDrawingLayer = false;
    return layer;
  }
}
