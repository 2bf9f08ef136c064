import { useLayoutEffect, useState } from 'react';
import { type PressHandlers, type PressListeners, PressTracker } from './press_tracker';

/** Listeners for the element of a control that reports its presses to `handlers`. */
export function usePress(handlers: PressHandlers): PressListeners {
  const [tracker] = useState(() => new PressTracker());
  useLayoutEffect(() => {
    tracker.handlers = handlers;
    // A press in progress when the control leaves goes on to its end, but nobody hears of it.
    return () => {
      tracker.handlers = {};
    };
  });
  return tracker.listeners;
}
