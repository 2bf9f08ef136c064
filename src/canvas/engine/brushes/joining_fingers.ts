import { Point, type TPointerEvent } from 'fabric';

/** A finger that comes down so soon after the first, in milliseconds, came with it. */
const TOGETHER_MS = 150;

/** In pixels. A hand that only rests on the page moves less. */
const RESTING_DISTANCE = 10;

/** Tells two fingers that pinch or tap the page from one that draws while the hand rests on the page. */
export class JoiningFingers {
  /** Where each of them came down. */
  private readonly joined = new Map<number, Point>();
  private startedAt = 0;

  /** The first finger of the event draws. */
  start(event: TPointerEvent): void {
    this.joined.clear();
    this.startedAt = event.timeStamp;
    this.add(changedTouchesOf(event).slice(1));
  }

  /** Others come down during the stroke. */
  join(event: TPointerEvent): void {
    const isTogether = event.timeStamp - this.startedAt <= TOGETHER_MS;
    if (isTogether) this.add(changedTouchesOf(event));
  }

  /** To be asked at each move of the stroke. */
  isGesture(event: TPointerEvent): boolean {
    return changedTouchesOf(event).some((touch) => {
      const cameDownAt = this.joined.get(touch.identifier);
      return cameDownAt && cameDownAt.distanceFrom(placeOf(touch)) > RESTING_DISTANCE;
    });
  }

  /** To be asked when a stroke ends that is no more than a dot. */
  isTap(): boolean {
    return this.joined.size > 0;
  }

  private add(touches: Touch[]): void {
    for (const touch of touches) this.joined.set(touch.identifier, placeOf(touch));
  }
}

const placeOf = ({ clientX, clientY }: Touch) => new Point(clientX, clientY);

const changedTouchesOf = (event: TPointerEvent) =>
  'changedTouches' in event ? [...event.changedTouches] : [];
