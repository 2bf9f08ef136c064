import { Point, type TPointerEvent } from 'fabric';

/** In milliseconds. A finger that comes down so soon after the first may pinch with it, or tap. */
const PINCH_MS = 150;
const TAP_MS = 20;

/** In pixels. A hand that rests on the page moves less while the stroke gets this long; later it may slip. */
const RESTING_DISTANCE = 10;
const LENGTH_OF_STROKE = 60;

/** A hand covers more than so many times the area of the fingertip. Some phones report one size for all. */
const HAND_AREA = 4;

/**
 * Tells two fingers that pinch or tap the page from one that draws while the hand rests on the page or
 * slides along, less than half as far. In doubt the stroke stays: it can be undone, but not brought back.
 */
export class JoiningFingers {
  /** Where each of them came down, and how long after the first. */
  private readonly joined = new Map<number, { from: Point; delay: number }>();
  private drawing?: Touch;
  private startedAt = 0;
  /** Of the stroke so far, in pixels. */
  private length = 0;

  /** The first finger of the event draws. */
  start(event: TPointerEvent): void {
    this.joined.clear();
    this.length = 0;
    this.startedAt = event.timeStamp;
    [this.drawing] = changedTouchesOf(event);
    this.join(event);
  }

  /** Others come down during the stroke. */
  join(event: TPointerEvent): void {
    const { drawing } = this;
    const delay = event.timeStamp - this.startedAt;
    if (!drawing || delay > PINCH_MS) return;
    for (const touch of changedTouchesOf(event)) {
      const isHand = areaOf(touch) > HAND_AREA * areaOf(drawing);
      if (touch === drawing || isHand) continue;
      this.joined.set(touch.identifier, { from: placeOf(touch), delay });
    }
  }

  /** To be asked at each move of the stroke. */
  isGesture(event: TPointerEvent): boolean {
    const { joined, drawing } = this;
    const touches = changedTouchesOf(event);
    const moved = touches.find(({ identifier }) => identifier === drawing?.identifier);
    if (drawing && moved) {
      this.length += placeOf(drawing).distanceFrom(placeOf(moved));
      this.drawing = moved;
    }
    const slidingDistance = Math.max(RESTING_DISTANCE, this.length / 2);
    const isPinching = touches.some((touch) => {
      const from = joined.get(touch.identifier)?.from;
      return from && from.distanceFrom(placeOf(touch)) > slidingDistance;
    });
    if (this.length > LENGTH_OF_STROKE) joined.clear();
    return isPinching;
  }

  /** To be asked when a stroke ends that is no more than a dot. */
  isTap(): boolean {
    return [...this.joined.values()].some(({ delay }) => delay <= TAP_MS);
  }
}

const placeOf = ({ clientX, clientY }: Touch) => new Point(clientX, clientY);

const areaOf = ({ radiusX, radiusY }: Touch) => radiusX * radiusY;

const changedTouchesOf = (event: TPointerEvent) =>
  'changedTouches' in event ? [...event.changedTouches] : [];
