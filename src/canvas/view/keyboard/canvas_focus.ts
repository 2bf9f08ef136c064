import type { CanvasView } from '../canvas_view';

export const CANVAS_ARIA_LABEL = 'Press Tab to navigate canvas';

/** Leaves no object focused, and screen readers hear the name of the canvas again. */
export function dropFocus(view: CanvasView): void {
  if (!view.props.featureFlags?.canvasKeyboardNavigation) return;
  view._canvas.upperCanvasEl.setAttribute('aria-label', CANVAS_ARIA_LABEL);
  view.interaction.setState({ focusedObject: null });
}

/**
 * Gives the canvas the focus after a label was written in or a video played. The browser's frame around
 * it shows only to somebody who uses the keyboard.
 */
export function takeFocusBack({
  _canvas: { upperCanvasEl },
  interaction,
  props,
}: CanvasView): void {
  if (!props.featureFlags?.canvasKeyboardNavigation) return;
  if (!interaction.state.usingKeyboardNavigation) {
    const { style } = upperCanvasEl;
    style.outline = 'none';
    upperCanvasEl.addEventListener('blur', () => style.removeProperty('outline'), { once: true });
  }
  upperCanvasEl.focus({ preventScroll: true });
}
