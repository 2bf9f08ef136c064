import { listen } from '../../library/primitives/listen';

/** Around the first tap, for as long as a second one may follow. */
const SIZE = 60;
const DURATION_MS = 400;
/** Where a slow phone closes late, the second tap is waiting already. */
const LEAST_MS = 100;

/**
 * Keeps the second tap of a double tap from what the first has uncovered, such as Send below a dialog or in
 * the conversation that it led to, and from the dialog that it has opened. Dialogs, menus and search results
 * are children of the body.
 */
export function coverWhatTapsUncover(): void {
  let tap: MouseEvent | undefined;
  let tappedAddress = '';
  listen(window, {
    click: (event) => {
      // Keys and screen readers press without a place.
      tap = event.detail > 0 ? event : undefined;
      tappedAddress = location.href;
    },
  });
  new MutationObserver((changes) => {
    // A row that only moves within its list is removed too, but comes back at once.
    const hasClosed = (node: Node) => !node.isConnected && node.contains(tap?.target as Node);
    const isDialog = (node: Node) => node instanceof Element && node.matches('.MuiDialog-root');
    const hasNavigated = location.href !== tappedAddress;
    const isConcerned = changes.some(
      ({ target, addedNodes, removedNodes }) =>
        ((hasNavigated || target === document.body) && [...removedNodes].some(hasClosed)) ||
        [...addedNodes].some(isDialog),
    );
    if (tap && isConcerned) cover(tap);
  }).observe(document.body, { childList: true, subtree: true });
}

function cover({ clientX, clientY, timeStamp }: MouseEvent): void {
  const element = document.createElement('div');
  element.style.cssText = `position: fixed; z-index: 99999; width: ${SIZE}px; height: ${SIZE}px;
    left: ${clientX - SIZE / 2}px; top: ${clientY - SIZE / 2}px`;
  // A tap that begins on it leaves the focus where it is, and presses nothing if it ends too late.
  const ignore = (event: Event) => event.preventDefault();
  listen(element, { mousedown: ignore, touchend: ignore });
  // In the body its own end would count as another closing.
  document.documentElement.append(element);
  // Counted from the tap: a drawer is gone only when it has slid away.
  const remaining = timeStamp + DURATION_MS - performance.now();
  setTimeout(() => element.remove(), Math.max(remaining, LEAST_MS));
}
