/*
 * Draws the bar above the preview from the state of the camera. The left holds the exit, the
 * centre the prompt button or a title, and the right the camera buttons and the recording
 * controls. What is pressed goes straight to the camera or to the caller's callback, and the bar
 * changes when the camera's new state comes back as props. It keeps no state of its own.
 */
import type { ReactNode } from 'react';
import { ExitButton } from '../../library/buttons/exit_button';
import { NavBar } from '../../library/navigation/nav_bar';
import { StyleSheet } from '../../library/style/discrete';
import { Text } from '../../library/views/text';
import { View } from '../../library/views/view';
import { PromptInstructionsNavBarButton } from '../palette/nav_bar/prompt_instructions_navbar_button';
import { navBarProps, recordingBarLook } from '../recording/recording_control_styles';
import { RecordingControls } from '../recording/recording_controls';
import { SwitchCameraButton } from './camera_buttons';
import type { CameraScreenProps } from './camera_props';
import type { Camera } from './use_camera';

const styles = StyleSheet.create({
  title: {
    fontWeight: 'bold',
    paddingHorizontal: 8,
    small: { fontSize: 16 },
    medium: { fontSize: 18 },
    large: { fontSize: 20 },
  },
  buttons: { flexDirection: 'row', gap: 10 },
});

/**
 * `CameraLayout` extends these props and spreads them into the bar, so a prop added here becomes
 * one of the layout too.
 */
export interface CameraNavBarProps
  extends Pick<CameraScreenProps, 'prompt' | 'onViewPromptInstructions'> {
  camera: Camera;
  /** Stands beside the switch button while the preview plays. */
  mirrorButton?: ReactNode;
}

export function CameraNavBar({
  camera,
  prompt,
  onViewPromptInstructions,
  mirrorButton,
}: CameraNavBarProps) {
  // Both times are in milliseconds, while `RecordingControls` takes seconds: 90,000 reaches it as
  // 90.
  const { recordingState, elapsedRecordingTimeMs, maxTimeMs, videoStreamStarted } = camera;
  // The colours of the bar, its text and its buttons all come from this one look, so they change
  // together as the recording proceeds.
  const look = recordingBarLook(recordingState, elapsedRecordingTimeMs, maxTimeMs);
  const { foregroundMotif } = look;
  const textStyles = { color: look.textColor };
  // A list that is not known yet counts as no cameras. With a single camera, `switchCamera` would
  // work out (0 + 1) % 1 = 0 and merely reopen the same one. The recording must be off because a
  // switch stops the stream and replaces the constraints that a recording shares with the preview.
  const canSwitch = (camera.cameras?.length ?? 0) > 1 && recordingState.isOff();
  return (
    <NavBar {...navBarProps(look)}>
      <NavBar.Left>
        <ExitButton foregroundMotif={foregroundMotif} onPress={camera.exit} />
      </NavBar.Left>
      <NavBar.Center>
        {prompt ? (
          <PromptInstructionsNavBarButton
            {...{ prompt, onViewPromptInstructions, textStyles, foregroundMotif }}
          />
        ) : (
          <Text accessibilityRole="heading" aria-level={1} style={[styles.title, textStyles]}>
            {camera.isVideoCamera ? 'Record a Video' : 'Take a Photo'}
          </Text>
        )}
      </NavBar.Center>
      <NavBar.Right>
        {videoStreamStarted && (
          // A pressed button takes no focus, or the space key would press it in place of the shutter.
          <View style={styles.buttons} onMouseDownCapture={(event) => event.preventDefault()}>
            {canSwitch && <SwitchCameraButton onPress={() => void camera.preview.switchCamera()} />}
            {mirrorButton}
          </View>
        )}
        {recordingState.isActive() && (
          <RecordingControls
            recordingState={recordingState}
            elapsedTimeS={elapsedRecordingTimeMs / 1000}
            maxTimeS={maxTimeMs / 1000}
            onDone={camera.stopRecording}
            textStyles={textStyles}
          />
        )}
      </NavBar.Right>
    </NavBar>
  );
}
