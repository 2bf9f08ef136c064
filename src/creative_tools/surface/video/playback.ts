/** Which video plays over the canvas. `CanvasVideoPlayer` makes the element follow. */
import { areEqual } from '../../../canvas/engine/base/saved_values';
import {
  OrvaneVideo,
  type VideoPlaybackData,
} from '../../../canvas/engine/objects/orvane_fabric_video';
import { takeFocusBack } from '../../../canvas/view/keyboard/canvas_focus';
import { hasObject } from '../page_contents';
import type { Surface } from '../surface';

const CANNOT_PLAY_VIDEO_WHILE_RECORDING_MESSAGE = "Can't play video while recording";
const CANNOT_PLAY_AUDIO_WHILE_RECORDING_MESSAGE = "Can't play audio while recording";

export function isVideoPlaying({ state }: Surface): boolean {
  return state.playbackVideo?.isPlaying === true;
}

export function enterVideoPlayback(surface: Surface, video: VideoPlaybackData): void {
  surface.setState({ playbackVideo: { ...video, isPlaying: true } });
}

export function exitVideoPlayback(surface: Surface): void {
  const { playbackVideo } = surface.state;
  if (!playbackVideo?.isPlaying) return;
  surface.setState({ playbackVideo: { ...playbackVideo, isPlaying: false } });
  takeFocusBack(surface.view);
}

/** The player stays with its video while the page has it; else it takes the page's first. */
export function refreshPlaybackVideo(surface: Surface): void {
  const videoId = surface.state.playbackVideo?.videoId;
  if (videoId && hasObject(surface.page, { type: 'orvaneVideo', videoId })) return;
  const video = surface.view.getPlaybackVideo();
  surface.setState({ playbackVideo: video && { ...video, isPlaying: false } });
}

/** Keeps the player over its object when the page is fitted again, as after turning the phone. */
export function followPlayingVideo(surface: Surface): void {
  const { playbackVideo } = surface.state;
  if (!playbackVideo?.isPlaying) return;
  const [object, ...copies] = surface.view._canvas
    .getObjects()
    .filter((each) => each instanceof OrvaneVideo)
    .filter(({ videoId }) => videoId === playbackVideo.videoId);
  // Copies share their id: there is no telling which of them plays.
  if (!object || copies.length > 0) return;
  const moved = { ...object.getPlaybackData(), isPlaying: true };
  if (!areEqual(moved, playbackVideo)) surface.setState({ playbackVideo: moved });
}

export function showVideoDisabledPill(surface: Surface): void {
  surface.setState({ errorPill: CANNOT_PLAY_VIDEO_WHILE_RECORDING_MESSAGE });
}

export function showAudioDisabledPill(surface: Surface): void {
  surface.setState({ errorPill: CANNOT_PLAY_AUDIO_WHILE_RECORDING_MESSAGE });
}
