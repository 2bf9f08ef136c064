/** Fast at first, as the finger left it, then coming to rest. */
const EASING = 'cubic-bezier(0.2, 0.6, 0.3, 1)';
/** How much faster than on the average a glide begins. */
const HEAD_START = 3;
const GLIDE_MS = 300;

const prefersReducedMotion = matchMedia('(prefers-reduced-motion: reduce)');

/** How far something glides on by itself that had this speed, in pixels per millisecond. */
export const momentumOf = (speed: number) => (speed * GLIDE_MS) / HEAD_START;

/** Puts an element in place at once. Only its transform changes: nothing is laid out or drawn again. */
export function place({ style }: HTMLElement, transform: string): void {
  style.transition = 'none';
  style.transform = transform;
}

/**
 * Lets an element glide there from where it is seen. The browser moves it, however busy the page is, as
 * long as the transform is in pixels.
 */
export function glide({ style }: HTMLElement, transform: string): void {
  style.transition = prefersReducedMotion.matches ? 'none' : `transform ${GLIDE_MS}ms ${EASING}`;
  style.transform = transform;
}

/** Where an element is seen now, also in the middle of a glide. */
export const currentTransform = (element: Element) =>
  new DOMMatrixReadOnly(getComputedStyle(element).transform);
