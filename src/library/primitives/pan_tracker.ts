/*
 * Turns touches and mouse presses on an element into one gesture with a start, moves and an end.
 * The React listeners claim a press and pass its contacts to `follow`; listeners then added to the
 * touched targets or the document feed `move` and `drop`. All three share the map of contacts,
 * whose mean position drives the gesture. When the last contact ends, the gesture closes and the
 * added listeners go.
 */
import type { DOMAttributes } from 'react';
import { claim } from './claims';
import { listen } from './listen';

/** Where a press-and-drag began on the page and how far it has come; with several fingers, their centre. */
export interface Gesture {
  x0: number;
  y0: number;
  /** The movement since then. A finger that joins or leaves is no movement. */
  dx: number;
  dy: number;
  /**
   * The centre at the last move. With one finger at 100 and a second joining at 300, moving the
   * second to 320 gives 210 here, while `dx` is only 10.
   */
  moveX: number;
  moveY: number;
  /** Pixels per millisecond. */
  vx: number;
  vy: number;
  numberActiveTouches: number;
}

type PanEvent = TouchEvent | MouseEvent;

export interface PanHandlers {
  onStart: (event: PanEvent, gesture: Gesture) => void;
  onMove: (event: PanEvent, gesture: Gesture) => void;
  onRelease: (event: PanEvent, gesture: Gesture) => void;
  /** The browser took the gesture away. */
  onTakenAway: (event: PanEvent, gesture: Gesture) => void;
}

export type PanListeners = Required<
  Pick<DOMAttributes<HTMLElement>, 'onTouchStart' | 'onMouseDown'>
>;

interface Contact {
  identifier: number;
  pageX: number;
  pageY: number;
}

/** Follows one press-and-drag at a time, from its start on an element to wherever it ends. */
export class PanTracker {
  /**
   * Read anew at each report, so it may be replaced in mid-gesture; while null, the gesture is
   * still followed but nobody is told.
   */
  handlers: PanHandlers | null = null;
  private contacts = new Map<number, Contact>();
  private gesture: Gesture | null = null;
  private lastMoveAt = 0;
  private stopFollowing: (() => void)[] = [];

  readonly listeners: PanListeners = {
    onTouchStart: (event) => {
      if (!claim(event)) return;
      const { nativeEvent } = event;
      this.follow([...nativeEvent.changedTouches], nativeEvent);
      for (const { target } of nativeEvent.changedTouches) {
        // Touch events keep going to the element where the finger came down, even once it has left
        // it. A second finger on the same target adds no duplicates, because the listener
        // functions are the same ones.
        this.stopFollowing.push(listen(target, this.touchListeners));
      }
    },
    onMouseDown: (event) => {
      if (event.button !== 0 || !claim(event)) return;
      const { nativeEvent } = event;
      this.follow([asContact(nativeEvent)], nativeEvent);
      this.stopFollowing.push(listen(event.currentTarget.ownerDocument, this.mouseListeners));
    },
  };

  private readonly touchListeners = {
    touchmove: (event: TouchEvent) => this.move([...event.changedTouches], event),
    touchend: (event: TouchEvent) => {
      // No mouse events follow the touch then, and a text field in use keeps its focus.
      if (event.cancelable) event.preventDefault();
      this.drop([...event.changedTouches], event, 'onRelease');
    },
    touchcancel: (event: TouchEvent) => this.drop([...event.changedTouches], event, 'onTakenAway'),
  };

  private readonly mouseListeners = {
    mousemove: (event: MouseEvent) => {
      // A button released outside the window may send no `mouseup`; the next move without the
      // primary button then ends the gesture.
      const isHeld = (event.buttons & 1) === 1;
      if (isHeld) this.move([asContact(event)], event);
      else this.drop([asContact(event)], event, 'onTakenAway');
    },
    mouseup: (event: MouseEvent) => {
      if (event.button === 0) this.drop([asContact(event)], event, 'onRelease');
    },
  };

  private follow(added: Contact[], event: PanEvent): void {
    this.keep(added);
    // A further finger changes only the count: no second `onStart`, and the movement so far stays.
    if (this.gesture) {
      this.gesture = { ...this.gesture, numberActiveTouches: this.contacts.size };
      return;
    }
    const { x, y } = this.centre();
    this.lastMoveAt = event.timeStamp;
    this.gesture = {
      x0: x,
      y0: y,
      moveX: x,
      moveY: y,
      dx: 0,
      dy: 0,
      vx: 0,
      vy: 0,
      numberActiveTouches: this.contacts.size,
    };
    this.handlers?.onStart(event, this.gesture);
  }

  private move(changed: Contact[], event: PanEvent): void {
    const moved = changed.filter(({ identifier }) => this.contacts.has(identifier));
    if (!this.gesture || moved.length === 0) return;
    // Both centres are taken over the same set of contacts, so their difference is pure movement.
    const before = this.centre();
    this.keep(moved);
    const { x, y } = this.centre();
    // Two events can carry the same time; at least 1 ms keeps the speed finite.
    const elapsed = Math.max(1, event.timeStamp - this.lastMoveAt);
    this.lastMoveAt = event.timeStamp;
    this.gesture = {
      ...this.gesture,
      dx: this.gesture.dx + x - before.x,
      dy: this.gesture.dy + y - before.y,
      moveX: x,
      moveY: y,
      vx: (x - before.x) / elapsed,
      vy: (y - before.y) / elapsed,
    };
    this.handlers?.onMove(event, this.gesture);
  }

  private drop(ended: Contact[], event: PanEvent, outcome: 'onRelease' | 'onTakenAway'): void {
    for (const { identifier } of ended) this.contacts.delete(identifier);
    const { gesture } = this;
    if (!gesture) return;
    if (this.contacts.size > 0) {
      this.gesture = { ...gesture, numberActiveTouches: this.contacts.size };
      return;
    }
    // The state is cleared before the handler runs, so a handler that throws leaves no listeners
    // or old gesture behind. It gets the gesture as of the last move, speed included.
    this.gesture = null;
    for (const stop of this.stopFollowing.splice(0)) stop();
    this.handlers?.[outcome](event, gesture);
  }

  private keep(contacts: Contact[]): void {
    for (const { identifier, pageX, pageY } of contacts) {
      this.contacts.set(identifier, { identifier, pageX, pageY });
    }
  }

  /**
   * Needs at least one contact, as the mean of none is NaN; both callers make sure of that first.
   */
  private centre(): { x: number; y: number } {
    const contacts = [...this.contacts.values()];
    const mean = (axis: 'pageX' | 'pageY') =>
      contacts.reduce((sum, contact) => sum + contact[axis], 0) / contacts.length;
    return { x: mean('pageX'), y: mean('pageY') };
  }
}

const asContact = ({ pageX, pageY }: MouseEvent): Contact => ({ identifier: -1, pageX, pageY });
