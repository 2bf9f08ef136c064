import { isPointInRectangularCoords } from '../canvas/engine/base/fabric_coordinates';
import { clickMapOf, type FeedItemPageRecord, pictureSizeOf } from './page/feed_item_record';
import type { Size } from './page/picture_fit';

/** Where the post was tapped in the host's own view of it. */
export interface InitialClickInfo {
  x: number;
  y: number;
  clickContainerSize: Size;
}

/** The topmost area of the page that the tap hit. */
export function findTappedArea(
  page: FeedItemPageRecord | undefined,
  tap: InitialClickInfo | undefined,
): number | undefined {
  const picture = pictureSizeOf(page);
  if (!tap || !picture) return undefined;
  const { width, height } = tap.clickContainerSize;
  const point = { x: (tap.x * picture.width) / width, y: (tap.y * picture.height) / height };
  return clickMapOf(page).reduce<number | undefined>(
    (hit, { coords, angle }, index) =>
      isPointInRectangularCoords(point, coords, -angle) ? index : hit,
    undefined,
  );
}
