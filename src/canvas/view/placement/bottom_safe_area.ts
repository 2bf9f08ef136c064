import { Point } from 'fabric';
import type { CanvasView } from '../canvas_view';

/** Whether an object that can be pressed has its top edge in a band at the middle of the canvas's bottom. */
export function overlapsBottomSafeArea(view: CanvasView, width: number, height: number): boolean {
  const { _canvas: canvas, props } = view;
  const left = (canvas.width - width) / 2;
  const top = canvas.height - height + (props.dimensions.inset?.y ?? 0);
  return canvas.getObjects().some((object) => {
    if (!object.evented) return false;
    const box = object.getBoundingRect();
    const corner = new Point(box.left, box.top).transform(canvas.viewportTransform);
    const right = corner.x + box.width * canvas.getZoom();
    return right >= left && corner.x < left + width && corner.y >= top;
  });
}
