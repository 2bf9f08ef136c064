import type { VideoPlaybackData } from '../../../canvas/engine/objects/orvane_fabric_video';

/** The video of the page that has a player. The player waits unseen, so that it starts at once. */
export interface PlaybackVideo extends VideoPlaybackData {
  isPlaying: boolean;
}

/** A new video in a hidden player, for the sake of its poster. */
export interface LoadingVideo {
  videoId: string;
  videoSrc: string;
  /** The first frame is there. */
  onLoaded(element: HTMLVideoElement): void;
  onError(): void;
}
