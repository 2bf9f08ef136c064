/** Runs a step once the browser has shown what is on the page now. */
export function afterPaint(step: () => void): void {
  requestAnimationFrame(() => setTimeout(step));
}
