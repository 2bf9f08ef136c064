/*
 * Sets two flags on OrvaneVideo that all videos share: whether play buttons work, and whether they
 * are seen.
 */
import type { ScreenRecordingState } from '../../services/containers/screen_recording_state_container';
import { OrvaneVideo } from '../engine/objects/orvane_fabric_video';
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
  const isStarting = newState.isStartingOrStopping() && previousState.isOff();
  OrvaneVideo.disablePlayButtons = newState.isActive() || isStarting;
}

export function setPlayButtonsHidden({ _canvas: canvas }: CanvasView, areHidden: boolean): void {
  const videos = canvas.getObjects('orvaneVideo');
  // Hiding is skipped on a canvas without videos, but showing is not: a flag left true after the
  // last video was removed can still be reset.
  if (areHidden === OrvaneVideo.hideAllPlayButtons || (areHidden && videos.length === 0)) return;
  OrvaneVideo.hideAllPlayButtons = areHidden;
  for (const video of videos) video.dirty = true;
  canvas.requestRenderAll();
}
