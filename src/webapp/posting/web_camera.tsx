/*
 * Renders the camera screen with a manager and a recorder that live as long as the module, and
 * lays a transparent theme over the app while the screen is mounted.
 */
import { useEffect, useEffectEvent } from 'react';
import { CameraManager } from '../../creative_tools/camera/camera_manager';
import {
  WebCameraScreen,
  type WebCameraScreenProps,
} from '../../creative_tools/camera/web_camera_screen';
import { RecordingType } from '../../creative_tools/recording/recording_state';
import { FrameCapturer } from '../../creative_tools/recording/video/frame_capturer_web';
import { VideoRecorder } from '../../creative_tools/recording/video/video_recorder';
import { useLogging } from '../../services/containers/logging_container';
import { useAppTheme } from '../../web_kit/theme/app_theme';
import { transparentBackgroundTheme } from '../../web_kit/theme/transparent_background_theme';

/**
 * Created at module level, so a screen that is mounted again gets the same two objects instead of
 * opening a second set.
 */
const cameraManager = new CameraManager();
const videoRecorder = new VideoRecorder(new FrameCapturer(RecordingType.VIDEO));

/** The camera screen on the page's one camera. Loaded on demand. */
export default function WebCamera(
  props: Omit<WebCameraScreenProps, 'cameraManager' | 'videoRecorder'>,
) {
  const logging = useLogging();
  useTransparentBackground();
  return (
    <WebCameraScreen
      {...props}
      cameraManager={cameraManager}
      videoRecorder={videoRecorder}
      loggingService={logging}
    />
  );
}

function useTransparentBackground(): void {
  const [{ theme }, { setAppTheme, setOverrideAppThemeFunction }] = useAppTheme();
  // An effect event sees the current theme without being a dependency of the effect. The returned
  // cleanup holds the `theme` of the mount, from before the override, and puts that one back.
  const override = useEffectEvent(() => {
    setOverrideAppThemeFunction(transparentBackgroundTheme);
    return () => {
      // Clearing the override alone would leave the theme as it made it.
      setOverrideAppThemeFunction(undefined);
      setAppTheme(theme);
    };
  });
  // Runs once per mount. With `theme` as a dependency, the override's own change of the theme
  // would start it again.
  useEffect(() => override(), []);
}
