import { BaseBrush, type Canvas, type Point } from 'fabric';
import { Images } from '../../library/images';
import './brush_events';

type BrushEvent = Parameters<BaseBrush['onMouseDown']>[1];

/** Width of the pointer and where its tip is in it, by the width of the canvas element that it takes. */
const SIZES = [
  { above: 768, width: 70, tipX: 30, tipY: 55 },
  { above: 511, width: 55, tipX: 25, tipY: 48 },
  { above: 0, width: 35, tipX: 20, tipY: 43 },
];

/** Shows a pointer under the finger, for recordings, and leaves nothing on the page. */
export class PointerBrush extends BaseBrush {
  private readonly picture = new Image();
  private place = { x: 0, y: 0 };

  constructor(canvas: Canvas) {
    super(canvas);
    this.picture.src = Images.Icons.pointer_tool_blue;
  }

  override onMouseDown(pointer: Point, event: BrushEvent): void {
    this.onMouseMove(pointer, event);
  }

  override onMouseMove(_pointer: Point, { e }: BrushEvent): void {
    if (!this.canvas._isMainEvent(e)) return;
    this.place = this.canvas.getViewportPoint(e);
    this._render();
  }

  override onMouseUp({ e }: BrushEvent): boolean {
    if (!this.canvas._isMainEvent(e)) return true;
    this.canvas.clearContext(this.canvas.contextTop);
    return false;
  }

  override _render(): void {
    const { canvas, picture, place } = this;
    const size = SIZES.find(({ above }) => canvas.width > above);
    if (!size) return;
    const { width, tipX, tipY } = size;
    canvas.clearContext(canvas.contextTop);
    canvas.contextTop.drawImage(picture, place.x - tipX, place.y - tipY, width, 1.5 * width);
    canvas.fire('orvaneBrush:render', { target: this });
  }
}
