import { readFileAsDataUrl } from '../../src/basics/file_contents';
import { getFileExtensionFromMimeType } from '../../src/basics/file_types';

const PICTURE_EXTENSIONS: Record<string, string> = { 'image/jpeg': 'jpg', 'image/png': 'png' };

/**
 * Stores a file and returns a short address that is still good after a restart, as a phone does. The
 * address goes into every later autosave, where a data URL would be megabytes.
 */
export async function keepFile(file: Blob): Promise<string> {
  // A page at a file address has no server to store anything.
  if (!location.protocol.startsWith('http')) return readFileAsDataUrl(file);
  const [type = ''] = file.type.split(';');
  const extension = PICTURE_EXTENSIONS[type] ?? getFileExtensionFromMimeType(type) ?? 'bin';
  const response = await fetch(`/phone_files/${extension}`, { method: 'POST', body: file });
  const { path } = await response.json();
  return location.origin + path;
}

/** The addresses of the phone's own files that a record names, at any depth. */
export const keptFilesIn = (record: unknown): string[] =>
  JSON.stringify(record).match(/http[^"]*\/phone_files\/[^"]+/g) ?? [];
