import { util } from 'fabric';

export type LoadPicture = (address: string) => Promise<HTMLImageElement>;

/** An undo should not wait long for a picture that failed a moment ago. */
const PATIENCE_AFTER_FAILURE = 1000;

/**
 * Loads the pictures of one page, each address once, and always with cross-origin access: a single
 * picture without it would make every later export and recording of the canvas fail.
 */
export function pictureLoader(signal: AbortSignal, failedBefore: unknown[]): LoadPicture {
  const pictures = new Map<string, Promise<HTMLImageElement>>();
  return (address) => {
    const known = pictures.get(address);
    if (known) return known;
    const loading = util.loadImage(address, { crossOrigin: 'anonymous', signal });
    const picture = failedBefore.includes(address) ? Promise.race([loading, giveUp()]) : loading;
    pictures.set(address, picture);
    return picture;
  };
}

function giveUp(): Promise<never> {
  return new Promise((_resolve, reject) => setTimeout(reject, PATIENCE_AFTER_FAILURE));
}
