import { FILE_EXTENSION_TO_MIME_TYPE_MAP } from '../basics/file_types';

/** Minutes and seconds, "0:07" or "75:30". A length that isn't known yet reads "0:00". */
export function secondsToTimeString(seconds: number): string {
  const whole = Number.isFinite(seconds) ? Math.max(0, Math.floor(seconds)) : 0;
  return `${Math.floor(whole / 60)}:${String(whole % 60).padStart(2, '0')}`;
}

/** The type that the file extension in an address stands for, if it is a known one. */
export function getMimeTypeFromUrl(url: string): string | undefined {
  const extension = /\.(\w+)(?:[?#]|$)/.exec(url)?.[1];
  return extension && FILE_EXTENSION_TO_MIME_TYPE_MAP[extension.toLowerCase()];
}
