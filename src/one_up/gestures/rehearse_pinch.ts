import { trackGesture } from './track_gesture';
import { ZoomGestures } from './zoom_gestures';

/**
 * Pinches an element that nobody sees. A browser compiles code only when it first runs, and the first
 * real pinch would stutter meanwhile.
 */
export function rehearsePinch(page: HTMLElement): void {
  const frame = document.createElement('div');
  const layer = frame.appendChild(document.createElement('div'));
  const stopTracking = trackGesture(frame, new ZoomGestures(frame, layer));
  const send = (type: string, target: EventTarget) => {
    // No real finger has such a number.
    for (const pointerId of [-1, -2]) target.dispatchEvent(new PointerEvent(type, { pointerId }));
  };
  send('pointerdown', frame);
  send('pointermove', window);
  send('pointerup', window);
  stopTracking();
  // React, too, answers whatever happens in the page.
  send('pointermove', page);
  send('pointercancel', page);
}
