/*
 * Controls how the videos on a canvas are played, found and removed. Two static flags on
 * OrvaneVideo, shared by all videos, say whether play buttons work and whether they are hidden;
 * playVideo obeys the first. Lookups go through videosOn, which keeps the canvas order from lowest
 * to topmost.
 */
import type { ScreenRecordingState } from '../../services/containers/screen_recording_state_container';
import { UnrevivedObject } from '../engine/loading/unrevived_object';
import {
  getPlaybackData,
  OrvaneVideo,
  type VideoKeys,
  type VideoOrigin,
  type VideoPlaybackData,
} from '../engine/objects/orvane_fabric_video';
import type { CanvasView } from './canvas_view';

export interface RecordingStateChange {
  previousState: ScreenRecordingState;
  newState: ScreenRecordingState;
}

/** No video plays from the moment a recording starts until it stops. */
export function disablePlayButtonsWhileRecording({
  previousState,
  newState,
}: RecordingStateChange): void {
  // isStartingOrStopping() holds at both ends of a recording, so only a previous state of off
  // marks the start.
  const isStarting = newState.isStartingOrStopping() && previousState.isOff();
  OrvaneVideo.disablePlayButtons = newState.isActive() || isStarting;
}

export function setPlayButtonsHidden({ _canvas: canvas }: CanvasView, areHidden: boolean): void {
  const videos = canvas.getObjects('orvaneVideo');
  if (areHidden === OrvaneVideo.hideAllPlayButtons || (areHidden && videos.length === 0)) return;
  OrvaneVideo.hideAllPlayButtons = areHidden;
  // Fabric may draw an object from its cached picture; dirty makes it paint the video anew with
  // the changed flag.
  for (const video of videos) video.dirty = true;
  canvas.requestRenderAll();
}

export function playVideo(view: CanvasView, video: OrvaneVideo, event: Event): void {
  if (OrvaneVideo.disablePlayButtons) {
    view.props.showVideoDisabledPill?.();
    event.preventDefault();
    event.stopPropagation();
  } else {
    // The selection is given up before the owner is told to enter playback.
    view.deselectActiveObjects();
    view.props.enterVideoPlayback?.(video.getPlaybackData());
  }
}

export function getPlaybackVideo(view: CanvasView): VideoPlaybackData | null {
  const [lowest] = videosOn(view);
  return lowest ? getPlaybackData(lowest.keys, lowest.object) : null;
}

/** The topmost video of that origin, or only the one with that id. */
export function removeVideo(view: CanvasView, origin: VideoOrigin, videoId?: unknown): void {
  // Reversing is harmless to the canvas, because flatMap has built a new array.
  const video = videosOn(view)
    .reverse()
    .find(({ keys }) => keys.origin === origin && (!videoId || keys.videoId === videoId));
  if (video) view._canvas.remove(video.object);
}

/** Also a video whose poster did not load is on its page. */
function videosOn({ _canvas: canvas }: CanvasView) {
  return canvas.getObjects().flatMap((object) => {
    // An object that was not revived keeps its type and video keys in its saved record, so they
    // are read from there, while `object` stays the one that is on the canvas.
    const keys = object instanceof UnrevivedObject ? object.savedRecord : object;
    return keys.type === OrvaneVideo.type ? { object, keys: keys as object as VideoKeys } : [];
  });
}
