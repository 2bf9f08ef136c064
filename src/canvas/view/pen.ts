import { type BaseBrush, Shadow } from 'fabric';
import { Colors, ColorUtils } from '../../library/style/colors';
import type { CanvasView } from './canvas_view';
import { finishGesture } from './finish_gesture';
import type { PenMode, PenSettings } from './pen_settings';

/** Makes the brush draw as the pen says. Its width on the page depends on the zoom. */
export function applyPen(view: CanvasView): void {
  const { _canvas: canvas, props } = view;
  const width = props.pen.size / canvas.getZoom();
  const brushes: Partial<Record<PenMode, BaseBrush>> = {
    erase: view._eraserBrush,
    pointer: view._pointerBrush,
  };
  const brush = brushes[props.pen.mode] ?? view._defaultBrush;
  canvas.freeDrawingBrush = Object.assign(brush, { width, ...lookOf(props.pen, width) });
}

function lookOf({ mode, color, alpha }: PenSettings, width: number) {
  if (mode === 'erase' || mode === 'pointer') return { color: Colors.black, shadow: null };
  const ink = alpha === undefined ? color : ColorUtils.setAlpha(color, alpha);
  if (mode !== 'glitter') return { color: ink, shadow: null };
  return { color: Colors.white, shadow: new Shadow({ color: ink, blur: 1.5 * width }) };
}

/** What the canvas is for until an object is selected, which ends drawing. */
export function applyDrawingMode(view: CanvasView): void {
  setDrawingMode(view, view.props.drawingMode === 'draw');
}

export function setDrawingMode({ _canvas: canvas }: CanvasView, isOn: boolean): void {
  // A stroke in progress would never end, and no other could begin.
  if (canvas.isDrawingMode !== isOn) finishGesture(canvas);
  canvas.isDrawingMode = isOn;
}
