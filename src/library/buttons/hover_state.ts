import { listen } from '../primitives/listen';

/** Browsers send mouse events after a touch, too. Within this time they count as the touch's. */
const HOVER_THRESHOLD_MS = 1000;

let isEnabled = false;
let referenceCount = 0;
let lastTouchTimestamp = 0;
let stopListening = () => {};

/** Whether controls may show that the pointer is over them: not after a touch, until a mouse is at work. */
export const isHoverEnabled = () => isEnabled;

function disableHover(): void {
  lastTouchTimestamp = Date.now();
  isEnabled = false;
}

function enableHover(): void {
  if (Date.now() - lastTouchTimestamp >= HOVER_THRESHOLD_MS) isEnabled = true;
}

/** Called by every control when it mounts. However many there are, the page is listened to once. */
export function register(): void {
  referenceCount += 1;
  if (referenceCount > 1) return;
  stopListening = listen(document, {
    touchstart: disableHover,
    touchmove: disableHover,
    mousemove: enableHover,
  });
}

export function unregister(): void {
  referenceCount -= 1;
  if (referenceCount === 0) stopListening();
}
