/*
 * Joins a live preview, a video recorder and the host of a camera screen. The preview and the
 * recording are made once, report their state through React setters and are torn down on unmount.
 * The shutter leads either to a photo, which goes to `onPictureTaken`, or to a video, which the
 * recording passes to `handOn` and so to the variant. Both count as hand-overs until the host is
 * done, and that count decides whether an exit switches the camera off beforehand.
 */
import { useEffect, useImperativeHandle, useRef, useState } from 'react';
import { usePageEvent } from '../../library/event_dispatcher';
import type { PressEvent } from '../../library/primitives/press_tracker';
import type { WebviewLogger } from '../../services/containers/webview_logger';
import { useLatest } from '../../services/use_latest';
import { resizeImageAsset } from '../assets/resize_image';
import type { RecordingCountdown } from '../recording/countdowns';
import { DEVICE_LOST } from '../recording/devices/media_devices';
import { reportSaveFailure } from '../recording/recording_alerts';
import { RecordingState } from '../recording/recording_state';
import type { VideoRecorder } from '../recording/video/video_recorder';
import type { CameraDevice } from './camera_device';
import { CameraPreview, type PreviewState } from './camera_preview';
import type { CameraScreenProps } from './camera_props';
import { CameraRecording, NOT_RECORDING, type TakenVideo } from './camera_recording';

const SD = { width: 640, height: 480 };
const HD = { width: 1280, height: 720 };

/** What the phone app's camera screen and the web app's differ in. All but `handOn` is read once. */
export interface CameraVariant {
  device: CameraDevice;
  recorder: VideoRecorder;
  countdown: RecordingCountdown;
  maxTimeMs: number;
  logging: WebviewLogger;
  /** Takes the finished video to the host, with the camera off. `leave` ends the screen without it. */
  handOn: (taken: TakenVideo, leave: () => void) => unknown;
}

/** The state and the operations of a camera screen. When the screen goes, every device is released. */
export function useCamera(props: CameraScreenProps, variant: CameraVariant) {
  const { device, logging, maxTimeMs } = variant;
  const isVideoCamera = props.cameraType === 'video_camera';
  const [previewState, setPreviewState] = useState<PreviewState>({ videoStreamStarted: false });
  const [progress, setProgress] = useState(NOT_RECORDING);
  const takenVideo = useRef<TakenVideo>(undefined);
  // Set to true in the effect and not here, so an effect that is run again after its cleanup marks
  // the screen as present again.
  const isMounted = useRef(false);
  /** How many photos and videos the host is storing. */
  const handOvers = useRef(0);
  // The preview and the recording keep the callbacks of the first render for good. Through this
  // ref those callbacks still reach the props and the variant of the latest render.
  const latest = useLatest({ props, variant });

  const [preview] = useState(
    () =>
      new CameraPreview({
        device,
        logging,
        size: isVideoCamera && props.videoResolution !== 'hd' ? SD : HD,
        showEnvironmentCamera: props.showEnvironmentCamera ?? false,
        onChange: setPreviewState,
        onFailure: leave,
      }),
  );
  const [recording] = useState(
    () =>
      new CameraRecording({
        ...variant,
        // Asked for through a function, because the preview's constraints may differ between the
        // first render and the moment a recording needs them.
        getConstraints: () => preview.constraints,
        takeThumbnail: () => device.takePhoto(false),
        onChange: setProgress,
        onTaken: handOn,
      }),
  );
  useEffect(() => {
    isMounted.current = true;
    return () => {
      isMounted.current = false;
      recording.dispose();
      preview.removeStream();
    };
  }, [preview, recording]);

  // The shutter uses the same `toggle`, so without the check a pause event could set an idle or
  // paused recorder going.
  usePageEvent('audio:recording:pause', () => {
    if (recording.state.isRecording()) void recording.toggle();
  });
  usePageEvent(DEVICE_LOST, () => void recording.stop());

  useImperativeHandle(props.ref, () => ({
    async goBack() {
      // The state is read again after the question, since the answer may have ended the recording.
      if (recording.state.isActive()) await recording.askToDiscard();
      // The user wants to go on, or the video is about to be handed on.
      if (!isRecording()) leave();
    },
    isRecording,
    isHandingOver: () => handOvers.current > 0,
    getUploadData(fileUploadMap) {
      if (!takenVideo.current) return undefined;
      const { video, durationInSeconds: duration, size } = takenVideo.current;
      const { assetUrl, mimeType: type, blob, thumbnailUrl: thumbnail } = video;
      return { key: fileUploadMap[assetUrl], type, blob, duration, thumbnail, size };
    },
  }));

  // Reads the recording itself and not `progress`, so the answer is current even between two
  // renders.
  function isRecording() {
    return recording.state.isActive() || recording.state === RecordingState.STOPPING;
  }

  /** Once the screen is gone, another exit would close whatever came after it. */
  function leave() {
    if (isMounted.current) latest.current.props.onExit(undefined, true);
  }

  async function handOver(toHost: () => unknown) {
    // A count and not a flag, as photos can overlap: with two under way, the first to end leaves 1
    // and the screen still counts as handing over.
    handOvers.current += 1;
    try {
      await toHost();
    } finally {
      handOvers.current -= 1;
    }
  }

  async function handOn(taken: TakenVideo) {
    // Stored before the host is called, so that `getUploadData` can answer while the host is at
    // work.
    takenVideo.current = taken;
    // After unmount the effect's cleanup has removed the stream already.
    if (isMounted.current) preview.removeStream();
    try {
      await handOver(() => latest.current.variant.handOn(taken, leave));
    } catch (error) {
      // The video is forgotten on failure: `getUploadData` gives undefined again, `exit` passes
      // true as its second argument, and the preview returns for another take.
      takenVideo.current = undefined;
      if (isMounted.current) void preview.restartStream();
      await reportSaveFailure(logging, error);
    }
  }

  async function takePhoto(isMirrored: boolean) {
    const { uploadService, onPictureTaken } = props;
    try {
      const { dataUrl } = await device.takePhoto(isMirrored);
      // The upload starts before the host hears of the photo and isn't awaited here. The host gets
      // the promise, or undefined if there is no upload service.
      const uploadPromise =
        uploadService &&
        resizeImageAsset(dataUrl, 'camera_photo').then((resized) =>
          uploadService.requestAssetUploadAndProceed(resized),
        );
      await handOver(() => onPictureTaken(dataUrl, uploadPromise));
    } catch (error) {
      await reportSaveFailure(logging, error, 'Photo');
    }
  }

  function exit(event: PressEvent) {
    if (progress.recordingState.isActive()) {
      void recording.askToDiscard();
    } else if (progress.recordingState !== RecordingState.STOPPING) {
      // A host that is storing something may keep the screen, which then has to go on working.
      if (handOvers.current === 0) {
        // The devices are let go before the host is told. With a hand-over pending they stay on
        // until the screen unmounts.
        recording.dispose();
        preview.removeStream();
      }
      props.onExit(event, !takenVideo.current);
    }
  }

  return {
    ...previewState,
    ...progress,
    isVideoCamera,
    maxTimeMs,
    preview,
    exit,
    pressShutter: (isMirrored: boolean) =>
      void (isVideoCamera ? recording.toggle() : takePhoto(isMirrored)),
    stopRecording: () => void recording.stop(),
  };
}

export type Camera = ReturnType<typeof useCamera>;
