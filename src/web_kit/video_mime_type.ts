import { FILE_EXTENSION_TO_MIME_TYPE_MAP } from '../basics/file_types';

/** By the extension at the end of the address. Undefined when that is none of a video. */
export function getVideoMimeType(address: string): string | undefined {
  const extension = address.slice(address.lastIndexOf('.') + 1).toLowerCase();
  const mimeType = FILE_EXTENSION_TO_MIME_TYPE_MAP[extension];
  return mimeType?.startsWith('video/') ? mimeType : undefined;
}
