import { createContext } from 'react';
import { type Debounced, debounce } from '../debounce';
import type { MeasuredDimensions } from '../primitives/measure';

const OUTSIDE_SCREENS = { x: 0, y: 0, width: null, height: null, pageX: 0, pageY: 0 };

/** The measured area of the nearest screen around a component. */
export const DimensionsContext = createContext<MeasuredDimensions | typeof OUTSIDE_SCREENS>(
  OUTSIDE_SCREENS,
);

/** A window that is being resized is left alone until it has kept its size for this long. */
const SETTLED_MS = 100;

type Listener = () => void;

const subscriptions: Record<string, Map<Listener, Debounced>> = { change: new Map() };

/** Tells listeners that the window has a new size, once for each burst of changes. */
export const Dimensions = {
  addEventListener(event: string, listener: Listener): void {
    const table = subscriptions[event];
    if (!table) {
      throw new Error(
        `Dimensions.addEventListener: Subscribing to '${event}' events is not currently supported.`,
      );
    }
    if (table.has(listener)) {
      throw new Error(
        `Dimensions.addEventListener: Already subscribed to '${event}' events with this function: ${listener.name}. Subscribing twice with the same function is not currently supported, sorry <3`,
      );
    }
    const onResize = debounce(listener, SETTLED_MS);
    table.set(listener, onResize);
    window.addEventListener('resize', onResize);
  },

  removeEventListener(event: string, listener: Listener): void {
    const table = subscriptions[event];
    if (!table) {
      throw new Error(
        `Dimensions.removeEventListener: Unsubscribing from '${event}' events is not currently supported.`,
      );
    }
    const onResize = table.get(listener);
    if (!onResize) {
      throw new Error(
        `Dimensions.removeEventListener: Could not unsubscribe \`${listener.name}\` from '${event}' events because this function is not subscribed.`,
      );
    }
    onResize.cancel();
    window.removeEventListener('resize', onResize);
    table.delete(listener);
  },
};
