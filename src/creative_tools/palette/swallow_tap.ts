/**
 * Stops the mouse events that browsers send after a tap. Call it for a press that closes a menu:
 * the canvas takes input again by then, and they would leave a dot on it.
 */
export function swallowTap(event: Event): void {
  if (event.type === 'touchend' && event.cancelable) event.preventDefault();
}
