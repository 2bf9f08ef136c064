/** What the user is told or asked about a file. */

import { isLargeFile } from '../../../basics/file_size';
import {
  getSupportedAudioFileTypeNames,
  getSupportedImageFileTypeNames,
  getSupportedVideoFileTypeNames,
} from '../../../basics/file_types';
import { Environment } from '../../../bridge/environment';
import { Alert } from '../../../library/dialogs/alert';
import type { Surface } from '../surface';

const UNSUPPORTED_FILE_ALERT_TITLE = 'Unsupported File Type';
const MAX_FILE_BYTES_ALERT_TITLE = 'File Size Too Large';

const BYTES_PER_MEGABYTE = 1_000_000;
const LINE_BREAK = `\n${' '.repeat(13)}`;

const getMaxFileBytesAlertMessage = (maxFileBytes: number) =>
  `The maximum file size to upload to Orvane is ${maxFileBytes / BYTES_PER_MEGABYTE} MB. \n` +
  'Please use another program to reduce the size of this file and try to upload again.';

const pleaseUse = (names: string[]) =>
  `Please use a ${names.slice(0, -1).join(', ')}, or ${names.at(-1)}.`;

/** Nothing waits for these alerts, and it makes no difference how they were closed. */
function tell(alert: Promise<unknown>): void {
  alert.catch(() => {});
}

export function alertUnsupportedFile(): void {
  const names = [
    ...getSupportedImageFileTypeNames(),
    ...getSupportedVideoFileTypeNames(Environment.isSafari),
    ...getSupportedAudioFileTypeNames(),
  ];
  tell(Alert.ok(UNSUPPORTED_FILE_ALERT_TITLE, pleaseUse(names)));
}

export function alertUnsupportedAudio(): void {
  tell(Alert.error(UNSUPPORTED_FILE_ALERT_TITLE, pleaseUse(getSupportedAudioFileTypeNames())));
}

export function alertUnreadableFile(): void {
  tell(Alert.error('File Error', 'Something went wrong reading your file, please try again.'));
}

export function alertUnplayableVideo(): void {
  tell(Alert.error('Error Loading Video', 'This video is not supported on your browser'));
}

export function alertOversizedFile(surface: Surface): void {
  tell(Alert.ok(MAX_FILE_BYTES_ALERT_TITLE, getMaxFileBytesAlertMessage(maxFileBytesOf(surface))));
}

const maxFileBytesOf = ({ props }: Surface) =>
  props.featureFlags?.maxVideoSizeCreativeTools ?? Number.POSITIVE_INFINITY;

/** Whether a video or a voice is within the size limit. One that isn't is logged, with the button that brought it. */
export function checkFileSize(surface: Surface, file: File, origin: string): boolean {
  const maxFileBytes = maxFileBytesOf(surface);
  if (file.size <= maxFileBytes) return true;
  surface.props.logging.info('Video file size limit: blocked upload', {
    ...describeForLog(file),
    max_video_bytes: maxFileBytes,
    origin,
  });
  return false;
}

export function describeForLog({ size, type }: File) {
  return { category: 'creative_tools', file_size_bytes: size, file_type: type };
}

/** Whether to go on with a file. The user is asked only about a large one. */
export async function confirmIfLarge(name: string, size: number): Promise<boolean> {
  if (!isLargeFile(size)) return true;
  const lines = [
    `${name} is a large file.`,
    'Depending on your internet connection speed, it may take 5-15 minutes to upload.',
    'For faster uploads, please use another program to reduce the size of your file and try again.',
  ];
  return Alert.confirm('Large Files are Slow to Upload', lines.join(LINE_BREAK), {
    confirmLabel: 'Continue uploading',
    cancelLabel: 'Skip this file',
  }).catch(() => false);
}
