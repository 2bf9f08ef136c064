import type { TMat2D, TSize } from 'fabric';
import { EventDispatcher, usePageEvent } from '../../../library/event_dispatcher';
import type { CompositeImageData } from './page_picture';

/** The events of the page's window that tell of what part of the canvas is seen, with their details. */
export interface ViewportEvents {
  /** After every zoom, also one that changed nothing. */
  'viewport:zoom:changed': {
    oldZoom: number;
    zoom: number;
    viewport: TMat2D;
    canvasDimensions: TSize;
  };
  /** After every pan while zoomed in, also one that the page's edge held back. */
  'viewport:pan:changed': {
    zoom: number;
    oldViewport: TMat2D;
    viewport: TMat2D;
    canvasDimensions: TSize;
    originatingEvent?: Event | Touch;
  };
  /** Around a drag in the mini-map. */
  'viewport:pan:start': { zoom: number; originatingEvent: Event | Touch };
  'viewport:pan:end': { zoom: number; originatingEvent: Event | Touch };
  /** Shows or hides the mini-map. */
  'viewport:show:toggle': { show: boolean };
  /** Soon after the page looks different. */
  'drawing:thumbnail:changed': CompositeImageData;
}

export function dispatchViewportEvent<Name extends keyof ViewportEvents>(
  name: Name,
  detail: ViewportEvents[Name],
): void {
  EventDispatcher.dispatch(name, detail);
}

/** Subscribes to an event while the component is mounted. */
export function useViewportEvent<Name extends keyof ViewportEvents>(
  name: Name,
  onEvent: (detail: ViewportEvents[Name]) => void,
): void {
  usePageEvent(name, onEvent);
}
