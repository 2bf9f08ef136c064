/** Fast at first, as the finger left it, then coming to rest. */
const EASING = 'cubic-bezier(0.2, 0.6, 0.3, 1)';
/** How much faster than on the average a glide begins. */
const HEAD_START = 3;
const GLIDE_MS = 300;

/** How far something glides on by itself that had this speed, in pixels per millisecond. */
export const driftOf = (speed: number) => (speed * GLIDE_MS) / HEAD_START;

/** Where an element is seen now, also in the middle of a glide. */
export const seenTransform = (element: Element) =>
  new DOMMatrixReadOnly(getComputedStyle(element).transform);

/** Puts an element in place at once. Only its transform changes: nothing is laid out or drawn again. */
export function place(element: HTMLElement, transform: string): void {
  for (const animation of element.getAnimations()) animation.cancel();
  element.style.transform = transform;
}

/** Lets an element glide there from where it is seen. The browser moves it, however busy the page is. */
export function glide(element: HTMLElement, transform: string): void {
  const from = seenTransform(element);
  place(element, transform);
  const to = seenTransform(element);
  if (from.toString() === to.toString() || matchMedia('(prefers-reduced-motion)').matches) return;
  element.animate(
    { transform: [from.toString(), to.toString()] },
    { duration: GLIDE_MS, easing: EASING },
  );
}
