import { listen } from '../../library/primitives/listen';

/** The fingers on an element taken together, or the mouse while its button is held. */
export interface Pointers {
  fingers: number;
  /** The most that there were at once since the first came down. */
  maxFingers: number;
  isMouse: boolean;
  /** The middle between them, in the window. */
  x: number;
  y: number;
  /** How far they are from their middle. */
  spread: number;
}

export interface GestureHandler {
  /** Asked at every movement beyond the touch slop until it says yes: only then the gesture starts. */
  shouldStart(pointers: Pointers, dx: number, dy: number): boolean;
  /** Where the movements start from; called again whenever a finger joins or leaves. */
  onStart(pointers: Pointers): void;
  onMove(pointers: Pointers): void;
  /** Speeds are in pixels per millisecond. A gesture is cancelled when the system takes it over. */
  onRelease(speedX: number, speedY: number, isCancelled: boolean): void;
}

interface Finger {
  x: number;
  y: number;
  target: EventTarget | null;
  isMouse: boolean;
  canPress: boolean;
}

/** What is dragged by itself, such as a seek bar. */
const DRAGGED_CONTROLS = '.orvane-pan, [role="slider"]';
/** Along their control bars people seek, and miss the thin line. A bar takes no touches while it fades. */
const VIDEO_PLAYERS = '.video-js';
const CONTROL_BAR = '.vjs-control-bar';
/** A finger moves less than this without meaning to. */
const SLOP_PX = 10;
/** A finger that has rested this long has no speed left. */
const REST_MS = 50;

/** Whether no gesture may come of it. */
function isForControls({ target, clientY }: PointerEvent): boolean {
  if (document.fullscreenElement) return true;
  if (!(target instanceof Element)) return false;
  const bar = target.closest(VIDEO_PLAYERS)?.querySelector(CONTROL_BAR)?.getBoundingClientRect();
  const isOnBar = bar !== undefined && bar.height > 0 && clientY >= bar.top;
  return isOnBar || target.closest(DRAGGED_CONTROLS) !== null;
}

/** Tracks the pointers that come down on the element, wherever they go. A gesture cancels every press. */
export function trackGesture(element: HTMLElement, handler: GestureHandler): () => void {
  const fingers = new Map<number, Finger>();
  let maxFingers = 0;
  let start: Pointers | undefined;
  let isActive = false;
  let hasStarted = false;
  let last = { x: 0, y: 0, time: 0, speedX: 0, speedY: 0 };
  let stopListening = () => {};

  function pointers(): Pointers {
    const all = [...fingers.values()];
    const mean = (of: (finger: Finger) => number) =>
      all.reduce((sum, finger) => sum + of(finger), 0) / all.length;
    const [x, y] = [mean((finger) => finger.x), mean((finger) => finger.y)];
    return {
      fingers: all.length,
      maxFingers,
      isMouse: all.some(({ isMouse }) => isMouse),
      x,
      y,
      spread: mean((finger) => Math.hypot(finger.x - x, finger.y - y)),
    };
  }

  /** A finger that joins or leaves moves the middle, which is no movement. */
  function restart(time: number) {
    start = pointers();
    last = { x: start.x, y: start.y, time, speedX: 0, speedY: 0 };
    if (isActive) handler.onStart(start);
  }

  function down(event: PointerEvent) {
    const { target, button, pointerId, pointerType } = event;
    if (button !== 0 || isForControls(event)) return;
    if (fingers.size === 0) {
      hasStarted = false;
      stopListening = listen(window, { pointermove, pointerup, pointercancel });
    }
    const { clientX: x, clientY: y } = event;
    fingers.set(pointerId, { x, y, target, isMouse: pointerType === 'mouse', canPress: true });
    maxFingers = Math.max(maxFingers, fingers.size);
    restart(event.timeStamp);
  }

  function pointermove(event: PointerEvent) {
    const finger = fingers.get(event.pointerId);
    if (!finger || !start) return;
    finger.x = event.clientX;
    finger.y = event.clientY;
    const now = pointers();
    const elapsed = Math.max(1, event.timeStamp - last.time);
    last = {
      x: now.x,
      y: now.y,
      time: event.timeStamp,
      speedX: (now.x - last.x) / elapsed,
      speedY: (now.y - last.y) / elapsed,
    };
    if (!isActive) begin(start, now);
    if (!isActive) return;
    handler.onMove(now);
    cancelPresses();
  }

  function begin(from: Pointers, now: Pointers) {
    const [dx, dy] = [now.x - from.x, now.y - from.y];
    const distance = Math.hypot(dx, dy);
    if (now.fingers === 1 && distance < SLOP_PX) return;
    isActive = handler.shouldStart(now, dx, dy);
    if (!isActive) return;
    hasStarted = true;
    // Without the slop taken off, the content would jump.
    const slop = now.fingers === 1 ? SLOP_PX / distance : 0;
    handler.onStart({ ...from, x: from.x + dx * slop, y: from.y + dy * slop });
  }

  /** Sends the controls under the pointers what the browser sends when it takes a touch over. */
  function cancelPresses() {
    for (const finger of fingers.values()) {
      if (!finger.canPress) continue;
      finger.canPress = false;
      const cancellation = finger.isMouse
        ? new MouseEvent('mousemove', { bubbles: true, buttons: 0 })
        : new TouchEvent('touchcancel', { bubbles: true });
      finger.target?.dispatchEvent(cancellation);
    }
  }

  function lift(event: PointerEvent, isCancelled: boolean) {
    if (!fingers.delete(event.pointerId)) return;
    if (fingers.size > 0) {
      restart(event.timeStamp);
      return;
    }
    stopListening();
    maxFingers = 0;
    const wasActive = isActive;
    isActive = false;
    const hasStopped = isCancelled || event.timeStamp - last.time > REST_MS;
    if (wasActive) {
      const [speedX, speedY] = hasStopped ? [0, 0] : [last.speedX, last.speedY];
      handler.onRelease(speedX, speedY, isCancelled);
    }
  }
  const pointerup = (event: PointerEvent) => lift(event, false);
  const pointercancel = (event: PointerEvent) => lift(event, true);

  /** The browser would make a click of a short movement. */
  function touchend(event: TouchEvent) {
    if (hasStarted && event.cancelable) event.preventDefault();
  }

  const stop = listen(element, { pointerdown: down, touchend });
  return () => {
    stop();
    stopListening();
  };
}
