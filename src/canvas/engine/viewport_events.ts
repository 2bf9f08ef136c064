import type { TMat2D } from 'fabric';

interface Dimensions {
  width: number;
  height: number;
}

/** The events of the page's window that tell of what part of the canvas is seen, with their details. */
export interface ViewportEvents {
  /** After every zoom, also one that changed nothing. */
  'viewport:zoom:changed': {
    oldZoom: number;
    zoom: number;
    viewport: TMat2D;
    canvasDimensions: Dimensions;
  };
  /** After every pan while zoomed in, also one that the page's edge held back. */
  'viewport:pan:changed': {
    zoom: number;
    oldViewport: TMat2D;
    viewport: TMat2D;
    canvasDimensions: Dimensions;
    originatingEvent?: Event;
  };
  /** Around a drag in the mini-map. */
  'viewport:pan:start': { zoom: number; originatingEvent: Event | Touch };
  'viewport:pan:end': { zoom: number; originatingEvent: Event | Touch };
  /** Shows or hides the mini-map. */
  'viewport:show:toggle': { show: boolean };
}

export function dispatchViewportEvent<Name extends keyof ViewportEvents>(
  name: Name,
  detail: ViewportEvents[Name],
): void {
  window.dispatchEvent(new CustomEvent(name, { detail }));
}
