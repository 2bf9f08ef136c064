import { util } from 'fabric';
import { withTimeout } from '../../../services/with_timeout';

export type LoadPicture = (address: string) => Promise<HTMLImageElement>;

/** A load that stalls holds up everything after it, and the page can't be handed in meanwhile. */
export const LOAD_TIMEOUT_MS = 60_000;

/** An undo should not wait long for a picture that failed before, nor a page turn for one that stalled. */
const RETRY_TIMEOUT_MS = 1000;

/** Work that is handed over waits longer: others will see its pictures. */
const LAST_RETRY_TIMEOUT_MS = 10_000;

/** A load that fails sooner, as it does without a connection, gets its full time when it is tried again. */
const STALL_MS = 2000;

/** The addresses that didn't load, on whatever page, each with whether it stalled. */
const failed = new Map<string, boolean>();

/**
 * Loads the pictures of one page, each address once, and always with cross-origin access: a single
 * picture without it would make every later export and recording of the canvas fail. Those that are
 * `shown` already are there even if the network is gone.
 */
export function pictureLoader(
  signal: AbortSignal,
  shown: HTMLImageElement[],
  isSamePage = false,
): LoadPicture {
  const pictures = new Map<string | null, Promise<HTMLImageElement>>(
    shown.map((picture) => [picture.getAttribute('src'), Promise.resolve(picture)]),
  );
  return (address) => {
    const known = pictures.get(address);
    if (known) return known;
    const isBrief = isSamePage ? failed.has(address) : failed.get(address);
    const picture = load(address, isBrief ? RETRY_TIMEOUT_MS : LOAD_TIMEOUT_MS, signal);
    pictures.set(address, picture);
    return picture;
  };
}

/** The next load of a page has those that are there now. */
export async function retryFailedPictures(): Promise<void> {
  await Promise.allSettled(
    [...failed].map(([address, hasStalled]) =>
      load(address, hasStalled ? LAST_RETRY_TIMEOUT_MS : LOAD_TIMEOUT_MS),
    ),
  );
}

function load(address: string, timeout: number, signal?: AbortSignal): Promise<HTMLImageElement> {
  const start = performance.now();
  const loadImage = () => util.loadImage(address, { crossOrigin: 'anonymous', signal });
  const loadAnew = () => renewCache(address, signal).then(loadImage);
  const loading = failed.has(address) ? loadAnew() : loadImage().catch(loadAnew);
  // It may also come when nobody waits for it any more.
  loading.then(
    () => failed.delete(address),
    () => {},
  );
  return withTimeout(loading, timeout).catch((error) => {
    const hasStalled = failed.get(address) || performance.now() - start > STALL_MS;
    if (!signal?.aborted) failed.set(address, hasStalled);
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
