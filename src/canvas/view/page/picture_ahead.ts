import { prepareBlankImage, prepareSavedImage } from '../../engine/page/page_picture';
import { dropPicture } from '../../engine/page/picture_ahead';
import type { CanvasView } from '../canvas_view';
import { isLargePage } from './page_preview';
import { isCanvasBusy } from './thumbnail';

/** A slow phone takes about as long for one piece, in milliseconds. While something moves there is less. */
const TIME_FOR_A_PIECE_MS = 10;

/**
 * Draws the picture that a large page will need when it is left, for as long as nothing else happens,
 * and that of the pages to be added. In a browser without idle callbacks they are drawn when needed.
 */
export class PictureAhead {
  private handle = 0;

  constructor(private readonly view: CanvasView) {}

  /** To be called when the page has come to rest. */
  start(): void {
    this.stop();
    this.handle = window.requestIdleCallback?.(this.drawMore) ?? 0;
  }

  stop(): void {
    window.cancelIdleCallback?.(this.handle);
  }

  private readonly drawMore = (idle: IdleDeadline): void => {
    const {
      _canvas: canvas,
      _canvasViewportManager: viewport,
      _cachedFabricData: page,
    } = this.view;
    // The thumbnail that follows every change starts this again.
    if (!page || isCanvasBusy(this.view) || canvas._currentTransform) return;
    const isLarge = isLargePage(page);
    if (!isLarge) dropPicture(canvas);
    if (idle.timeRemaining() < TIME_FOR_A_PIECE_MS) this.start();
    else if (isLarge && prepareSavedImage(canvas, viewport, page)) this.start();
    else void prepareBlankImage(canvas);
  };
}
