import { Point, type TPointerEvent } from 'fabric';

/** A finger that comes down so soon after the first, in milliseconds, came with it. */
const TOGETHER_MS = 150;

/** In pixels. A hand that rests on the page moves less while the stroke gets this long; later it may slip. */
const RESTING_DISTANCE = 10;
const LENGTH_OF_STROKE = 60;

/** Tells two fingers that pinch or tap the page from one that draws while the hand rests on the page. */
export class JoiningFingers {
  /** Where each of them came down. */
  private readonly joined = new Map<number, Point>();
  private drawing?: Touch;
  private startedAt = 0;

  /** The first finger of the event draws. */
  start(event: TPointerEvent): void {
    this.joined.clear();
    this.startedAt = event.timeStamp;
    const [drawing, ...joining] = changedTouchesOf(event);
    this.drawing = drawing;
    this.add(joining);
  }

  /** Others come down during the stroke. */
  join(event: TPointerEvent): void {
    const isTogether = event.timeStamp - this.startedAt <= TOGETHER_MS;
    if (isTogether) this.add(changedTouchesOf(event));
  }

  /** To be asked at each move of the stroke. */
  isGesture(event: TPointerEvent): boolean {
    const { joined, drawing } = this;
    if (joined.size === 0 || !drawing) return false;
    const touches = changedTouchesOf(event);
    const hasMoved = (identifier: number, from: Point, distance: number) =>
      touches.some(
        (touch) => touch.identifier === identifier && from.distanceFrom(placeOf(touch)) > distance,
      );
    if ([...joined].some(([finger, from]) => hasMoved(finger, from, RESTING_DISTANCE))) return true;
    if (hasMoved(drawing.identifier, placeOf(drawing), LENGTH_OF_STROKE)) joined.clear();
    return false;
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
