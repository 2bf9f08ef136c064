/*
 * Turns a finished stroke into a path and puts it in a group on the canvas. The topmost group is
 * reused if it may take more; otherwise an empty one joins the canvas first, because the place of
 * a layer's picture is worked out from the canvas it is on.
 */
import { Group, PencilBrush, util } from 'fabric';
import { clipShapesOf } from './clip_path';
import { addStroke, SHADOW_REACH } from './drawing_layer';
import { redrawBox } from './redraw_box';
import { isGroupOfType, ORVANE_GROUP_TYPE } from './saved_keys';

const EMPTY_STROKE = 'M 0 0 Q 0 0 0 0 L 0 0';

/** The pencil, highlighter and glitter pen. Strokes drawn one after the other share a layer of the page. */
export class GroupingPencilBrush extends PencilBrush {
  override _finalizeAndAddPath(): void {
    const { canvas } = this;
    canvas.contextTop.closePath();
    const points = this.decimatePoints(this._points, this.decimate);
    const pathData = this.convertPointsToSVGPath(points);
    if (util.joinPath(pathData) === EMPTY_STROKE) {
      canvas.requestRenderAll();
      return;
    }
    const path = this.createPath(pathData);
    canvas.clearContext(canvas.contextTop);
    addStroke(this.getTopLayer() ?? this.startLayer(), path);
    path.setCoords();
    // The stroke is in its layer by now, with fresh corners. A blur of 10 adds a margin of 2 * 10
    // = 20.
    redrawBox(canvas, path.getBoundingRect(), SHADOW_REACH * (path.shadow?.blur ?? 0));
    this._resetShadow();
    // The path joins the layer and not the canvas, so these events are fired by hand.
    canvas.fire('path:created', { path });
    canvas.fire('object:added', { target: path });
  }

  /** A layer with holes is left as it is: a stroke more would be cut by them. */
  private getTopLayer(): Group | undefined {
    const { canvas } = this;
    const top = canvas.item(canvas.size() - 1);
    const isExtended =
      !canvas.shouldStartNewDrawingLayer &&
      isGroupOfType(top, ORVANE_GROUP_TYPE.DRAWING) &&
      !clipShapesOf(top).some((shape) => isGroupOfType(shape, ORVANE_GROUP_TYPE.ERASER));
    return isExtended ? top : undefined;
  }

  private startLayer(): Group {
    const { canvas } = this;
    const orvaneGroupType = ORVANE_GROUP_TYPE.DRAWING;
    const layer = new Group([], { erasable: true, evented: false, orvaneGroupType });
    const { renderOnAddRemove } = canvas;
    canvas.renderOnAddRemove = false;
    canvas.add(layer);
    canvas.renderOnAddRemove = renderOnAddRemove;
    // The request is used up here; left on, it would give each later stroke a layer of its own.
    canvas.shouldStartNewDrawingLayer = false;
    return layer;
  }
}
