/** How many videos and voices a page may have, and the pills that say so. */
import type { Surface } from './surface';

export const ALREADY_HAS_VIDEO_ALERT_TITLE = 'Cannot add video';
export const ALREADY_HAS_VIDEO_ALERT_MESSAGE = 'You can only have 1 video per page';

const getMaxAudioObjectsAlertMessage = (limit: number | undefined) =>
  `You can only have ${limit} voice recordings per page`;

/** An object on a canvas, or its record. */
interface Limited {
  type: string;
  origin?: unknown;
  audioSrc?: unknown;
}

/** A page may have any number of screen recordings. */
function isLimitedVideo({ type, origin }: Limited): boolean {
  return type === 'orvaneVideo' && origin !== 'SCREEN_RECORDING';
}

export function hasVideo(surface: Surface): boolean {
  return surface.pendingVideos > 0 || surface.page.objects.some(isLimitedVideo);
}

export function showVideoLimitPill(surface: Surface): void {
  surface.setState({ errorPill: ALREADY_HAS_VIDEO_ALERT_MESSAGE });
}

function showAudioLimitPill(surface: Surface): void {
  const limit = surface.props.featureFlags?.maxAudioObjectsPerPage;
  surface.setState({ errorPill: getMaxAudioObjectsAlertMessage(limit) });
}

/** Whether the page has room for a video. If not, the user is told. */
export function admitVideo(surface: Surface): boolean {
  if (!hasVideo(surface)) return true;
  showVideoLimitPill(surface);
  return false;
}

/** Whether the page has room for another voice. If not, the user is told. */
export function admitVoice(surface: Surface): boolean {
  const limit = surface.props.featureFlags?.maxAudioObjectsPerPage ?? Number.POSITIVE_INFINITY;
  if (surface.view.getNumAudioObjects() < limit) return true;
  showAudioLimitPill(surface);
  return false;
}

export function admitCopyOf(surface: Surface, object: Limited): boolean {
  if (isLimitedVideo(object) && !admitVideo(surface)) return false;
  return !object.audioSrc || admitVoice(surface);
}
