/*
 * Draws the buttons of a camera: shutters for photo and video, a switch between cameras and a
 * mirror toggle. They hold no state of their own; the parent passes in the recording state, the
 * mirroring and the motif, and acts on onPress. The two shutters start from one shared style,
 * which the video shutter adapts to the recording state, while the other two take the look of
 * navigation bar buttons.
 */
import { mdiFlipHorizontal } from '@mdi/js';
import { BasicButtonStyles } from '../../library/buttons/basic_button_styles';
import { Button } from '../../library/buttons/button';
import { ImageButton } from '../../library/buttons/image_button';
import {
  type ForegroundMotif,
  navBarButtonStyleProps,
} from '../../library/buttons/nav_bar_button_styles';
import { Images } from '../../library/pictures/images';
import { Colors } from '../../library/style/colors';
import { StyleSheet } from '../../library/style/discrete';
import { square } from '../../library/style/squares';
import { AnimationStyles, recordingButtonProps } from '../recording/recording_control_styles';
import type { RecordingState, RecordingStatus } from '../recording/recording_state';

const styles = StyleSheet.create({
  shutter: {
    alignItems: 'center',
    backgroundColor: Colors.white,
    borderRadius: 100,
    justifyContent: 'center',
    ...square(60),
  },
  shutterIcon: square(25),
  switchIcon: square(20),
});

const shutterStyleProps = {
  style: [styles.shutter, BasicButtonStyles.darkGrayShadow],
  hoverStyle: BasicButtonStyles.hover,
  activeStyle: BasicButtonStyles.active,
};

/**
 * The Record type demands a label for each status, so a new status fails to compile until it has
 * one. Both transitions share a label, as neither offers an action.
 */
const VIDEO_SHUTTER_LABELS: Record<RecordingStatus, string> = {
  OFF: 'Start Video Recording',
  STARTING: 'Video Recording Disabled',
  RECORDING: 'Pause Video Recording',
  PAUSED: 'Resume Video Recording',
  STOPPING: 'Video Recording Disabled',
};

interface CameraButtonProps {
  onPress: () => void;
}

export function PhotoCameraButton({ onPress }: CameraButtonProps) {
  return (
    <ImageButton
      {...shutterStyleProps}
      testID=":take-photo-button"
      accessibilityLabel="Take photo"
      onPress={onPress}
      imageSrc={Images.Icons.photo_tool_black}
      imageProps={{ resizeMode: 'contain', style: styles.shutterIcon }}
    />
  );
}

export function VideoCameraButton({
  recordingState,
  onPress,
}: CameraButtonProps & { recordingState?: RecordingState }) {
  // Without a recording state there is nothing to control, so no button is drawn.
  if (!recordingState) return null;
  const isPaused = recordingState.isPaused();
  // Off and paused show the camera, since a press would start or resume; the other states show the
  // pause sign.
  const icon =
    isPaused || recordingState.isOff() ? Images.Icons.video_tool_black : Images.Icons.pause_white;
  // Props written after the spread win over those of the same name in it. Only a paused recording
  // blinks and changes its icon on hover; otherwise the hover icon equals the normal one.
  return (
    <ImageButton
      {...recordingButtonProps(recordingState, shutterStyleProps)}
      testID=":take-video-button"
      accessibilityLabel={VIDEO_SHUTTER_LABELS[recordingState.status]}
      onPress={onPress}
      imageSrc={icon}
      imageHoverSrc={isPaused ? Images.Icons.video_tool_white : icon}
      imageProps={{
        resizeMode: 'contain',
        style: [styles.shutterIcon, isPaused && AnimationStyles.blink],
      }}
    />
  );
}

export function SwitchCameraButton({
  onPress,
  foregroundMotif,
}: CameraButtonProps & { foregroundMotif?: ForegroundMotif }) {
  // A missing motif counts as not light and gets the black icon. Here the style props are spread
  // last, so they win over the ones before them.
  const isLight = foregroundMotif === 'light';
  return (
    <ImageButton
      testID=":switch_camera"
      accessibilityLabel="Switch Camera"
      onPress={onPress}
      imageSrc={isLight ? Images.Icons.flip_camera_white : Images.Icons.flip_camera_black}
      imageProps={{ resizeMode: 'contain', style: styles.switchIcon }}
      {...navBarButtonStyleProps(foregroundMotif)}
    />
  );
}

export function MirrorCameraButton({
  onPress,
  isMirrored,
}: CameraButtonProps & { isMirrored: boolean }) {
  // The label stays the same in both states, and aria-pressed tells a screen reader whether
  // mirroring is on. The drawing is hidden from it, because the label already names the button.
  return (
    <Button
      testID=":mirror-camera"
      accessibilityLabel="Mirror Camera"
      aria-pressed={isMirrored}
      onPress={onPress}
      {...navBarButtonStyleProps('dark')}
    >
      <svg viewBox="0 0 24 24" width="70%" height="70%" fill={Colors.black} aria-hidden="true">
        <path d={mdiFlipHorizontal} />
      </svg>
    </Button>
  );
}
