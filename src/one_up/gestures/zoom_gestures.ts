import type { Size } from '../page/picture_fit';
import { currentTransform, glide, momentumOf, place as put } from './glide';
import type { GestureHandler, Pointers } from './track_gesture';
import {
  keepMiddle,
  MAX_ZOOM_LEVEL,
  NOT_ZOOMED,
  restingTransform,
  rubberBandPan,
  rubberBandScale,
  toTransform,
  type ZoomTransform,
  zoomAbout,
} from './zoom_transform';

/** Moves a layer over its frame with the gesture: two fingers zoom it, and one pans what is zoomed. */
export class ZoomGestures implements GestureHandler {
  /** What has to fill the frame where it can; without it, the layer itself. */
  picture: Size | undefined;
  onZoomChange: (isZoomed: boolean) => void = () => {};
  private transform = NOT_ZOOMED;
  private origin: { pointers: Pointers; transform: ZoomTransform } | undefined;
  /** Where a glide was going when one finger stopped it: only two fingers choose another scale. */
  private interruptedScale: number | undefined;
  /** Measured while nothing moves: the browser would lay out the page again to answer. */
  private screen: DOMRect;

  constructor(
    private readonly frame: HTMLElement,
    private readonly layer: HTMLElement,
  ) {
    this.screen = frame.getBoundingClientRect();
  }

  shouldStart({ fingers }: Pointers): boolean {
    return fingers > 1 || this.transform.scale > 1;
  }

  onStart(pointers: Pointers): void {
    const { a: scale, e: x, f: y } = currentTransform(this.layer);
    this.origin = { pointers, transform: { x, y, scale } };
    this.interruptedScale = pointers.maxFingers === 1 ? this.transform.scale : undefined;
  }

  onMove(pointers: Pointers): void {
    if (!this.origin) return;
    const { pointers: start, transform } = this.origin;
    const moved = {
      ...transform,
      x: transform.x + pointers.x - start.x,
      y: transform.y + pointers.y - start.y,
    };
    if (pointers.fingers === 1) {
      this.show(rubberBandPan(moved, this.screen, this.pictureSize));
      return;
    }
    const { left, top } = this.screen;
    const scale = rubberBandScale((transform.scale * pointers.spread) / Math.max(1, start.spread));
    this.show(zoomAbout({ x: pointers.x - left, y: pointers.y - top }, moved, scale));
  }

  onRelease(speedX: number, speedY: number): void {
    const { x, y, scale } = this.transform;
    const { width, height } = this.screen;
    const flung = { scale, x: x + momentumOf(speedX), y: y + momentumOf(speedY) };
    this.glideTo(zoomAbout({ x: width / 2, y: height / 2 }, flung, this.interruptedScale ?? scale));
  }

  /** As far as it goes, about a point of the window or else the centre, or back. Returns which. */
  toggle(about?: { x: number; y: number }): boolean {
    const willZoom = this.transform.scale <= 1;
    const { left, top, width, height } = this.screen;
    const point = about ? { x: about.x - left, y: about.y - top } : { x: width / 2, y: height / 2 };
    if (willZoom) this.glideTo(zoomAbout(point, NOT_ZOOMED, MAX_ZOOM_LEVEL));
    else this.reset();
    return willZoom;
  }

  panBy(dx: number, dy: number): void {
    const { x, y, scale } = this.transform;
    this.glideTo({ scale, x: x + dx, y: y + dy });
  }

  reset(): void {
    if (this.transform !== NOT_ZOOMED) this.glideTo(NOT_ZOOMED);
  }

  /** For a frame that has another size: what was seen in its middle stays there. */
  fit(): void {
    const last = this.screen;
    const screen = this.frame.getBoundingClientRect();
    // A web view that is put away may have no size at all.
    if (screen.width === 0 || screen.height === 0) return;
    this.screen = screen;
    this.show(this.rest(keepMiddle(this.transform, last, screen, this.pictureSize)));
  }

  private get pictureSize(): Size {
    return this.picture ?? this.screen;
  }

  private rest(transform: ZoomTransform): ZoomTransform {
    return restingTransform(transform, this.screen, this.pictureSize);
  }

  private glideTo(transform: ZoomTransform): void {
    const rest = this.rest(transform);
    glide(this.layer, toTransform(rest));
    this.keep(rest);
  }

  private show(transform: ZoomTransform): void {
    put(this.layer, toTransform(transform));
    this.keep(transform);
  }

  private keep(transform: ZoomTransform): void {
    const wasZoomed = this.transform.scale > 1;
    this.transform = transform;
    if (transform.scale > 1 !== wasZoomed) this.onZoomChange(!wasZoomed);
  }
}
