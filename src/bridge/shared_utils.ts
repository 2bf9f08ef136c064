import { readFileAsDataUrl } from './utils_file';

const DATA_URL =
  /^data:(?:([a-z]+\/[a-z0-9\-+.]+)(?:;[a-z-]+=[a-z0-9-]+)?)?(?:;base64)?,[a-z0-9\s!$&',()*+;=\-._~:@/?%]*$/i;

/** Data URLs can be megabytes long: their beginning tells enough. */
const DATA_URL_LENGTH_TESTED = 100;

/** A whole web address: scheme, host, port, then a path or query without blanks. */
export const URL_REGEXP =
  /^https?:\/\/(?:(?:[a-z0-9](?:[a-z0-9-]{0,61}[a-z0-9])?\.)+[a-z0-9-]{2,}\.?|localhost|\d{1,3}(?:\.\d{1,3}){3})(?::\d+)?(?:\/?|[/?]\S+)$/i;

/** The only kind of address from outside that may be opened. */
export const isWebAddress = (address: string) => /^https?:\/\//i.test(address);

type MaybeText = string | null | undefined;

export function isDataURL(url: MaybeText): boolean {
  return getTypeFromDataURL(url) !== null;
}

/** Null for anything but a data URL, undefined for a data URL that names no type. */
export function getTypeFromDataURL(url: MaybeText): string | null | undefined {
  const match = DATA_URL.exec(url?.slice(0, DATA_URL_LENGTH_TESTED) ?? '');
  return match ? match[1] : null;
}

/** Whether the address names a file that the Android host keeps. */
export function isAndroidLocalAsset(url: MaybeText): boolean {
  return Boolean(url?.startsWith('file://'));
}

export function isBlobURL(url: MaybeText): boolean {
  return Boolean(url?.startsWith('blob:'));
}

export async function fetchBlob(url: string): Promise<Blob> {
  const response = await fetch(url);
  if (!response.ok) throw new Error(`The resource could not be fetched: HTTP ${response.status}`);
  return response.blob();
}

export async function fetchUrlToDataUrl(url: string): Promise<string> {
  return readFileAsDataUrl(await fetchBlob(url));
}

export function getBlobFromDataUrl(dataUrl: string): Blob {
  return getBlobFromDataUrlChunked(dataUrl);
}

export function getBlobFromDataUrlChunked(
  dataUrl: string,
  contentType = '',
  sliceSize = 512,
): Blob {
  // The type of a recording can hold commas ("codecs=vp8,opus"), so the first one need not end the header.
  const endOfHeader = dataUrl.indexOf(';base64,');
  if (endOfHeader === -1) throw new Error('Only a base64 data URL can be turned into a blob.');
  const [type] = dataUrl.slice('data:'.length, endOfHeader).split(';');
  const bytes = atob(dataUrl.slice(endOfHeader + ';base64,'.length));
  const slices: Uint8Array<ArrayBuffer>[] = [];
  for (let start = 0; start < bytes.length; start += sliceSize) {
    const slice = new Uint8Array(Math.min(sliceSize, bytes.length - start));
    for (let index = 0; index < slice.length; index++) {
      slice[index] = bytes.charCodeAt(start + index);
    }
    slices.push(slice);
  }
  return new Blob(slices, { type: contentType || type });
}

export function getFileFromBlob(
  content: Blob | BlobPart[],
  fileName: string,
  options?: FilePropertyBag,
): File {
  const blob = content instanceof Blob ? content : new Blob(content);
  try {
    return new File([blob], fileName, options);
  } catch {
    // Some web views know files but cannot construct them.
    return Object.assign(blob, { name: fileName, lastModified: options?.lastModified }) as File;
  }
}

/** A deep copy that the host can read: JSON knows no NaN and no infinities. */
export function sanitizeObjectForJSON<T>(value: T): T {
  const text = JSON.stringify(value, (_key, member) => {
    if (Number.isNaN(member)) return 0;
    if (member === Number.POSITIVE_INFINITY) return Number.MAX_VALUE;
    if (member === Number.NEGATIVE_INFINITY) return Number.MIN_VALUE;
    return member;
  });
  return text && JSON.parse(text);
}

/** Takes the value of the flag "video-captions-mode", as the next one does. */
export function getCanViewVideoCaptions(mode: unknown): boolean {
  return mode === 'edit' || mode === 'view';
}

export function getCanEditVideoCaptions(mode: unknown): boolean {
  return mode === 'edit';
}

/** Objects are accessible until somebody says otherwise. */
export function getFabricObjectIsAccessible(object: { orvaneIsAccessible?: unknown }): boolean {
  return object.orvaneIsAccessible !== false;
}
