import { util } from 'fabric';
import { withTimeout } from '../../../services/with_timeout';

export type LoadPicture = (address: string) => Promise<HTMLImageElement>;

/** A load that stalls holds up everything after it, and the page can't be handed in meanwhile. */
export const LOAD_TIMEOUT_MS = 60_000;

/** An undo or a page turn should not wait long for a picture that has failed before. */
const RETRY_TIMEOUT_MS = 1000;

/** Work that is handed over waits longer: others will see its pictures. */
const LAST_RETRY_TIMEOUT_MS = 10_000;

/** The addresses that didn't load, on whatever page. */
const failed = new Set<string>();

/**
 * Loads the pictures of one page, each address once, and always with cross-origin access: a single
 * picture without it would make every later export and recording of the canvas fail. Those that are
 * `shown` already are there even if the network is gone.
 */
export function pictureLoader(signal: AbortSignal, shown: HTMLImageElement[]): LoadPicture {
  const pictures = new Map<string | null, Promise<HTMLImageElement>>(
    shown.map((picture) => [picture.getAttribute('src'), Promise.resolve(picture)]),
  );
  return (address) => {
    const known = pictures.get(address);
    if (known) return known;
    const picture = load(address, failed.has(address) ? RETRY_TIMEOUT_MS : LOAD_TIMEOUT_MS, signal);
    pictures.set(address, picture);
    return picture;
  };
}

/** The next load of a page has those that are there now. */
export async function retryFailedPictures(): Promise<void> {
  await Promise.allSettled([...failed].map((address) => load(address, LAST_RETRY_TIMEOUT_MS)));
}

function load(address: string, timeout: number, signal?: AbortSignal): Promise<HTMLImageElement> {
  const loadImage = () => util.loadImage(address, { crossOrigin: 'anonymous', signal });
  const loadAnew = () => renewCache(address, signal).then(loadImage);
  const loading = failed.has(address) ? loadAnew() : loadImage().catch(loadAnew);
  // It may also come when nobody waits for it any more.
  loading.then(
    () => failed.delete(address),
    () => {},
  );
  return withTimeout(loading, timeout).catch((error) => {
    if (!signal?.aborted) failed.add(address);
    throw error;
  });
}

/** The browser may have kept the answer that was no picture, and would not ask again. */
async function renewCache(address: string, signal?: AbortSignal): Promise<void> {
  try {
    await (await fetch(address, { cache: 'reload', signal })).blob();
  } catch {
    // A file on this device can only be loaded as a picture.
  }
}
