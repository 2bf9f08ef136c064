export interface VideoInfo {
  /** As the recorded data's type names them, or "unknown". */
  codecs: string;
  sizeInBytes: number;
  /** Without the pauses. The web app's camera leaves it out, as it does the size. */
  durationInSeconds?: number;
  width?: number;
  height?: number;
}

/** One finished video. Once the phone app has stored it, the addresses are the app's and the blob is null. */
export interface RecordedVideo {
  assetUrl: string;
  blob: Blob | null;
  /** Never with the codecs. */
  mimeType: 'video/webm';
  type: 'video';
  videoInfo: VideoInfo;
  thumbnailUrl?: string;
  /** A screen recording that went on across more than one page. */
  isMultipageRecording?: boolean;
}

export interface ThumbnailInfo {
  /** The elapsed milliseconds at which the picture was taken. */
  timestamp: number;
  url: string;
}
