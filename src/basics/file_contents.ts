/**
 * Turns blobs, addresses and raw parts into a data URL, a buffer, a blob or a File. Reading and
 * fetching are asynchronous and fail by rejecting their promise.
 */
export function readFileAsDataUrl(file: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result));
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(file);
  });
}

export function readFileAsArrayBuffer(file: Blob): Promise<ArrayBuffer> {
  return file.arrayBuffer();
}

export async function fetchBlob(url: string): Promise<Blob> {
  const response = await fetch(url);
  // The promise of fetch also resolves for a 404 or 500, so without this check an error page would
  // pass as the content.
  if (!response.ok) throw new Error(`The resource could not be fetched: HTTP ${response.status}`);
  return response.blob();
}

export async function fetchUrlToDataUrl(url: string): Promise<string> {
  return readFileAsDataUrl(await fetchBlob(url));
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
