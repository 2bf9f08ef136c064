/*
 * Tells why a video can't be shown: still processing if isTranscoding is set, otherwise not
 * supported here.
 */
import { Text } from '../library/text';

interface VideoErrorPillProps {
  isTranscoding: boolean;
  videoWidth: number;
  videoHeight: number;
}

export function VideoErrorPill({ isTranscoding }: VideoErrorPillProps) {
  return (
    <Text>
      {isTranscoding
        ? 'Video processing. Check back in a few minutes.'
        : 'Video not supported on this device or browser.'}
    </Text>
  );
}
