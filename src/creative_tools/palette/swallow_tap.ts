/**
 * For a press that closes a menu. The mouse events that follow a tap would reach a canvas that takes input
 * again by then, and leave a dot on it.
 */
export function swallowTap(event: Event): void {
  if (event.type === 'touchend' && event.cancelable) event.preventDefault();
}
