import { type BaseBrush, Shadow } from 'fabric';
import { Colors, ColorUtils } from '../../library/colors';
import type { CanvasView } from './canvas_view';

/** Makes the brush draw as the pen says. Its width on the page depends on the zoom. */
export function applyPen(view: CanvasView): void {
  const { _canvas: canvas, _defaultBrush, _eraserBrush, _pointerBrush, props } = view;
  const { mode, size, color, alpha } = props.pen;
  const width = size / canvas.getZoom();
  const ink = alpha === undefined ? color : ColorUtils.setAlpha(color, alpha);
  const use = (brush: BaseBrush, look: Partial<BaseBrush>) => {
    canvas.freeDrawingBrush = Object.assign(brush, { width, shadow: null }, look);
  };
  if (mode === 'erase') use(_eraserBrush, { color: Colors.black });
  else if (mode === 'pointer') use(_pointerBrush, { color: Colors.black });
  else if (mode !== 'glitter') use(_defaultBrush, { color: ink });
  else {
    const shadow = new Shadow({ color: ink, blur: 1.5 * width });
    use(_defaultBrush, { color: Colors.white, shadow });
  }
}

/** Selecting an object ends drawing too, until the mode is applied again. */
export function applyDrawingMode({ _canvas: canvas, props }: CanvasView): void {
  canvas.isDrawingMode = props.drawingMode === 'draw';
}
