/** How the native app stores what the page has recorded or photographed. */
import type { Answers } from './answers';
import { keepFile } from './files';

/** Like a native decoder, it takes all that follows the first comma for the content. */
async function keep(dataUrl: unknown, kind: 'image' | 'video' | 'audio'): Promise<string> {
  if (typeof dataUrl !== 'string' || !new RegExp(`^data:${kind}/[^,]+;base64,.`).test(dataUrl)) {
    throw new Error(`Not a data URL of the kind "${kind}"`);
  }
  return keepFile(await (await fetch(dataUrl)).blob());
}

const orRefuse =
  (store: (parameters: Record<string, unknown>) => Promise<unknown>) =>
  (parameters: Record<string, unknown>) =>
    store(parameters).catch(() => ({ type: 'error', code: 'fileNotStored' }));

const keepVideo = orRefuse(async ({ videoDataUrl, thumbnailDataUrl }) => ({
  assetUrl: await keep(videoDataUrl, 'video'),
  thumbnailUrl: await keep(thumbnailDataUrl, 'image'),
}));

export const RECORDING_ANSWERS: Answers = {
  onCameraPictureAdded: orRefuse(async ({ imageDataUrl }) => ({
    assetUrl: await keep(imageDataUrl, 'image'),
  })),
  onCameraVideoAdded: keepVideo,
  onScreenRecordingAdded: keepVideo,
  audioRecordingPermissionsRequested: () => 'granted',
  startAudioRecordingRequested: () => 'started',
  stopAudioRecordingRequested: orRefuse(({ audioDataUrl }) => keep(audioDataUrl, 'audio')),
};
