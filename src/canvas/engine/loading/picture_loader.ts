import { util } from 'fabric';
import { withTimeout } from '../../../services/with_timeout';

export type LoadPicture = (address: string) => Promise<HTMLImageElement>;

/** A load that stalls holds up everything after it, and the page can't be handed in meanwhile. */
export const LOAD_TIMEOUT_MS = 60_000;

/** An undo should not wait long for a picture that failed a moment ago. */
const RETRY_TIMEOUT_MS = 1000;

/**
 * Loads the pictures of one page, each address once, and always with cross-origin access: a single
 * picture without it would make every later export and recording of the canvas fail. Those that are
 * `shown` already are there even if the network is gone.
 */
export function pictureLoader(
  signal: AbortSignal,
  shown: HTMLImageElement[],
  failedBefore: unknown[],
): LoadPicture {
  const pictures = new Map<string | null, Promise<HTMLImageElement>>(
    shown.map((picture) => [picture.getAttribute('src'), Promise.resolve(picture)]),
  );
  return (address) => {
    const known = pictures.get(address);
    if (known) return known;
    const loading = util.loadImage(address, { crossOrigin: 'anonymous', signal });
    const timeout = failedBefore.includes(address) ? RETRY_TIMEOUT_MS : LOAD_TIMEOUT_MS;
    const picture = withTimeout(loading, timeout);
    pictures.set(address, picture);
    return picture;
  };
}
