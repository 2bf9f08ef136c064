import { type BaseBrush, PencilBrush } from 'fabric';
import { wrapMethod } from '../base/fabric_internals';

declare module 'fabric' {
  interface CanvasEvents {
    /** A stroke in progress, or the pointer, was redrawn. */
    'orvaneBrush:render': { target: BaseBrush };
    /** An eraser stroke ended, whether or not it touched anything. */
    'orvane_eraser:erase': undefined;
  }
}

export function customPencilBrushRender(): void {
  wrapMethod(
    PencilBrush.prototype,
    '_render',
    (render) =>
      function (this: PencilBrush, ctx) {
        render.call(this, ctx);
        this.canvas?.fire('orvaneBrush:render', { target: this });
      },
  );
}
