import type { Style } from '../../library/primitives/style';

/** Controls get out of a stroke's way quickly, and take their time to come back. */
export const SLIDE_OUT_MS = 500;
export const SLIDE_BACK_MS = 1000;

/** Glides to an offset from the element's place. As a transform it costs the stroke in progress no layout. */
export function slideTo({ x = 0, y = 0 }: { x?: number; y?: number }, durationMs: number): Style {
  return {
    transform: [{ translateX: x }, { translateY: y }],
    transitionDuration: `${durationMs}ms`,
    transitionProperty: 'transform',
  };
}
