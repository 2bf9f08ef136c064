/** The photo and video buttons, and what comes back from a camera. */
import type { TriggeringEvent } from '../../../bridge/bridge_message';
import type { ObjectRecord } from '../../../canvas/engine/base/page_record';
import type { CanvasView } from '../../../canvas/view/canvas_view';
import { GraphicModal } from '../../../library/dialogs/graphic_modal';
import { Images } from '../../../library/pictures/images';
import type { CanvasAssetInfo } from '../../assets/host_assets';
import { findVideoRecording, hasObject } from '../page_contents';
import { admitVideo } from '../page_limits';
import type { Surface } from '../surface';
import { addVoiceLabel } from '../tools/add_objects';
import { addVideoToCanvas, addVideoWithoutPoster } from '../video/add_video';
import { placeHostAssets, unlessCancelled } from './host_assets';

/**
 * With a host camera the photo is placed here. Without one this only asks for the tool's own
 * camera, whose photo arrives later as `canvasPhotoUrl` and goes through `placeCameraResults`.
 */
export async function takePhoto(surface: Surface, event?: TriggeringEvent): Promise<void> {
  const { takeCanvasPhoto, onCameraButtonPressed, onSetCanvasDisabled } = surface.props;
  onSetCanvasDisabled(false);
  if (!takeCanvasPhoto) return onCameraButtonPressed?.();
  // Taken before the camera opens, so that whatever is drawn while it is open counts as later than
  // the request.
  const askedAt = performance.now();
  const photo = await unlessCancelled(takeCanvasPhoto(event));
  if (photo) await placeHostAssets(surface, [photo], askedAt);
}

export async function takeVideo(surface: Surface, event?: TriggeringEvent): Promise<void> {
  surface.props.onSetCanvasDisabled(false);
  // A page that has a recording skips `admitVideo`, since the new video is to replace the old one
  // and not to join it.
  const recording = findVideoRecording(surface.page);
  if (recording) await offerReRecording(surface, recording);
  else if (admitVideo(surface)) await recordVideo(surface, event);
}

function offerReRecording(surface: Surface, { videoId }: ObjectRecord): Promise<void> {
  // Remembered now, because the page on screen may be another by the time the camera is done. The
  // old recording is removed only if its own page is shown, and by its id.
  const { pageId } = surface.view.pages;
  const removeOld = (view: CanvasView) => {
    if (view.pages.pageId === pageId) view.removeVideo('VIDEO_RECORDING', videoId);
  };
  return GraphicModal.show(
    'Re-Record Your Video?',
    Images.Graphics.video_recording_limit,
    'You can have one video per page. Do you want to re-record?',
    {
      text: 'Re-Record',
      iconSource: Images.Icons.video_tool_white,
      testID: ':re-record',
      // No triggering event is passed on. Recording starts only from this button, so closing the
      // dialog in another way leaves the page as it was.
      onPress: () => recordVideo(surface, undefined, removeOld),
    },
  );
}

/** The page keeps its old recording until the new one is there. */
async function recordVideo(
  surface: Surface,
  event?: TriggeringEvent,
  removeOld?: (view: CanvasView) => void,
): Promise<void> {
  // Without a host camera `removeOld` goes unused; `placeCameraVideo` removes the old recording
  // when the result comes in.
  const { takeCanvasVideo, onCameraButtonPressed } = surface.props;
  if (!takeCanvasVideo) return onCameraButtonPressed?.(true);
  const askedAt = performance.now();
  const video = await unlessCancelled(takeCanvasVideo(event));
  if (!video) return;
  // The old recording goes only when the new one has an address. An answer without `assetUrl`
  // leaves it in place, and `placeHostAssets` then finds 0 usable assets out of 1 and shows the
  // alert for an unreadable file.
  if (video.assetUrl && removeOld) await surface.onShownPage(removeOld);
  await placeHostAssets(surface, [video], askedAt);
}

/** Places what the tool's own camera screen brought back, unless the page has it already. */
export function placeCameraResults(surface: Surface): void {
  // The three results are independent, and each is recognised on the page by its source address.
  // Each callback runs as soon as placing has begun, without waiting for it to finish, so it
  // doesn't tell the host that the object is there.
  const { props, page } = surface;
  const { canvasPhotoUrl: src, canvasVideoData: video, canvasAudioData: audio } = props;
  if (src && !hasObject(page, { type: 'image', src })) {
    void placeHostAssets(surface, [{ type: 'image', assetUrl: src }]);
    props.onCanvasPhotoAdded();
  }
  const videoSrc = video?.assetUrl;
  if (videoSrc && !hasObject(page, { type: 'orvaneVideo', videoSrc })) {
    void placeCameraVideo(surface, { ...video, type: 'video', assetUrl: videoSrc });
    props.onCanvasVideoAdded();
  }
  const audioSrc = audio?.assetUrl;
  if (audioSrc && !hasObject(page, { type: 'textbox', audioSrc })) {
    void addVoiceLabel(surface, audioSrc);
    props.onCanvasAudioAdded?.();
  }
}

/**
 * Removes the page's earlier recording first, then chooses by who uploads: without an upload
 * service the host's route takes the video, otherwise it is added with its poster if it has one.
 */
function placeCameraVideo(surface: Surface, video: CanvasAssetInfo): Promise<unknown> {
  const { assetUrl, thumbnailUrl } = video;
  const options = { ...video.options, askedAt: performance.now() };
  surface.view.removeVideo('VIDEO_RECORDING');
  // A host that uploads by itself has stored the poster as well.
  if (!surface.props.canvasUploadService) return placeHostAssets(surface, [video]);
  return thumbnailUrl
    ? addVideoToCanvas(surface, assetUrl, thumbnailUrl, options)
    : addVideoWithoutPoster(surface, assetUrl, options);
}
