import type { Canvas } from 'fabric';
import '../../../canvas/engine/brushes/brush_events';
import { Colors } from '../../../library/style/colors';

/** Thirty frames a second, less what the timestamps of animation frames jitter by. */
const FRAME_MS = 1000 / 30 - 1;

/**
 * A still page is painted this often all the same. Older web views drop all sound after the last
 * frame, and a file of one frame opens in no player.
 */
const KEEP_ALIVE_MS = 450;

/** A lifted pointer is wiped from the upper layer without a render. */
const CHANGE_EVENTS = ['after:render', 'orvaneBrush:render', 'mouse:up'] as const;

/**
 * Copies the page with the stroke in progress onto the canvas that is recorded. That keeps its size when the phone
 * is turned, so the page is fitted into its middle.
 */
export function paintFrame(page: Canvas, target: HTMLCanvasElement): void {
  const ctx = target.getContext('2d');
  if (!ctx) throw new Error("Can't capture a frame without a drawing context");
  const { width, height } = target;
  // A page without a background would not cover the frame before.
  ctx.fillStyle = Colors.white;
  ctx.fillRect(0, 0, width, height);
  for (const layer of [page.lowerCanvasEl, page.upperCanvasEl]) {
    // A layer has no size while the screen is laid out again, and can't be drawn then.
    if (!layer?.width || !layer.height) continue;
    const scale = Math.min(width / layer.width, height / layer.height);
    const [fittedWidth, fittedHeight] = [layer.width * scale, layer.height * scale];
    ctx.drawImage(
      layer,
      (width - fittedWidth) / 2,
      (height - fittedHeight) / 2,
      fittedWidth,
      fittedHeight,
    );
  }
}

/** Paints at the next animation frame and from then on, until the returned function is called. */
export function startFrameLoop(
  page: Canvas,
  target: HTMLCanvasElement,
  onlyAfterChanges: boolean,
): () => void {
  let lastPaintTime = Number.NEGATIVE_INFINITY;
  let hasChanged = true;
  const unsubscribers = CHANGE_EVENTS.map((name) =>
    page.on(name, () => {
      hasChanged = true;
    }),
  );
  let request = requestAnimationFrame(function onFrame(time) {
    request = requestAnimationFrame(onFrame);
    const interval = hasChanged || !onlyAfterChanges ? FRAME_MS : KEEP_ALIVE_MS;
    if (time - lastPaintTime < interval) return;
    lastPaintTime = time;
    hasChanged = false;
    paintFrame(page, target);
  });
  return () => {
    cancelAnimationFrame(request);
    for (const unsubscribe of unsubscribers) unsubscribe();
  };
}
