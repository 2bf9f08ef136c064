/*
 * Turns dragging, pinching and wheel turning on the mini-map into pan offsets and single zoom
 * steps. A press on the picture starts following the pointer on the window; the moves until its
 * release share the state in the private fields, and the release clears it. The wheel needs no
 * press and acts at once. Sizes, zoom and callbacks are asked for anew at each event, so a step
 * already taken counts in the next one.
 */
import type { TSize } from 'fabric';
import { Environment } from '../../../bridge/environment';
import { clamp } from '../../../library/clamp';
import { listen } from '../../../library/primitives/listen';
import { TRACK_PAD_PINCH_SCALE_FACTOR, ZOOM_LEVELS } from '../page/canvas_viewport_manager';
import { dispatchViewportEvent } from '../page/viewport_events';

/** What the mini-map shows, and whom it asks to change that. */
export interface ViewportControls {
  zoom: number;
  canvas: TSize;
  picture: TSize;
  onPan(dx: number, dy: number, event?: MouseEvent | Touch): void;
  onZoomIn(): void;
  onZoomOut(): void;
}

type Pointer = MouseEvent | Touch;

/** Half a step beyond the first and the last level, so that the last step can be taken. */
const MIN_ZOOM = Math.min(...ZOOM_LEVELS) - 0.25;
const MAX_ZOOM = Math.max(...ZOOM_LEVELS) + 0.25;

/** One finger or the mouse pans the page; two fingers, or a pinch on a track pad, zoom it step by step. */
export class ViewportGestures {
  private gesture?: 'pan' | 'pinch';
  private lastPointer?: Pointer;
  private startingDistance?: number;
  /** Between two steps while a pinch goes on. */
  private continuousZoom?: number;
  private stopListening?: () => void;

  constructor(private readonly getControls: () => ViewportControls) {}

  /** `picture` is where drags and pinches start, `area` where the wheel is turned. Returns the remover. */
  listenOn(picture: HTMLElement, area: HTMLElement): () => void {
    const removers = [
      listen(
        picture,
        {
          mousedown: (event) => {
            event.stopPropagation();
            this.startPan(event);
          },
          touchstart: (event) => {
            event.stopPropagation();
            const [touch] = event.touches;
            // Two fingers bypass startPan, which does nothing at zoom 1, so a pinch can begin
            // there too.
            if (event.touches.length === 2) this.followPointers();
            else if (event.touches.length === 1 && touch) this.startPan(touch);
          },
        },
        false,
      ),
      listen(area, { wheel: (event) => this.turnWheel(event) }, false),
    ];
    return () => {
      // A gesture may still be under way, and its window listeners are not among the removers.
      this.stopListening?.();
      for (const remove of removers) remove();
    };
  }

  private startPan(pointer: Pointer): void {
    const { zoom } = this.getControls();
    if (zoom === 1) return;
    this.gesture = 'pan';
    this.followPointers();
    dispatchViewportEvent('viewport:pan:start', { zoom, originatingEvent: pointer });
  }

  private followPointers(): void {
    const end = (event: Event) => this.end(event);
    // A second finger comes here while the first is already followed; without this, each move
    // would be handled twice.
    this.stopListening?.();
    this.stopListening = listen(
      window,
      {
        mousemove: (event) => this.pan(event),
        mouseup: end,
        touchmove: (event) => this.moveTouches(event),
        touchend: end,
        touchcancel: end,
      },
      false,
    );
  }

  private moveTouches({ touches, changedTouches }: TouchEvent): void {
    const [one, other] = touches;
    if (one && other && touches.length === 2) {
      this.gesture = 'pinch';
      const distance = Math.hypot(one.pageX - other.pageX, one.pageY - other.pageY);
      // The first move only sets the measure: the ratio is 1, so the wanted zoom is the present
      // one.
      this.startingDistance ??= distance;
      this.zoomTowards((this.getControls().zoom * distance) / this.startingDistance);
    } else if (changedTouches[0]) {
      this.pan(changedTouches[0]);
    }
  }

  private pan(pointer: Pointer): void {
    if (this.gesture !== 'pan') return;
    const { zoom, canvas, picture, onPan } = this.getControls();
    const last = this.lastPointer;
    this.lastPointer = pointer;
    if (!last) return;
    // At zoom 2, with a canvas 1000 wide and a picture 100 wide, a move from 40 to 43 gives -3 *
    // 10 * 2 = -60.
    const dx = (last.pageX - pointer.pageX) * (canvas.width / picture.width) * zoom;
    const dy = (last.pageY - pointer.pageY) * (canvas.height / picture.height) * zoom;
    onPan(dx, dy, pointer);
  }

  private end(originatingEvent: Event): void {
    // Read before the reset below, as only a pan is announced as ended.
    const { gesture } = this;
    this.stopListening?.();
    this.gesture = this.lastPointer = this.startingDistance = this.continuousZoom = undefined;
    if (gesture !== 'pan') return;
    dispatchViewportEvent('viewport:pan:end', { zoom: this.getControls().zoom, originatingEvent });
  }

  private turnWheel(event: WheelEvent): void {
    event.preventDefault();
    const { zoom, onPan } = this.getControls();
    const { ctrlKey, deltaX, deltaY } = event;
    if (ctrlKey) {
      this.zoomTowards((this.continuousZoom ?? zoom) - deltaY * TRACK_PAD_PINCH_SCALE_FACTOR);
    } else {
      const direction = Environment.isMacDevice ? -1 : 1;
      // Unlike a drag, the wheel also pans at zoom 1 and sends no start or end event.
      onPan(direction * deltaX, direction * deltaY);
    }
  }

  private zoomTowards(wanted: number): void {
    const { zoom, onZoomIn, onZoomOut } = this.getControls();
    const reached = clamp(wanted, MIN_ZOOM, MAX_ZOOM);
    // Steps are halves. Within the limits, from zoom 1, a wanted 1.2 rounds to 1 and is kept, so
    // that the next small turn adds to it; 1.3 rounds to 1.5, asks for one step in and is
    // forgotten. However far the wanted zoom lies, one call asks for one step.
    const nearestStep = Math.round(2 * reached) / 2;
    this.continuousZoom = nearestStep === zoom ? reached : undefined;
    if (nearestStep < zoom) onZoomOut();
    if (nearestStep > zoom) onZoomIn();
  }
}
