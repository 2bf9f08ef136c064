/**
 * Lists the accepted media types and translates between types and file extensions. The arrays say
 * what is accepted, while the maps also know types outside them, such as video/x-flv. Lookups
 * compare the exact string, so a type with parameters such as codecs finds nothing.
 */
export const IMAGE_MIME_TYPES = ['image/jpeg', 'image/jpg', 'image/png'];

export const VIDEO_MIME_TYPES = ['video/webm', 'video/mp4', 'video/quicktime', 'video/ogg'];

export const AUDIO_MIME_TYPES = [
  'audio/mpeg',
  'audio/mp3',
  'audio/mp4',
  'audio/wav',
  'audio/x-wav',
  'audio/wave',
  'audio/x-pn-wav',
  'audio/x-m4a',
];

/** @public */
export const MIME_TYPE_TO_FILE_EXTENSION_MAP: Record<string, string> = {
  'video/webm': 'webm',
  'video/x-matroska': 'mkv',
  'video/x-flv': 'flv',
  'video/mp4': 'mp4',
  'video/quicktime': 'mov',
  'video/ogg': 'ogv',
  'video/3gpp': '3gp',
  'audio/x-wav': 'wav',
  'audio/wave': 'wav',
  'audio/x-pn-wav': 'wav',
  'audio/mp4': 'm4a',
  'audio/x-m4a': 'm4a',
};

/**
 * Not a plain inverse of the map above: several types share wav or m4a, and each extension gets
 * one type here, so audio/x-m4a leads to m4a and back to audio/mp4.
 */
export const FILE_EXTENSION_TO_MIME_TYPE_MAP: Record<string, string> = {
  webm: 'video/webm',
  mkv: 'video/x-matroska',
  flv: 'video/x-flv',
  mp4: 'video/mp4',
  mov: 'video/quicktime',
  ogv: 'video/ogg',
  '3gp': 'video/3gpp',
  wav: 'audio/wav',
  m4a: 'audio/mp4',
};

/** Accepted audio that the map above leaves out; file pickers need an extension for each accepted type. */
const FURTHER_AUDIO_EXTENSIONS: Record<string, string> = {
  'audio/mpeg': 'mp3',
  'audio/mp3': 'mp3',
  'audio/wav': 'wav',
};

export function getSupportedImageFileTypeNames(): string[] {
  return ['jpg', 'png'];
}

export function getSupportedVideoFileTypeNames(isSafari: boolean): string[] {
  return isSafari ? ['mp4', 'mov'] : ['mp4', 'mov', 'webm'];
}

export function getSupportedAudioFileTypeNames(): string[] {
  return ['mp3', 'm4a', 'wav'];
}

/**
 * Undefined for a type that neither map holds, such as image/png.
 */
export function getFileExtensionFromMimeType(mimeType: string): string | undefined {
  return MIME_TYPE_TO_FILE_EXTENSION_MAP[mimeType] ?? FURTHER_AUDIO_EXTENSIONS[mimeType];
}
