import { afterPaint } from '../library/after_paint';
import { delay } from '../library/delay';
import { type FeedItemPageRecord, pictureSizeOf } from './page/feed_item_record';
import { fitPicture } from './page/picture_fit';

/** The viewer is made after this time even if the picture has not come, in milliseconds. */
const MAX_WAIT_MS = 100;

/**
 * Shows a page's picture at the place where the viewer will have it: a slow phone takes longer to make
 * the viewer than to draw the picture. What else is rendered into the container replaces it.
 */
export async function showEarlyPicture(
  container: HTMLElement,
  page: FeedItemPageRecord | undefined,
): Promise<void> {
  const size = pictureSizeOf(page);
  if (!page?.composite_image_url || !size) return;
  const { innerWidth: width, innerHeight: height } = window;
  const { scale, ...box } = fitPicture(size, { width, height });
  const picture = new Image();
  picture.src = page.composite_image_url;
  picture.alt = '';
  picture.style.position = 'fixed';
  for (const [side, length] of Object.entries(box)) {
    picture.style.setProperty(side, `${length}px`);
  }
  container.append(picture);
  const isSeen = picture.decode().then(afterPaint, () => {});
  const isLate = delay(MAX_WAIT_MS);
  await Promise.race([isSeen, isLate]);
}
