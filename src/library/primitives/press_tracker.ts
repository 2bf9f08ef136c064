import type { DOMAttributes } from 'react';
import { claim } from './claims';
import { listen } from './listen';

/** Held this long, a press is a long press. */
const LONG_PRESS_MS = 500;
/** A finger that strays farther is not holding still, so its press never becomes a long one. */
const STILL_PX = 10;
/** A finger that ends farther away, along either axis, was not tapping. */
const TAP_PX = 25;
/** How far beyond its touch area a control still feels a press that began on it. */
const MARGIN = { top: 20, right: 20, bottom: 30, left: 20 };

export interface EdgeInsets {
  top?: number;
  right?: number;
  bottom?: number;
  left?: number;
}

type NativeEvent = TouchEvent | MouseEvent | KeyboardEvent;

export interface PressEvent {
  /** A lone click, as assistive technology sends it, counts as the mouse's. */
  pressedBy: 'touch' | 'mouse' | 'key';
  /** The pressed control's element, whatever lies inside it. */
  target: HTMLElement;
  type: string;
  nativeEvent: NativeEvent;
  preventDefault(): void;
  /** Keeps the click from the elements around the control. Touch and mouse events travel on. */
  stopPropagation(): void;
}

export type PressHandler = (event: PressEvent) => void;

export interface PressHandlers {
  onPress?: (event: PressEvent) => void;
  onPressIn?: (event: PressEvent) => void;
  onPressOut?: (event: PressEvent) => void;
  onLongPress?: (event: PressEvent) => void;
  isDisabled?: boolean;
  /** How far beyond the control's element a press may begin. */
  hitSlop?: EdgeInsets;
}

export type PressListeners = Required<
  Pick<
    DOMAttributes<HTMLElement>,
    'onTouchStart' | 'onMouseDown' | 'onKeyDown' | 'onClick' | 'onContextMenu'
  >
>;

interface Point {
  clientX: number;
  clientY: number;
}

interface Press {
  by: PressEvent['pressedBy'];
  control: HTMLElement;
  start: Point;
  area: Required<EdgeInsets>;
  isInside: boolean;
  isStill: boolean;
  isLong: boolean;
  longPressTimer: number;
  stopFollowing: () => void;
}

/** Turns the touch, mouse and key events of one control into presses, one at a time. */
export class PressTracker {
  handlers: PressHandlers = {};
  private press: Press | null = null;
  private isClickStopped = false;

  readonly listeners: PressListeners = {
    onTouchStart: (event) => {
      if (this.handlers.isDisabled || !claim(event)) return;
      const { currentTarget: control, nativeEvent } = event;
      const onControl = [...nativeEvent.touches].filter(({ target }) =>
        control.contains(target as Node),
      );
      this.abandon(nativeEvent);
      const [finger, secondFinger] = onControl;
      if (finger && !secondFinger) this.followTouch(control, finger, nativeEvent);
    },
    onMouseDown: (event) => {
      // Assistive technology may send a press of no clicks, and no place, ahead of its click.
      if (event.button !== 0 || event.detail === 0) return;
      if (this.handlers.isDisabled || !claim(event)) return;
      this.abandon(event.nativeEvent);
      this.followMouse(event.currentTarget, event.nativeEvent);
    },
    onKeyDown: (event) => {
      if (event.target !== event.currentTarget || !(event.key === 'Enter' || event.key === ' ')) {
        return;
      }
      if (this.handlers.isDisabled) return;
      event.preventDefault();
      event.stopPropagation();
      // A key that was held before the focus came here presses nothing.
      if (!this.press && !event.repeat) this.followKey(event.currentTarget, event.nativeEvent);
    },
    onClick: (event) => {
      if (event.detail === 0 && !this.handlers.isDisabled && claim(event)) {
        this.abandon(event.nativeEvent);
        this.begin('mouse', event.currentTarget, event, event.nativeEvent, () => {});
        this.end(event.nativeEvent);
      }
      if (this.isClickStopped) event.stopPropagation();
    },
    // The browser's menu for a finger that rests would take the touch away.
    onContextMenu: (event) => {
      if (this.press?.by === 'touch') event.preventDefault();
    },
  };

  private followTouch(control: HTMLElement, finger: Touch, start: TouchEvent): void {
    const find = ({ changedTouches }: TouchEvent) =>
      [...changedTouches].find(({ identifier }) => identifier === finger.identifier);
    // A touch stays with the node it began on, even when that node has left the page.
    const stopTouch = listen(finger.target, {
      touchmove: (event) => {
        const moved = find(event);
        if (moved) this.move(moved, event);
      },
      touchend: (event) => {
        const lifted = find(event);
        if (!lifted) return;
        // No mouse events follow the tap then, and a text field in use keeps its focus.
        if (event.cancelable) event.preventDefault();
        this.move(lifted, event);
        this.end(event, lifted);
      },
      touchcancel: (event) => this.abandon(event),
    });
    const isAround = ({ target }: Event) => (target as Node).contains(control);
    const stopScroll = listen(control.ownerDocument, {
      scroll: (event) => {
        if (!this.press?.isStill && isAround(event)) this.abandon(start);
      },
      // The finger came down on a list that still glided, to stop it.
      scrollend: (event) => {
        if (isAround(event)) this.abandon(start);
      },
    });
    this.begin('touch', control, finger, start, () => {
      stopTouch();
      stopScroll();
    });
  }

  private followMouse(control: HTMLElement, start: MouseEvent): void {
    const stop = listen(control.ownerDocument, {
      mousemove: (event) => {
        const isHeld = (event.buttons & 1) === 1;
        if (isHeld) this.move(event, event);
        else this.abandon(event);
      },
      mouseup: (event) => {
        if (event.button !== 0) return;
        this.move(event, event);
        this.end(event);
      },
    });
    this.begin('mouse', control, start, start, stop);
  }

  private followKey(control: HTMLElement, start: KeyboardEvent): void {
    const stop = listen(control, {
      keyup: (event) => {
        if (event.key !== start.key) return;
        event.preventDefault();
        event.stopPropagation();
        this.end(event);
      },
      blur: () => this.abandon(start),
    });
    this.begin('key', control, { clientX: 0, clientY: 0 }, start, stop);
  }

  private begin(
    by: Press['by'],
    control: HTMLElement,
    { clientX, clientY }: Point,
    event: NativeEvent,
    stopFollowing: () => void,
  ): void {
    const press: Press = {
      by,
      control,
      start: { clientX, clientY },
      area: hitArea(control, event.target as Element, this.handlers.hitSlop),
      isInside: true,
      isStill: true,
      isLong: false,
      longPressTimer: window.setTimeout(() => {
        press.isLong = true;
        this.tell('onLongPress', press, event);
      }, LONG_PRESS_MS),
      stopFollowing,
    };
    this.press = press;
    this.isClickStopped = false;
    this.tell('onPressIn', press, event);
  }

  private move(point: Point, event: NativeEvent): void {
    const { press } = this;
    if (!press) return;
    const { start, area } = press;
    const [x, y] = [point.clientX - start.clientX, point.clientY - start.clientY];
    if (Math.hypot(x, y) > STILL_PX) {
      press.isStill = false;
      clearTimeout(press.longPressTimer);
    }
    const isInside =
      point.clientX >= area.left &&
      point.clientX <= area.right &&
      point.clientY >= area.top &&
      point.clientY <= area.bottom;
    if (isInside === press.isInside) return;
    press.isInside = isInside;
    this.tell(isInside ? 'onPressIn' : 'onPressOut', press, event);
  }

  private end(event: NativeEvent, finger?: Point): void {
    const press = this.abandon(event);
    if (!press?.isInside || press.isLong || this.handlers.isDisabled) return;
    const { clientX, clientY } = press.start;
    const isTap =
      !finger ||
      (Math.abs(finger.clientX - clientX) <= TAP_PX &&
        Math.abs(finger.clientY - clientY) <= TAP_PX);
    if (isTap) this.tell('onPress', press, event);
  }

  /** Ends the press in progress, if there is one, and leaves it to the caller whether it counts. */
  private abandon(event: NativeEvent): Press | null {
    const { press } = this;
    if (!press) return null;
    this.press = null;
    press.stopFollowing();
    clearTimeout(press.longPressTimer);
    if (press.isInside) this.tell('onPressOut', press, event);
    return press;
  }

  private tell(
    handler: 'onPress' | 'onPressIn' | 'onPressOut' | 'onLongPress',
    { by, control }: Press,
    event: NativeEvent,
  ): void {
    this.handlers[handler]?.({
      pressedBy: by,
      target: control,
      type: event.type,
      nativeEvent: event,
      preventDefault: () => {
        if (event.cancelable) event.preventDefault();
      },
      stopPropagation: () => {
        this.isClickStopped = true;
      },
    });
  }
}

/**
 * Covers the part that was pressed too, which may hang out of its control. Taken once for each press:
 * what moves or grows under the finger changes nothing for it.
 */
function hitArea(
  control: HTMLElement,
  pressedPart: Element,
  hitSlop: EdgeInsets = {},
): Required<EdgeInsets> {
  const box = control.getBoundingClientRect();
  const part = pressedPart.getBoundingClientRect();
  return {
    top: Math.min(box.top - (hitSlop.top ?? 0), part.top) - MARGIN.top,
    right: Math.max(box.right + (hitSlop.right ?? 0), part.right) + MARGIN.right,
    bottom: Math.max(box.bottom + (hitSlop.bottom ?? 0), part.bottom) + MARGIN.bottom,
    left: Math.min(box.left - (hitSlop.left ?? 0), part.left) - MARGIN.left,
  };
}
