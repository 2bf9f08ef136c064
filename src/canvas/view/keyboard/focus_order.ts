import { FabricObject } from 'fabric';
import type { RefObject } from 'react';
import { getFabricObjectIsAccessible } from '../../engine/objects/accessible_objects';
import type { CanvasView } from '../canvas_view';
import { activateByKey } from '../selection/presses';
import { select } from '../selection/selection';
import { CANVAS_ARIA_LABEL } from './canvas_focus';

export type ButtonRef = RefObject<HTMLElement | null>;

/** The action buttons of each object, in the order in which Tab reaches them. */
export type ActionButtonRefs = RefObject<WeakMap<FabricObject, ButtonRef[]> | null>;

type FocusStop = FabricObject | HTMLElement;

/**
 * Tab (1) and Shift+Tab (-1) walk through the objects and their buttons. Past either end, and from
 * elsewhere on the page, the key is the browser's.
 */
export function moveFocus(view: CanvasView, step: 1 | -1, event: KeyboardEvent): void {
  const { upperCanvasEl } = view._canvas;
  const next = findNextStop(view, step);
  // While the focus is within, the live region of the focused object speaks in place of the name.
  upperCanvasEl.setAttribute('aria-label', next ? '' : CANVAS_ARIA_LABEL);
  if (next) {
    event.preventDefault();
    (next instanceof FabricObject ? upperCanvasEl : next).focus({ preventScroll: true });
  }
  const focusedObject = next instanceof FabricObject ? next : null;
  view.interaction.setState({ focusedObject, usingKeyboardNavigation: true });
}

/** The first Space or Enter selects the focused object, the second writes in it or plays it. */
export function activateFocusedObject(view: CanvasView, event: KeyboardEvent): void {
  const focused = view.getFocusedObject();
  // A button that has the focus keeps its keys.
  const isForCanvas = event.target === view._canvas.upperCanvasEl || event.target === document.body;
  if (!focused || !isForCanvas) return;
  event.preventDefault();
  view.props.onRequestSelectionMode?.();
  if (focused === view.getActiveObject()) activateByKey(view, focused, event);
  else select(view, focused);
}

function findNextStop(view: CanvasView, step: 1 | -1): FocusStop | undefined {
  const stops = step === 1 ? getFocusOrder(view) : getFocusOrder(view).reverse();
  const isOnCanvas = document.activeElement === view._canvas.upperCanvasEl;
  const current = isOnCanvas ? view.getFocusedObject() : document.activeElement;
  const index = stops.indexOf(current as FocusStop);
  return index >= 0 || isOnCanvas ? stops[index + 1] : undefined;
}

function getFocusOrder(view: CanvasView): FocusStop[] {
  if (!view.pages.isShown) return [];
  const { activeObject } = view.interaction.state;
  const buttonsOf = (object: FabricObject) => [
    ...(object === activeObject ? [view._moreOptionsMenuButtonRef] : []),
    ...(view._actionButtonRefsByFabricObjectRef.current?.get(object) ?? []),
  ];
  return view._canvas
    .getObjects()
    .filter((object) => object.selectable && object.evented && getFabricObjectIsAccessible(object))
    .sort(inReadingOrder)
    .flatMap((object) => [object, ...buttonsOf(object).flatMap(({ current }) => current ?? [])]);
}

/** Row by row from the top, each from the left. */
function inReadingOrder(first: FabricObject, second: FabricObject): number {
  const a = first.getBoundingRect();
  const b = second.getBoundingRect();
  const isSameRow = a.top <= b.top + b.height && b.top <= a.top + a.height;
  return isSameRow ? a.left - b.left : a.top - b.top;
}
