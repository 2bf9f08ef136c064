import { useLayoutEffect, useState } from 'react';
import { type PanHandlers, type PanListeners, PanTracker } from './pan_tracker';

/** Listeners for an element that reports press-and-drag gestures to `handlers`. */
export function usePan(handlers: PanHandlers): PanListeners {
  const [tracker] = useState(() => new PanTracker());
  useLayoutEffect(() => {
    tracker.handlers = handlers;
    return () => {
      tracker.handlers = null;
    };
  });
  return tracker.listeners;
}
