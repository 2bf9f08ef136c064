import type { RefObject } from 'react';
import type { GestureHandler, Pointers } from './track_gesture';

/** What lies under the finger and moves along with it. */
export interface SwipedContent {
  /** Called first: it may still be moving. */
  hold(): void;
  follow(dx: number): void;
  /** Brings in what lies to the right (1) or to the left (-1). */
  turn(step: 1 | -1): void;
  snapBack(): void;
}

/** A finger that leaves faster than this against its swipe takes it back, in pixels per millisecond. */
const TAKEN_BACK_SPEED = 0.2;

/** Tells a swipe from other movements and moves the content under it. */
export class SwipeGestures implements GestureHandler {
  isEnabled = true;
  takesMouse = false;
  readonly content: RefObject<SwipedContent | null> = { current: null };
  onSwipe: (step: 1 | -1) => void = () => {};
  private startX = 0;
  private step: 1 | -1 = 1;
  private isSwiping = false;
  private dx = 0;

  shouldStart(pointers: Pointers, dx: number, dy: number): boolean {
    if (!this.isEnabled || (pointers.isMouse && !this.takesMouse)) return false;
    if (pointers.maxFingers > 1 || Math.abs(dx) <= Math.abs(dy)) return false;
    this.step = dx < 0 ? 1 : -1;
    this.isSwiping = true;
    return true;
  }

  onStart(pointers: Pointers): void {
    this.startX = pointers.x;
    // A second finger makes something else of it.
    if (pointers.maxFingers > 1) this.stop();
    else this.content.current?.hold();
  }

  onMove(pointers: Pointers): void {
    this.dx = pointers.x - this.startX;
    if (this.isSwiping) this.content.current?.follow(this.dx);
  }

  onRelease(speedX: number, _speedY: number, isCancelled: boolean): void {
    if (!this.isSwiping) return;
    const isTakenBack = this.dx * this.step > 0 || speedX * this.step > TAKEN_BACK_SPEED;
    if (isTakenBack || isCancelled) {
      this.stop();
      return;
    }
    this.isSwiping = false;
    this.content.current?.turn(this.step);
    this.onSwipe(this.step);
  }

  private stop(): void {
    if (this.isSwiping) this.content.current?.snapBack();
    this.isSwiping = false;
  }
}
