import { listen } from '../../library/primitives/listen';

/** The fingers on an element taken together, or the mouse while its button is held. */
export interface Hand {
  fingers: number;
  /** The most that there were at once since the first came down. */
  mostFingers: number;
  isMouse: boolean;
  /** The middle between them, in the window. */
  x: number;
  y: number;
  /** How far they are from their middle. */
  spread: number;
}

export interface HandFollower {
  /** Asked at every movement worth the name until it says yes: only then the hand is followed. */
  wants(hand: Hand, dx: number, dy: number): boolean;
  /** Where the movements start from; told again whenever a finger joins or leaves. */
  onGrip(hand: Hand): void;
  onMove(hand: Hand): void;
  /** Speeds are in pixels per millisecond. A hand is cancelled when the system takes it for itself. */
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
/** A finger moves less than this without meaning to. */
const SLOP_PX = 10;
/** A finger that has rested this long has no speed left. */
const REST_MS = 50;

/** Follows a hand that comes down on the element to wherever it goes. A hand that is followed presses nothing. */
export function followHand(element: HTMLElement, follower: HandFollower): () => void {
  const fingers = new Map<number, Finger>();
  let mostFingers = 0;
  let start: Hand | undefined;
  let isFollowing = false;
  let hasFollowed = false;
  let last = { x: 0, y: 0, time: 0, speedX: 0, speedY: 0 };
  let stopListening = () => {};

  function hand(): Hand {
    const all = [...fingers.values()];
    const mean = (of: (finger: Finger) => number) =>
      all.reduce((sum, finger) => sum + of(finger), 0) / all.length;
    const [x, y] = [mean((finger) => finger.x), mean((finger) => finger.y)];
    return {
      fingers: all.length,
      mostFingers,
      isMouse: all.some(({ isMouse }) => isMouse),
      x,
      y,
      spread: mean((finger) => Math.hypot(finger.x - x, finger.y - y)),
    };
  }

  /** A finger that joins or leaves moves the middle, but the hand has not moved. */
  function grip(time: number) {
    start = hand();
    last = { x: start.x, y: start.y, time, speedX: 0, speedY: 0 };
    if (isFollowing) follower.onGrip(start);
  }

  function down(event: PointerEvent) {
    const { target, button, pointerId, pointerType } = event;
    if (button !== 0 || (target instanceof Element && target.closest(DRAGGED_CONTROLS))) return;
    if (fingers.size === 0) {
      hasFollowed = false;
      stopListening = listen(window, { pointermove, pointerup, pointercancel });
    }
    const { clientX: x, clientY: y } = event;
    fingers.set(pointerId, { x, y, target, isMouse: pointerType === 'mouse', canPress: true });
    mostFingers = Math.max(mostFingers, fingers.size);
    grip(event.timeStamp);
  }

  function pointermove(event: PointerEvent) {
    const finger = fingers.get(event.pointerId);
    if (!finger || !start) return;
    finger.x = event.clientX;
    finger.y = event.clientY;
    const now = hand();
    const elapsed = Math.max(1, event.timeStamp - last.time);
    last = {
      x: now.x,
      y: now.y,
      time: event.timeStamp,
      speedX: (now.x - last.x) / elapsed,
      speedY: (now.y - last.y) / elapsed,
    };
    if (!isFollowing) begin(start, now);
    if (!isFollowing) return;
    follower.onMove(now);
    takePressesAway();
  }

  function begin(from: Hand, now: Hand) {
    const [dx, dy] = [now.x - from.x, now.y - from.y];
    const distance = Math.hypot(dx, dy);
    if (now.fingers === 1 && distance < SLOP_PX) return;
    isFollowing = follower.wants(now, dx, dy);
    if (!isFollowing) return;
    hasFollowed = true;
    // What the finger did before it was followed would be seen as a leap.
    const slop = now.fingers === 1 ? SLOP_PX / distance : 0;
    follower.onGrip({ ...from, x: from.x + dx * slop, y: from.y + dy * slop });
  }

  /** Tells the controls under the hand what they hear when the browser takes a touch for itself. */
  function takePressesAway() {
    for (const finger of fingers.values()) {
      if (!finger.canPress) continue;
      finger.canPress = false;
      const news = finger.isMouse
        ? new MouseEvent('mousemove', { bubbles: true, buttons: 0 })
        : new TouchEvent('touchcancel', { bubbles: true });
      finger.target?.dispatchEvent(news);
    }
  }

  function lift(event: PointerEvent, isCancelled: boolean) {
    if (!fingers.delete(event.pointerId)) return;
    if (fingers.size > 0) {
      grip(event.timeStamp);
      return;
    }
    stopListening();
    mostFingers = 0;
    const wasFollowing = isFollowing;
    isFollowing = false;
    const hasStopped = isCancelled || event.timeStamp - last.time > REST_MS;
    if (wasFollowing) {
      const [speedX, speedY] = hasStopped ? [0, 0] : [last.speedX, last.speedY];
      follower.onRelease(speedX, speedY, isCancelled);
    }
  }
  const pointerup = (event: PointerEvent) => lift(event, false);
  const pointercancel = (event: PointerEvent) => lift(event, true);

  /** The browser would make a click of a short movement. */
  function touchend(event: TouchEvent) {
    if (hasFollowed && event.cancelable) event.preventDefault();
  }

  const stop = listen(element, { pointerdown: down, touchend });
  return () => {
    stop();
    stopListening();
  };
}
