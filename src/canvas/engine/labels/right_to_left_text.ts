/*
 * Wraps the text methods of Fabric's Textbox so that drawing, cursor, presses, selection and arrow
 * keys follow the direction of the text. Places within a line come from the browser's own layout
 * of it, measured from the line's left edge. Lines without right-to-left characters have no such
 * layout and fall back on Fabric's measurements.
 */
import { Point, Textbox, type TPointerEvent, util } from 'fabric';
import { internalsOf, wrapMethod } from '../base/fabric_internals';
import { directionOf, layOutBidirectionalLine } from './bidirectional_line';

interface LabelInternals {
  __getCursorBoundariesOffsets(index: number): { left: number; top: number };
}

const ARROW_LEFT = 37;
const ARROW_RIGHT = 39;

/** Fabric takes every line to run from left to right. This draws and edits those that don't. */
export function supportRightToLeftText(): void {
  const label = Textbox.prototype;

  wrapMethod(
    label,
    '_renderChar',
    (draw) =>
      function (this: Textbox, method, ctx, lineIndex, ...rest) {
        ctx.save();
        ctx.direction = directionOf(this, lineIndex);
        // In a right-to-left context the default alignment would put the text to the left of its
        // x, while Fabric passes the left edge.
        ctx.textAlign = 'left';
        draw.call(this, method, ctx, lineIndex, ...rest);
        ctx.restore();
      },
  );

  wrapMethod(
    internalsOf<LabelInternals>(label),
    '__getCursorBoundariesOffsets',
    (getOffsets) =>
      function (this: Textbox, index) {
        const offsets = getOffsets.call(this, index);
        const { lineIndex, charIndex } = this.get2DCursorLocation(index);
        const stop = layOutBidirectionalLine(this, lineIndex)?.cursorStops[charIndex];
        if (stop === undefined) return offsets;
        return { ...offsets, left: this._getLineLeftOffset(lineIndex) + stop };
      },
  );

  wrapMethod(
    label,
    'getSelectionStartFromPointer',
    (findIndex) =>
      function (this: Textbox, event) {
        const index = findIndex.call(this, event);
        const { lineIndex, charIndex } = this.get2DCursorLocation(index);
        const layout = layOutBidirectionalLine(this, lineIndex);
        if (!layout) return index;
        // Taking off both offsets leaves the distance from the line's left edge, which is what the
        // stops are measured from.
        const x =
          pointerIn(this, event).x - this._getLeftOffset() - this._getLineLeftOffset(lineIndex);
        const distances = layout.cursorStops.map((stop) => Math.abs(stop - x));
        // The index less its place in the line is where the line starts. With index 12, charIndex
        // 4 and stop 1 nearest, the result is 12 - 4 + 1 = 9. Of two equally near stops the
        // earlier wins.
        return index - charIndex + distances.indexOf(Math.min(...distances));
      },
  );

  // Replaces Fabric's drawing altogether. Characters that follow each other in the text may stand
  // apart in a mixed line, so each gets its own box, and one fill paints them all.
  wrapMethod(
    label,
    '_renderSelection',
    () =>
      function (this: Textbox, ctx, { selectionStart, selectionEnd }, { left, top, topOffset }) {
        let line = this.get2DCursorLocation(selectionStart).lineIndex;
        let topOfLine = top + topOffset;
        ctx.beginPath();
        for (let index = selectionStart; index < selectionEnd; index++) {
          const { lineIndex, charIndex } = this.get2DCursorLocation(index);
          if (lineIndex > line) topOfLine += this.getHeightOfLine(line);
          line = lineIndex;
          const start = left + this._getLineLeftOffset(line);
          const layout = layOutBidirectionalLine(this, line);
          const box = layout?.characters[charIndex] ?? this.__charBounds[line]?.[charIndex];
          if (box) ctx.rect(start + box.left, topOfLine, box.width, this.getHeightOfLine(line));
        }
        ctx.fillStyle = this.selectionColor;
        ctx.fill();
      },
  );

  for (const [key, move, opposite] of [
    [ARROW_LEFT, 'moveCursorLeft', 'moveCursorRight'],
    [ARROW_RIGHT, 'moveCursorRight', 'moveCursorLeft'],
  ] as const) {
    wrapMethod(
      label,
      move,
      (moveCursor) =>
        function (this: Textbox, event) {
          const { lineIndex } = this.get2DCursorLocation();
          // The opposite method is wrapped too, but waits for the other key code, so it runs
          // Fabric's move and doesn't turn the step back again.
          const isTurned = event.keyCode === key && directionOf(this, lineIndex) === 'rtl';
          if (isTurned) this[opposite](event);
          else moveCursor.call(this, event);
        },
    );
  }
}

function pointerIn(label: Textbox, event: TPointerEvent): Point {
  // The inverse matrix also undoes the label's turn and scale, and the result counts from its
  // centre.
  const inPage = label.canvas?.getScenePoint(event) ?? new Point();
  return inPage.transform(util.invertTransform(label.calcTransformMatrix()));
}
