/*
 * Wraps the layout methods of Textbox so that padding counts as part of a label's width and
 * height. Lines are broken in the narrower space, the height is then raised by the padding or to
 * the minimum, and the offsets move the text inwards to match.
 */
import { Textbox } from 'fabric';
import { setDefaults } from '../base/class_defaults';
import { wrapMethod } from '../base/fabric_internals';
import { CALCULATED_WIDTH } from '../base/saved_keys';

/** Keeps the text of a label off its edges, and the label as high as it was made. */
export function customTextboxInitDimensions(): void {
  setDefaults(Textbox, {
    minHeight: 0,
    minHorizontalTextPadding: 20,
    minVerticalTextPadding: 10,
    initialExtraHorizontalTextPadding: 0,
  });
  const properties = ['minHeight', 'minHorizontalTextPadding', 'minVerticalTextPadding'];
  // A change of a layout property lays the text out again, and a change of a cache property
  // redraws the cached picture; these need both.
  Textbox.textLayoutProperties = [...Textbox.textLayoutProperties, ...properties];
  Textbox.cacheProperties = [...Textbox.cacheProperties, ...properties];
  const label = Textbox.prototype;

  wrapMethod(
    label,
    'initDimensions',
    (layOut) =>
      function (this: Textbox) {
        if (!this.initialized) return;
        if ((this.width as number | string) === CALCULATED_WIDTH) {
          // Without a limit no line is wrapped, so the longest one can be measured. The layout
          // below then runs again with the real width.
          this.width = Number.POSITIVE_INFINITY;
          layOut.call(this);
          this.width =
            (this.calcTextWidth() || this.cursorWidth) + paddingAroundCalculatedWidth(this);
        }
        layOut.call(this);
        this.height = Math.max(this.height + 2 * this.minVerticalTextPadding, this.minHeight);
      },
  );

  wrapMethod(
    label,
    '_wrapText',
    (wrap) =>
      function (this: Textbox, lines, width) {
        const padding = 2 * this.minHorizontalTextPadding;
        // What the last wrapping found to be the widest word, with its padding, would let lines grow into it.
        this.dynamicMinWidth = 0;
        const wrapped = wrap.call(this, lines, width - padding);
        // The widest word needs its padding too, or the label could become too narrow for both.
        this.dynamicMinWidth += padding;
        return wrapped;
      },
  );

  wrapMethod(
    label,
    '_getTopOffset',
    (getTop) =>
      function (this: Textbox) {
        return getTop.call(this) + this.minVerticalTextPadding;
      },
  );

  wrapMethod(
    label,
    '_getLineLeftOffset',
    (getLeft) =>
      function (this: Textbox, line) {
        const left = getLeft.call(this, line);
        // Centred lines need no shift, as the padding is the same on both sides.
        if (this.textAlign === 'left') return left + this.minHorizontalTextPadding;
        if (this.textAlign === 'right') return left - this.minHorizontalTextPadding;
        return left;
      },
  );
}

function paddingAroundCalculatedWidth(label: Textbox): number {
  const { initialExtraHorizontalTextPadding, minHorizontalTextPadding } = label;
  return Math.ceil(2 * (initialExtraHorizontalTextPadding + minHorizontalTextPadding)) + 1;
}
