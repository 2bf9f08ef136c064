import {
  PAGE_THUMBNAIL_HEIGHT,
  PAGE_THUMBNAIL_WIDTH,
} from '../../../canvas/engine/page/page_picture';
import { DiscreteDimensionsContext, type SizeName } from '../../../library/style/discrete';

/** Milliseconds that the drawer takes to slide in or out. */
export const PAGE_DRAWER_TRANSITION_DURATION = 500;

export const PAGE_BORDER = 1;

function layoutOf(thumbnail: { width: number; height: number }, margin: number) {
  const around = 2 * (margin + PAGE_BORDER);
  return {
    thumbnail,
    margin,
    width: thumbnail.width + around,
    rowHeight: thumbnail.height + around,
  };
}

/** By size class. */
export const DRAWER_LAYOUTS = {
  small: layoutOf({ width: 60, height: 45 }, 5),
  medium: layoutOf({ width: PAGE_THUMBNAIL_WIDTH, height: PAGE_THUMBNAIL_HEIGHT }, 10),
};

export const drawerLayoutFor = (size: SizeName) =>
  DiscreteDimensionsContext.getBestVariantForSize(DRAWER_LAYOUTS, size);

/** With a single page the drawer starts open only where there is room, and not for students. */
export function isMultipageNavOpenDefault(
  pageCount: number,
  size: SizeName,
  currentRole: string | undefined,
): boolean {
  const hasRoom = DiscreteDimensionsContext.isSizeOrLarger(size, 'medium');
  return pageCount > 1 || (hasRoom && currentRole !== 'student');
}
