import type { TMat2D, TSize } from 'fabric';
import { DiscreteDimensionsContext, type SizeName } from '../../../library/style/discrete';

/** The most that the mini-map's picture may measure, by the size class of the canvas's longer side. */
const MAX_VIEWPORT_SIZES: Record<SizeName, TSize> = {
  xsmall: { width: 100, height: 100 },
  small: { width: 120, height: 127 },
  medium: { width: 130, height: 130 },
  large: { width: 152, height: 152 },
  xlarge: { width: 160, height: 160 },
};

/** The picture box has a border, above and below. */
const BORDERS = 2;

export function pictureSizeFor({ width, height }: TSize): TSize {
  // A canvas that isn't laid out yet has no shape.
  const aspect = width / height || 1;
  if (aspect >= 1) {
    const longest = MAX_VIEWPORT_SIZES[DiscreteDimensionsContext.fromWidth(width - 1)].width;
    return { width: longest, height: longest / aspect };
  }
  const longest = MAX_VIEWPORT_SIZES[DiscreteDimensionsContext.fromHeight(height)].height;
  return { width: longest * aspect, height: longest };
}

/** Where in the picture the part of the page begins that the canvas shows. */
export function windowPlace(
  zoom: number,
  [, , , , x, y]: TMat2D,
  canvas: TSize,
  picture: TSize,
): { left: number; top: number } {
  if (zoom === 1) return { left: 0, top: 0 };
  const left = ((canvas.width / 2 - x / zoom) * picture.width) / canvas.width;
  const top = ((canvas.height / 2 - y / zoom) * (picture.height - BORDERS)) / canvas.height;
  return { left: Math.max(0, left), top: Math.max(0, top) };
}
