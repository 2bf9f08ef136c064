import { Canvas, type IText, Textbox } from 'fabric';
import { setDefaults } from '../base/class_defaults';
import { internalsOf, wrapMethod } from '../base/fabric_internals';
import { extendSerialization } from '../base/object_export';
import { LABEL_EMPTY_PLACEHOLDER } from '../base/saved_keys';

declare module 'fabric' {
  interface Textbox {
    /** A label that nobody has written into or changed yet can be moved while its cursor blinks. */
    orvaneGetAllowsMovingWhileEditing(): boolean;
  }
}

/** How labels are written: on the canvas, or by the host where it has an editor of its own. */
export function customTextboxEditing(): void {
  setDefaults(Canvas, { implementsCustomTextEditing: false });
  // The text input copies and cuts. Fabric would do it once more as the keys are lifted, and fail.
  setDefaults(Textbox, { orvaneGetAllowsMovingWhileEditing, ctrlKeysMapUp: {} });
  const label = Textbox.prototype;

  wrapMethod(
    label,
    'enterEditing',
    (enterEditing) =>
      function (this: Textbox, event) {
        const { canvas } = this;
        if (canvas?.isDrawingMode) return;
        if (canvas?.implementsCustomTextEditing) {
          canvas.fire('text:editing:entered', { target: this as IText });
        } else {
          enterEditing.call(this, event);
        }
      },
  );

  // A press beside a label that is written only ends the writing. It can't stay selected when it is gone, nor
  // when the program selects another object, such as one that it just added.
  wrapMethod(
    label,
    'onDeselect',
    (onDeselect) =>
      function (this: Textbox, options = {}) {
        const { isEditing } = this;
        const refuses = onDeselect.call(this, options);
        const isReplaced = options.object && !options.e;
        return refuses || (isEditing && !isReplaced && this.canvas?.contains(this) === true);
      },
  );

  // The label has its handles again, whoever ended the writing.
  wrapMethod(
    label,
    'exitEditing',
    (exitEditing) =>
      function (this: Textbox) {
        this.canvas?.requestRenderAll();
        return exitEditing.call(this);
      },
  );

  // An input method that is not told of the new place would go on writing over the word it had begun.
  wrapMethod(
    label,
    '_mouseDownHandler',
    (press) =>
      function (this: Textbox, event) {
        if (internalsOf<{ inCompositionMode: boolean }>(this).inCompositionMode) {
          this.hiddenTextarea?.blur();
          this.hiddenTextarea?.focus();
        }
        press.call(this, event);
      },
  );

  wrapMethod(
    label,
    'mouseUpHandler',
    (release) =>
      function (this: Textbox, event) {
        // The press was for its handle, wherever that is by now: a tap on the rotate button turns the label.
        if (event.transform?.corner) this.__corner = event.transform.corner;
        release.call(this, event);
        if (this.isEditing && this.orvaneGetAllowsMovingWhileEditing())
          this.restartCursorIfNeeded();
      },
  );

  // Writing changes these for its own time only, but a page may be saved meanwhile.
  extendSerialization(Textbox, ({ isEditing }) =>
    isEditing ? { lockMovementX: false, lockMovementY: false, hoverCursor: undefined } : {},
  );
}

function orvaneGetAllowsMovingWhileEditing(this: Textbox): boolean {
  const isEmpty = this.text === '' || this.text === LABEL_EMPTY_PLACEHOLDER;
  return isEmpty && !this.orvaneTextboxIsModified;
}

/** Writing ends when the focus moves to another element, unless that one is marked as part of the writing. */
export function customInitHiddenTextareaBlurHandler(): void {
  const label = Textbox.prototype;

  wrapMethod(
    label,
    'initHiddenTextarea',
    (init) =>
      function (this: Textbox) {
        init.call(this);
        this.hiddenTextarea?.setAttribute('aria-label', 'Label text');
        this.hiddenTextarea?.setAttribute('data-testid', ':label-text');
      },
  );

  wrapMethod(
    label,
    'blur',
    () =>
      function (this: Textbox, event?: FocusEvent) {
        const focused = event?.relatedTarget;
        if (focused instanceof Element && !focused.closest('[data-label-keep-focused]')) {
          this.exitEditing();
        }
      },
  );
}
