/**
 * A page of thousands of strokes takes seconds to build and render, and the main thread is blocked
 * meanwhile. Its last picture is painted over the canvas first, where the page is going to lie.
 */

import type { TSize } from 'fabric';
import { afterPaint } from '../../../library/after_paint';
import { delay } from '../../../library/delay';
import { Colors } from '../../../library/style/colors';
import type { FabricData, ObjectRecord } from '../../engine/base/page_record';
import type { CanvasView } from '../canvas_view';

export interface PagePicture {
  url: string;
  /** The size of what it shows, in pixels of the canvas that it was taken of. */
  width: number;
  height: number;
  /** Those pixels for each page unit, where that is known. */
  scale?: number;
}

export interface PagePreview {
  /** Settles when the picture is on screen, or is not worth waiting for. */
  painted: Promise<unknown>;
  remove(): void;
}

/** A page with no more objects and strokes than this is there about as soon as its picture. */
const QUICK_PAGE_OBJECTS = 200;

/** A picture may be slow to arrive, and a hidden page is never painted. */
const LONGEST_WAIT_MS = 300;

export const isLargePage = ({ objects }: FabricData): boolean =>
  countObjects(objects) > QUICK_PAGE_OBJECTS;

/** For the page that is about to load. */
export function showPreview(view: CanvasView, page: FabricData): PagePreview | undefined {
  const { pagePicture } = view.props;
  return pagePicture && isLargePage(page) ? showPicture(view, page, pagePicture) : undefined;
}

/** Nothing is shown while zoomed in: the picture is one of the whole page. */
export function showPicture(
  view: CanvasView,
  page: FabricData,
  pagePicture: PagePicture,
): PagePreview | undefined {
  if (view._canvasViewportManager.zoomPercentage !== 1) return undefined;
  const { dimensions } = view.props;

  const image = Object.assign(new Image(), { src: pagePicture.url, alt: '' });
  image.dataset.testid = ':page-preview';
  const zoom = zoomOf(pagePicture, page, dimensions);
  const [width, height] = [zoom * pagePicture.width, zoom * pagePicture.height];
  Object.assign(image.style, {
    position: 'absolute',
    left: `${(dimensions.width - width) / 2}px`,
    top: `${(dimensions.height - height) / 2}px`,
    width: `${width}px`,
    height: `${height}px`,
  });

  // Where the picture doesn't reach, the cover hides the page before.
  const background = page.background ?? page.backgroundColor;
  const cover = document.createElement('div');
  Object.assign(cover.style, {
    position: 'absolute',
    left: 0,
    top: 0,
    width: `${dimensions.width}px`,
    height: `${dimensions.height}px`,
    overflow: 'hidden',
    background: typeof background === 'string' && background ? background : Colors.white,
  });
  cover.append(image);
  view._canvas.wrapperEl.append(cover);

  return {
    painted: whenPainted(image.decode().catch(() => cover.remove())),
    remove: () => cover.remove(),
  };
}

/** Settles after the frame that follows `ready`, or when that is not worth waiting for. */
export function whenPainted(ready = Promise.resolve()): Promise<unknown> {
  return Promise.race([ready.then(afterPaint), delay(LONGEST_WAIT_MS)]);
}

/** The canvas may have had another size when the picture was taken. */
function zoomOf(picture: PagePicture, page: FabricData, canvas: TSize): number {
  const zoomToFit = ({ width, height }: TSize) =>
    Math.min(canvas.width / width, canvas.height / height);
  const { width, height } = page.objects.find((object) => object.orvaneImplicitBounds) ?? {};
  return picture.scale && typeof width === 'number' && typeof height === 'number'
    ? zoomToFit({ width, height }) / picture.scale
    : zoomToFit(picture);
}

function countObjects(records: ObjectRecord[]): number {
  return records.reduce((count, { objects }) => count + (objects?.length ?? 1), 0);
}
