import type { Size } from '../page/picture_fit';
import type { Hand, HandFollower } from './follow_hand';
import { driftOf, glide, place as put, seenTransform } from './glide';
import {
  keepMiddle,
  MAX_ZOOM_LEVEL,
  NOT_ZOOMED,
  type Place,
  restingPlace,
  stretchPan,
  stretchScale,
  toTransform,
  zoomAbout,
} from './zoom_place';

/** Moves a layer over its frame as the hand says: two fingers zoom it, and one pans what is zoomed. */
export class ZoomGestures implements HandFollower {
  /** What has to fill the frame where it can; without it, the layer itself. */
  picture: Size | undefined;
  onZoomChange: (isZoomed: boolean) => void = () => {};
  private place = NOT_ZOOMED;
  private grip: { hand: Hand; place: Place } | undefined;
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

  wants({ fingers }: Hand): boolean {
    return fingers > 1 || this.place.scale > 1;
  }

  onGrip(hand: Hand): void {
    const { a: scale, e: x, f: y } = seenTransform(this.layer);
    this.grip = { hand, place: { x, y, scale } };
    this.interruptedScale = hand.mostFingers === 1 ? this.place.scale : undefined;
  }

  onMove(hand: Hand): void {
    if (!this.grip) return;
    const { hand: start, place } = this.grip;
    const moved = { ...place, x: place.x + hand.x - start.x, y: place.y + hand.y - start.y };
    if (hand.fingers === 1) {
      this.show(stretchPan(moved, this.screen, this.pictureSize));
      return;
    }
    const { left, top } = this.screen;
    const scale = stretchScale((place.scale * hand.spread) / Math.max(1, start.spread));
    this.show(zoomAbout({ x: hand.x - left, y: hand.y - top }, moved, scale));
  }

  onRelease(speedX: number, speedY: number): void {
    const { x, y, scale } = this.place;
    const { width, height } = this.screen;
    const drifted = { scale, x: x + driftOf(speedX), y: y + driftOf(speedY) };
    this.glideTo(
      zoomAbout({ x: width / 2, y: height / 2 }, drifted, this.interruptedScale ?? scale),
    );
  }

  /** As far as it goes, about a point of the window or else the centre, or back. Returns which. */
  toggle(about?: { x: number; y: number }): boolean {
    const willZoom = this.place.scale <= 1;
    const { left, top, width, height } = this.screen;
    const point = about ? { x: about.x - left, y: about.y - top } : { x: width / 2, y: height / 2 };
    if (willZoom) this.glideTo(zoomAbout(point, NOT_ZOOMED, MAX_ZOOM_LEVEL));
    else this.reset();
    return willZoom;
  }

  panBy(dx: number, dy: number): void {
    const { x, y, scale } = this.place;
    this.glideTo({ scale, x: x + dx, y: y + dy });
  }

  reset(): void {
    if (this.place !== NOT_ZOOMED) this.glideTo(NOT_ZOOMED);
  }

  /** For a frame that has another size: what was seen in its middle stays there. */
  fit(): void {
    const last = this.screen;
    const screen = this.frame.getBoundingClientRect();
    // A web view that is put away may have no size at all.
    if (screen.width === 0 || screen.height === 0) return;
    this.screen = screen;
    this.show(this.rest(keepMiddle(this.place, last, screen, this.pictureSize)));
  }

  private get pictureSize(): Size {
    return this.picture ?? this.screen;
  }

  private rest(place: Place): Place {
    return restingPlace(place, this.screen, this.pictureSize);
  }

  private glideTo(place: Place): void {
    const rest = this.rest(place);
    glide(this.layer, toTransform(rest));
    this.keep(rest);
  }

  private show(place: Place): void {
    put(this.layer, toTransform(place));
    this.keep(place);
  }

  private keep(place: Place): void {
    const wasZoomed = this.place.scale > 1;
    this.place = place;
    if (place.scale > 1 !== wasZoomed) this.onZoomChange(!wasZoomed);
  }
}
