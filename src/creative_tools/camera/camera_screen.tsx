/*
 * Joins the phone app's camera parts into one screen. It makes the device and the recorder, gives
 * them to `useCamera`, and passes the resulting camera to the layout, with the video element as
 * the preview. The stream is asked for once the player is ready. Until it has started, the video
 * stays mounted but transparent, because the stream needs an element to play in.
 */
import { useEffect, useState } from 'react';
import { Colors } from '../../library/style/colors';
import { StyleSheet } from '../../library/style/discrete';
import { Video } from '../../media/players/video_web';
import { useFeatureFlag } from '../../services/containers/feature_flags_container';
import { useLogging } from '../../services/containers/logging_container';
import { watchDevices } from '../recording/devices/media_devices';
import { maxVideoTimeMs } from '../recording/recording_limits';
import { RecordingType } from '../recording/recording_state';
import { FrameCapturer } from '../recording/video/frame_capturer_web';
import { VideoRecorder } from '../recording/video/video_recorder';
import { MirrorCameraButton } from './camera_buttons';
import { cameraCountdown } from './camera_countdowns';
import { CameraLayout } from './camera_layout';
import type { CameraScreenProps } from './camera_props';
import { PhoneCamera } from './phone_camera';
import { useCamera } from './use_camera';

const styles = StyleSheet.create({
  screen: { backgroundColor: Colors.white },
  preview: { flex: 1 },
  mirrored: { transform: 'scaleX(-1)' },
  unseen: { opacity: 0 },
});

/** The photo and video camera of the phone app's creative tool. */
export function CameraScreen(props: CameraScreenProps) {
  const canMirror = useFeatureFlag('enable-mirrorcam-button');
  const useVp8Codec = useFeatureFlag('useV8CodecForWebVideos');
  // Turns the preview by style alone. The photo learns of it through the layout, which passes the
  // flag along with the shutter press.
  const [mirrorCam, setMirrorCam] = useState(false);
  const [isPlayerReady, setIsPlayerReady] = useState(false);
  const [device] = useState(() => new PhoneCamera());
  // Made on the first render and kept, as a new recorder on each render would lose the running
  // recording. A later change of the codec flag therefore has no effect on this screen.
  const [recorder] = useState(
    () => new VideoRecorder(new FrameCapturer(RecordingType.VIDEO, undefined, useVp8Codec)),
  );
  const camera = useCamera(props, {
    device,
    recorder,
    countdown: cameraCountdown,
    maxTimeMs: maxVideoTimeMs(useFeatureFlag('max-video-recording-duration')),
    logging: useLogging(),
    // The measured duration and size are spread last, so they win over equally named values in
    // `videoInfo`. The host's result is returned, so that the caller can wait for it.
    handOn: ({ video, durationInSeconds, size }) =>
      props.onVideoTaken({
        ...video,
        videoInfo: { ...video.videoInfo, durationInSeconds, ...size },
      }),
  });
  const { preview, isVideoCamera, videoStreamStarted } = camera;

  useEffect(() => {
    if (!isPlayerReady) return;
    void preview.prepareStream();
    // Calling this at every device change is cheap: `prepareStream` leaves a running preview alone
    // if the camera ids are the same, as when a microphone is plugged in. The returned function
    // ends the watch.
    return watchDevices(() => void preview.prepareStream());
  }, [preview, isPlayerReady]);

  return (
    <CameraLayout
      camera={camera}
      prompt={props.prompt}
      onViewPromptInstructions={props.onViewPromptInstructions}
      isMirrored={mirrorCam}
      mirrorButton={
        canMirror &&
        !isVideoCamera && (
          <MirrorCameraButton isMirrored={mirrorCam} onPress={() => setMirrorCam(!mirrorCam)} />
        )
      }
      style={styles.screen}
    >
      <Video
        autoplay
        controls={false}
        innerRef={(video) => {
          device.video = video;
        }}
        onReady={() => setIsPlayerReady(true)}
        style={[styles.preview, mirrorCam && styles.mirrored, !videoStreamStarted && styles.unseen]}
      />
    </CameraLayout>
  );
}
