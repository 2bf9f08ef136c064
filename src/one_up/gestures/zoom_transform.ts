import { clamp } from '../../library/clamp';
import { fitPicture, type Size } from '../page/picture_fit';

/** How a zoomed view lies over its screen: its top left corner and its scale. */
export interface ZoomTransform {
  x: number;
  y: number;
  scale: number;
}

export const MAX_ZOOM_LEVEL = 3;

/** Two fingers are never quite still. What looks as before must not keep the pages from turning. */
const LEAST_ZOOM_LEVEL = 1.1;

export const NOT_ZOOMED: ZoomTransform = { x: 0, y: 0, scale: 1 };

/** How much is seen of a movement beyond the limits. */
const RUBBER_BAND = 0.3;

export const toTransform = ({ x, y, scale }: ZoomTransform) =>
  `translate(${x}px, ${y}px) scale(${scale})`;

/** Changes the scale and keeps what lies at a point of the screen where it is. */
export function zoomAbout(
  point: { x: number; y: number },
  transform: ZoomTransform,
  scale: number,
): ZoomTransform {
  const growth = scale / transform.scale;
  return {
    scale,
    x: point.x - (point.x - transform.x) * growth,
    y: point.y - (point.y - transform.y) * growth,
  };
}

/** Moves a view to a screen of another size, with the same part of the picture in the middle. */
export function keepMiddle(
  transform: ZoomTransform,
  from: Size,
  to: Size,
  picture: Size,
): ZoomTransform {
  const growth = fitPicture(picture, to).scale / fitPicture(picture, from).scale;
  const along = (offset: number, last: number, next: number) =>
    centredOffset(next, transform.scale) + (offset - centredOffset(last, transform.scale)) * growth;
  return {
    ...transform,
    x: along(transform.x, from.width, to.width),
    y: along(transform.y, from.height, to.height),
  };
}

/** Where the view comes to rest: a picture that can fill the screen leaves no gap, else it is centred. */
export function restingTransform(
  transform: ZoomTransform,
  screen: Size,
  picture: Size,
): ZoomTransform {
  const scale = clamp(transform.scale, 1, MAX_ZOOM_LEVEL);
  if (scale < LEAST_ZOOM_LEVEL) return NOT_ZOOMED;
  const centre = { x: screen.width / 2, y: screen.height / 2 };
  const { x, y } = zoomAbout(centre, transform, scale);
  const { left, top, width, height } = fitPicture(picture, screen);
  return {
    scale,
    x: restAlong(x, screen.width, scale, left, width),
    y: restAlong(y, screen.height, scale, top, height),
  };
}

function restAlong(offset: number, screen: number, scale: number, start: number, length: number) {
  if (length * scale <= screen) return centredOffset(screen, scale);
  return clamp(offset, screen - (start + length) * scale, -start * scale);
}

const centredOffset = (screen: number, scale: number) => (screen - screen * scale) / 2;

/** Beyond the limits the view follows the finger only in part. */
export function rubberBandPan(
  transform: ZoomTransform,
  screen: Size,
  picture: Size,
): ZoomTransform {
  const rest = restingTransform(transform, screen, picture);
  return { ...transform, x: rubberBand(transform.x, rest.x), y: rubberBand(transform.y, rest.y) };
}

export const rubberBandScale = (scale: number) =>
  rubberBand(scale, clamp(scale, 1, MAX_ZOOM_LEVEL));

const rubberBand = (value: number, limit: number) => limit + (value - limit) * RUBBER_BAND;
