/*
 * Connects events of the page's window to the view: zooming, panning, recording, going to the
 * background and a query from other scripts. listenToWindow subscribes to them together and
 * returns one function that ends them all, to be called when the view is done with them. Zoom and
 * pan handlers bring menus, selection padding and pen in line with what is now seen.
 */
import { EventDispatcher, listenToPageEvent } from '../../library/event_dispatcher';
import type { ViewportEvents } from '../engine/page/viewport_events';
import type { CanvasView } from './canvas_view';
import { clipObjectToBounds } from './page/page_edges';
import { applyDrawingMode, applyPen } from './pen';
import { applyBoundingBoxPadding } from './selection/selection';
import { WHEEL_REST } from './selection/wheel';
import { disablePlayButtonsWhileRecording } from './videos';

type ZoomChange = ViewportEvents['viewport:zoom:changed'];
type PanChange = ViewportEvents['viewport:pan:changed'];

/** What the view does about events of the page's window. Returns the unsubscribe function. */
export function listenToWindow(view: CanvasView): () => void {
  const stops = [
    listenToPageEvent('message', answerQuery),
    listenToPageEvent('viewport:zoom:changed', (event: ZoomChange) => handleZoom(view, event)),
    listenToPageEvent('viewport:pan:start', () => view.menus.hide()),
    listenToPageEvent('viewport:pan:end', () => view.menus.show()),
    listenToPageEvent('viewport:pan:changed', (event: PanChange) => handlePan(view, event)),
    listenToPageEvent('canvas:recordingstate:changed', disablePlayButtonsWhileRecording),
    // An app in the background may never come back.
    listenToPageEvent('visibilitychange', () => document.hidden && view.finishGesture()),
  ];
  return () => {
    for (const stop of stops) stop();
  };
}

/** Scripts that came too late for "canvasLoaded" ask this way. */
function answerQuery({ data }: MessageEvent): void {
  if (data !== 'query_canvas_loaded') return;
  EventDispatcher.dispatch(document, 'canvasLoadedInResponseToQuery');
}

function handleZoom(view: CanvasView, { oldZoom, zoom }: ZoomChange): void {
  view.menus.hide(0);
  // The padding depends on the zoom, so it is worked out again for the selected object.
  applyBoundingBoxPadding(view.getActiveObject());
  applyPen(view);
  applyDrawingMode(view);
  // Only a return to 1 clips the objects again: 2 to 1 goes on, while 1 to 2 and 1 to 1 stop here.
  if (zoom !== 1 || oldZoom === 1) return;
  for (const object of view._canvas.getObjects()) clipObjectToBounds(view, object);
}

function handlePan(view: CanvasView, { originatingEvent }: PanChange): void {
  // A wheel gives no sign that it has stopped, so the menus are hidden with its rest time.
  if (originatingEvent instanceof WheelEvent) view.menus.hide(WHEEL_REST);
  else view.interaction.invalidate();
}
