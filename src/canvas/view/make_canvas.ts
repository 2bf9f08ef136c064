import { Canvas, config } from 'fabric';
import { Colors } from '../../library/style/colors';
import type { CanvasView } from './canvas_view';
import type { CanvasViewProps } from './canvas_view_props';
import { finishGesture } from './finish_gesture';
import { CANVAS_ARIA_LABEL } from './keyboard/canvas_focus';

/** Puts a new canvas into its place on the page. */
export function makeCanvas(
  place: HTMLElement,
  { dimensions: { width, height }, testID, featureFlags }: CanvasViewProps,
): Canvas {
  config.configure({ disableStyleCopyPaste: true });
  const canvas = new Canvas(undefined, {
    // Without a pixel there is no zoom that fits the page.
    width: Math.max(1, width),
    height: Math.max(1, height),
    backgroundColor: Colors.white,
    isDrawingMode: true,
    selection: false,
    targetFindTolerance: 9,
    orvaneNumberOfLabels: 0,
  });
  place.append(canvas.wrapperEl);
  canvas.upperCanvasEl.dataset.testid = testID;
  if (featureFlags?.canvasKeyboardNavigation) takeKeyboardFocus(canvas);
  handleTouches(canvas);
  return canvas;
}

function takeKeyboardFocus({ lowerCanvasEl, upperCanvasEl }: Canvas): void {
  lowerCanvasEl.setAttribute('role', 'none');
  upperCanvasEl.setAttribute('role', 'figure');
  upperCanvasEl.setAttribute('aria-label', CANVAS_ARIA_LABEL);
  upperCanvasEl.tabIndex = 0;
  upperCanvasEl.dataset.labelKeepFocused = 'true';
}

function handleTouches(canvas: Canvas): void {
  const { upperCanvasEl } = canvas;
  // The page neither scrolls nor zooms, and no mouse events follow.
  upperCanvasEl.addEventListener('touchstart', (event) => event.preventDefault(), {
    passive: false,
  });
  // The system may take a touch away: the stroke ends as if the finger were lifted.
  upperCanvasEl.addEventListener('touchcancel', (event) => canvas._onTouchEnd(event));
}

/** A disabled canvas takes no presses. A stroke in progress ends before. */
export function applyDisabled({ _canvas: canvas, props }: CanvasView): void {
  if (props.isCanvasDisabled) {
    finishGesture(canvas);
    canvas.removeListeners();
  } else {
    canvas.addOrRemove(addListener);
  }
  canvas.setCursor(props.isCanvasDisabled ? canvas.defaultCursor : canvas.freeDrawingCursor);
}

function addListener(
  target: EventTarget,
  ...listener: Parameters<EventTarget['addEventListener']>
) {
  target.addEventListener(...listener);
}
