import { fieldsOf, textOf } from '../../../basics/outside_values';
import { DrawingCanvasBridge } from '../../../bridge/drawing_canvas_bridge';
import type { RecordedVideo } from '../../recording/recorded_video';
import { requireAddress, storeWithHost } from '../../recording/store_with_host';
import { toVideoParameters } from './video_parameters';

const { send } = DrawingCanvasBridge.helpers;

/** Hands a video to the native app, and returns it with the addresses at which the app keeps it. */
export async function storeVideo(
  action: 'onScreenRecordingAdded' | 'onCameraVideoAdded',
  video: RecordedVideo,
): Promise<RecordedVideo> {
  const { blob, thumbnailUrl: thumbnailDataUrl } = video;
  if (!blob) return video;
  try {
    return await storeWithHost('Recording', async () => {
      const parameters = await toVideoParameters(blob, thumbnailDataUrl);
      const answer = fieldsOf(await send(null, action, parameters));
      const assetUrl = requireAddress(answer.assetUrl);
      const thumbnailUrl = textOf(answer.thumbnailUrl) || thumbnailDataUrl;
      return { ...video, blob: null, assetUrl, thumbnailUrl };
    });
  } finally {
    // The page's own copy would hold its memory for as long as the page lives.
    URL.revokeObjectURL(video.assetUrl);
  }
}

/** Returns the address at which the app keeps the photo. */
export function storePhoto(imageDataUrl: string): Promise<string> {
  return storeWithHost('Photo', async () => {
    const answer = await send(null, 'onCameraPictureAdded', { imageDataUrl });
    return requireAddress(fieldsOf(answer).assetUrl);
  });
}
