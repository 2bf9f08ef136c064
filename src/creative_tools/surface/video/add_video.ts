/** Making video objects. Only the poster is uploaded here: the video itself by whoever brought it. */

import { generateUuid } from '../../../basics/uuid';
import { LOAD_TIMEOUT_MS } from '../../../canvas/engine/loading/picture_loader';
import type { LoadAssetOptions } from '../../../canvas/view/placement/load_asset';
import { withTimeout } from '../../../services/with_timeout';
import { extract_video_frame } from '../../assets/extract_video_frame';
import { resizeImageAsset } from '../../assets/resize_image';
import { alertUnplayableVideo } from '../importing/import_alerts';
import { loadCanvasAsset, uploadAndNotify, whilePlacing } from '../importing/place_asset';
import type { Surface } from '../surface';
import { refreshPlaybackVideo } from './playback';

export async function addVideoToCanvas(
  surface: Surface,
  videoSrc: string,
  posterUrl: string,
  options: LoadAssetOptions = {},
): Promise<void> {
  try {
    await whilePlacing(surface, () =>
      placeVideo(surface, { videoId: generateUuid(), videoSrc }, posterUrl, options),
    );
  } catch {
    // A recording is not lost for want of its poster.
    await addVideoWithoutPoster(surface, videoSrc, options);
  }
}

/** Takes the poster from the video itself. Returns whether it was placed; if not, the user was told. */
export async function addVideoWithoutPoster(
  surface: Surface,
  videoSrc: string,
  options: LoadAssetOptions,
): Promise<boolean> {
  const video = { videoId: generateUuid(), videoSrc };
  surface.pendingVideos++;
  try {
    await whilePlacing(surface, async () =>
      placeVideo(surface, video, await takePoster(surface, video), options),
    );
    return true;
  } catch {
    alertUnplayableVideo();
    return false;
  } finally {
    surface.pendingVideos--;
  }
}

interface NewVideo {
  videoId: string;
  videoSrc: string;
}

async function placeVideo(
  surface: Surface,
  video: NewVideo,
  posterUrl: string,
  options: LoadAssetOptions,
): Promise<void> {
  const poster = await resizeImageAsset(posterUrl, 'video_thumbnail_photo');
  const object = await loadCanvasAsset(surface, 'orvaneVideo', poster.dataUrl, {
    ...options,
    setAsActiveObject: true,
    metadata: { ...options.metadata, ...video },
  });
  if (!object) throw new Error('The poster of a video did not load.');
  void uploadAndNotify(surface, poster);
  refreshPlaybackVideo(surface);
}

/** Loads the video in a hidden player, which is gone again when this settles. */
async function takePoster(surface: Surface, video: NewVideo): Promise<string> {
  const posterTime = surface.props.featureFlags?.videoUploadPosterTimestamp ?? 0;
  try {
    const seeked = new Promise<HTMLVideoElement>((resolve, onError) => {
      const onLoaded = (loaded: HTMLVideoElement) => {
        // Also for the first frame: only after a seek is it sure to be there for drawing.
        loaded.addEventListener('seeked', () => resolve(loaded), { once: true });
        loaded.currentTime = loaded.duration > posterTime ? posterTime : 0;
      };
      const loadingVideos = [...surface.state.loadingVideos, { ...video, onLoaded, onError }];
      surface.setState({ loadingVideos });
    });
    return (await extract_video_frame(await withTimeout(seeked, LOAD_TIMEOUT_MS))).dataUrl;
  } finally {
    const { loadingVideos } = surface.state;
    surface.setState({
      loadingVideos: loadingVideos.filter(({ videoId }) => videoId !== video.videoId),
    });
  }
}
