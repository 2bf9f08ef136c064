const DATA_URL =
  /^data:(?:([a-z]+\/[a-z0-9\-+.]+)(?:;[a-z-]+=[a-z0-9-]+)?)?(?:;base64)?,[a-z0-9\s!$&',()*+;=\-._~:@/?%]*$/i;

/** Data URLs can be megabytes long: their beginning tells enough. */
const DATA_URL_LENGTH_TESTED = 100;

type MaybeText = string | null | undefined;

export function isDataURL(url: MaybeText): boolean {
  return getTypeFromDataURL(url) !== null;
}

/** Null for anything but a data URL, undefined for a data URL that names no type. */
export function getTypeFromDataURL(url: MaybeText): string | null | undefined {
  const match = DATA_URL.exec(url?.slice(0, DATA_URL_LENGTH_TESTED) ?? '');
  return match ? match[1] : null;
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
