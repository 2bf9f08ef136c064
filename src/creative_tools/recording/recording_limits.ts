const DEFAULT_MAX_VIDEO_SECONDS = 300;

/** How long a video may be, given the flag `maxVideoRecordingDuration`. */
export const maxVideoTimeMs = (flagSeconds?: number): number =>
  1000 * (flagSeconds || DEFAULT_MAX_VIDEO_SECONDS);

/** How long a voice may be, given the flag `maxAudioRecordingDuration`. Without it there is no limit. */
export const maxVoiceTimeMs = (flagSeconds?: number): number =>
  1000 * (flagSeconds || Number.POSITIVE_INFINITY);
