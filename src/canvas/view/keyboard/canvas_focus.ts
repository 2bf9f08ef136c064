import type { CanvasView } from '../canvas_view';

export const CANVAS_ARIA_LABEL = 'Press Tab to navigate canvas';

/** For when the focused object is gone: the canvas has its name again. */
export function dropFocus(view: CanvasView): void {
  if (!view.props.featureFlags?.canvasKeyboardNavigation) return;
  view._canvas.upperCanvasEl.setAttribute('aria-label', CANVAS_ARIA_LABEL);
  view.interaction.setState({ focusedObject: null });
}

/** After a label's text input. The browser would frame the whole page then, also for somebody who uses a finger. */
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
