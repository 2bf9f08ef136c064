/**
 * The browser's storage, for pages that may not have one: a web view can answer null for it or
 * throw as soon as it is touched. Then nothing is read or written, and the page works on.
 */

export type StorageArea = 'local' | 'session';

function withStorage<T>(area: StorageArea, use: (storage: Storage) => T): T | null {
  try {
    const storage = area === 'local' ? window.localStorage : window.sessionStorage;
    return storage ? use(storage) : null;
  } catch {
    return null;
  }
}

export function readStored(area: StorageArea, key: string): string | null {
  return withStorage(area, (storage) => storage.getItem(key));
}

/** False if the storage is missing or full. */
export function writeStored(area: StorageArea, key: string, value: string): boolean {
  return withStorage(area, (storage) => storage.setItem(key, value)) !== null;
}

export function removeStored(area: StorageArea, key: string): void {
  withStorage(area, (storage) => storage.removeItem(key));
}

export function clearStored(area: StorageArea): void {
  withStorage(area, (storage) => storage.clear());
}
