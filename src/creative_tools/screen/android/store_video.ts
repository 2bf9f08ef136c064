import { DrawingCanvasBridge } from '../../../bridge/drawing_canvas_bridge';
import { readFileAsDataUrl } from '../../../bridge/utils_file';
import type { RecordedVideo } from '../../recording/recorded_video';

/** Hands a video to the native app, and answers it with the addresses at which the app keeps it. */
export async function storeVideo(
  action: 'onScreenRecordingAdded' | 'onCameraVideoAdded',
  video: RecordedVideo,
): Promise<RecordedVideo> {
  if (!video.blob) return video;
  const { assetUrl, thumbnailUrl } = await DrawingCanvasBridge.helpers.send<Partial<RecordedVideo>>(
    null,
    action,
    { videoDataUrl: await readFileAsDataUrl(video.blob), thumbnailDataUrl: video.thumbnailUrl },
  );
  if (!assetUrl) throw new Error('The app gave no address for the video');
  // The page's own copy would hold its memory for as long as the page lives.
  URL.revokeObjectURL(video.assetUrl);
  return { ...video, blob: null, assetUrl, thumbnailUrl };
}
