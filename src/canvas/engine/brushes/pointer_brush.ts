import { BaseBrush, type Canvas, type Point } from 'fabric';
import { Images } from '../../../library/pictures/images';
import './brush_events';

type BrushEvent = Parameters<BaseBrush['onMouseDown']>[1];

/** Width of the pointer and where in it the finger is, by the width of the canvas element. */
const SIZES = [
  { above: 768, width: 70, fingerX: 30, fingerY: 55 },
  { above: 511, width: 55, fingerX: 25, fingerY: 48 },
  { above: 0, width: 35, fingerX: 20, fingerY: 43 },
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
    const { width, fingerX, fingerY } = size;
    canvas.clearContext(canvas.contextTop);
    canvas.contextTop.drawImage(picture, place.x - fingerX, place.y - fingerY, width, 1.5 * width);
    canvas.fire('orvaneBrush:render', { target: this });
  }
}
