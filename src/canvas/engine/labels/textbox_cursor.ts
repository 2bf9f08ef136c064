import { Textbox } from 'fabric';
import { wrapMethod } from '../base/fabric_internals';

/**
 * Draws the cursor also while an input method composes, as phones do for every word, and at the full
 * zoom. Clip paths cut what is written, but never the cursor: one has to see where one writes.
 */
export function customITextCursorFixes(): void {
  wrapMethod(
    Textbox.prototype,
    'renderCursorOrSelection',
    () =>
      function (this: Textbox) {
        if (!this.isEditing || !this.canvas) return;
        const isBeingMoved = this.isMoving && this.orvaneGetAllowsMovingWhileEditing();
        if (!this.visible || isBeingMoved) return;
        const ctx = this.clearContextTop(true);
        if (!ctx) return;
        const boundaries = this._getCursorBoundaries();
        if (this.selectionStart === this.selectionEnd) this.renderCursor(ctx, boundaries);
        else this.renderSelection(ctx, boundaries);
        this.canvas.contextTopDirty = true;
        ctx.restore();
      },
  );
}
