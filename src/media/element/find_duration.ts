import { Environment } from '../../bridge/environment';

/** Later than any recording ends, in seconds. */
const BEYOND_ANY_END = 10_000_000;

const searches = new WeakSet<HTMLMediaElement>();

/**
 * To be called whenever the length of the media has changed. A recording may not say how long it is:
 * Chrome learns it from a look beyond the end.
 */
export function findDuration(media: HTMLMediaElement): void {
  if (!Environment.isChrome) return;
  if (media.duration === Number.POSITIVE_INFINITY) {
    searches.add(media);
    media.currentTime = BEYOND_ANY_END;
  } else if (searches.has(media) && media.duration === media.currentTime) {
    searches.delete(media);
    media.currentTime = 0;
  }
}
