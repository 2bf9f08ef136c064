/*
 * Fits the shared camera hook to the web app, where a camera manager owns the stream and the video
 * element. The manager is wrapped as a device for the hook, and its events come back through a
 * delegate that starts or removes the preview. A finished video is uploaded first if there is a
 * service for it, and only then does the host get it.
 */
import { useMemo, useState } from 'react';
import { NO_LOGGING, type WebviewLogger } from '../../services/containers/webview_logger';
import { maxVideoTimeMs } from '../recording/recording_limits';
import type { VideoRecorder } from '../recording/video/video_recorder';
import { webCameraCountdown } from './camera_countdowns';
import { type CameraDevice, insistOn } from './camera_device';
import { CameraLayout } from './camera_layout';
import type { CameraDelegate, CameraManager } from './camera_manager';
import type { CameraScreenProps } from './camera_props';
import { useCamera } from './use_camera';
import { type CameraUploadService, uploadVideo } from './video_upload';

const PREVIEW_STYLE = { height: '100%', width: '100%' };

export interface WebCameraScreenProps extends CameraScreenProps {
  cameraManager: CameraManager;
  videoRecorder: VideoRecorder;
  /** A video is uploaded before it is handed on. */
  uploadService?: CameraUploadService;
  loggingService?: WebviewLogger;
}

/** The photo and video camera of the web app. */
export function WebCameraScreen(props: WebCameraScreenProps) {
  const { cameraManager, uploadService } = props;
  // Made once, because the hook keeps the device of its first render.
  const [device] = useState(() => throughManager(cameraManager));
  const camera = useCamera(props, {
    device,
    recorder: props.videoRecorder,
    countdown: webCameraCountdown,
    maxTimeMs: maxVideoTimeMs(),
    logging: props.loggingService ?? NO_LOGGING,
    async handOn({ video }, leave) {
      // Without a service the video goes to the host at once. When the user gives up on the
      // upload, `onVideoTaken` is skipped and the screen is left. An error from `onVideoTaken`
      // passes up to the hook, which brings the preview back.
      if (!uploadService || (await uploadVideo(uploadService, video)))
        await props.onVideoTaken(video);
      else leave();
    },
  });
  const { preview } = camera;
  // Memoized so that the manager gets the same delegate on each render, as long as the preview is
  // the same.
  const delegate = useMemo<CameraDelegate>(
    () => ({
      handleStreamReady: () => void preview.prepareStream(),
      handleCamerasChanged: () => void preview.prepareStream(),
      handleStreamStopped: () => preview.removeStream(),
    }),
    [preview],
  );
  return (
    <CameraLayout
      camera={camera}
      prompt={props.prompt}
      onViewPromptInstructions={props.onViewPromptInstructions}
    >
      {cameraManager.getVideoElement(delegate, PREVIEW_STYLE)}
    </CameraLayout>
  );
}

/**
 * Listing, streaming and photos all go to the one manager. Since `cleanup` ends its watch as well,
 * `listCameras` has to prepare it again before it reads the cameras.
 */
function throughManager(manager: CameraManager): CameraDevice {
  return {
    async listCameras() {
      // Each cleanup ends the manager's watch for cameras that come and go.
      await manager.prepare();
      return manager.getCameras();
    },
    // Ideal sizes can't be refused, so there is no second attempt.
    constraintsFor: ({ deviceId, facingMode, size }) => [
      {
        video: {
          width: { ideal: size.width },
          height: { ideal: size.height },
          ...(deviceId && insistOn(deviceId)),
          ...(facingMode && { facingMode }),
        },
      },
    ],
    // Passes on the id of the camera that the manager reports for the started stream, which need
    // not have been named in the constraints.
    startStream: async (constraints) => (await manager.startStream(constraints)).cameraId,
    stopStream: () => void manager.cleanup(),
    takePhoto: () => manager.takePhoto(),
  };
}
