import { clamp } from '../../library/clamp';
import { fitPicture, type Size } from '../page/picture_fit';

/** How a zoomed view lies over its screen: its top left corner and its scale. */
export interface Place {
  x: number;
  y: number;
  scale: number;
}

export const MAX_ZOOM_LEVEL = 3;

export const NOT_ZOOMED: Place = { x: 0, y: 0, scale: 1 };

/** How much is seen of a movement beyond the limits. */
const STRETCH = 0.3;

export const toTransform = ({ x, y, scale }: Place) => `translate(${x}px, ${y}px) scale(${scale})`;

/** Changes the scale and keeps what lies at a point of the screen where it is. */
export function zoomAbout(point: { x: number; y: number }, place: Place, scale: number): Place {
  const growth = scale / place.scale;
  return {
    scale,
    x: point.x - (point.x - place.x) * growth,
    y: point.y - (point.y - place.y) * growth,
  };
}

/** Moves a view to a screen of another size, with the same part of the picture in the middle. */
export function keepMiddle(place: Place, from: Size, to: Size, picture: Size): Place {
  const growth = fitPicture(picture, to).scale / fitPicture(picture, from).scale;
  const along = (offset: number, last: number, next: number) =>
    centredOffset(next, place.scale) + (offset - centredOffset(last, place.scale)) * growth;
  return {
    ...place,
    x: along(place.x, from.width, to.width),
    y: along(place.y, from.height, to.height),
  };
}

/** Where the view comes to rest: a picture that can fill the screen leaves no gap, else it is centred. */
export function restingPlace(place: Place, screen: Size, picture: Size): Place {
  const scale = clamp(place.scale, 1, MAX_ZOOM_LEVEL);
  if (scale === 1) return NOT_ZOOMED;
  const centre = { x: screen.width / 2, y: screen.height / 2 };
  const { x, y } = zoomAbout(centre, place, scale);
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

/** Beyond the limits a finger pulls the view along less and less willingly. */
export function stretchPan(place: Place, screen: Size, picture: Size): Place {
  const rest = restingPlace(place, screen, picture);
  return { ...place, x: stretch(place.x, rest.x), y: stretch(place.y, rest.y) };
}

export const stretchScale = (scale: number) => stretch(scale, clamp(scale, 1, MAX_ZOOM_LEVEL));

const stretch = (value: number, limit: number) => limit + (value - limit) * STRETCH;
