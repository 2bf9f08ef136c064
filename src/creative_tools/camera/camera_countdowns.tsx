/*
 * Puts a countdown between the shutter and the recording, in two looks. Each gives `showCountdown`
 * a function that draws the dialog from the callbacks it receives, and passes on the caller's
 * signal. The result tells `CameraRecording.start` whether to record or to back out.
 */
import { Countdown } from '../../library/dialogs/countdown';
import { CountdownOverlay } from '../../library/dialogs/countdown_overlay';
import { Modal } from '../../library/dialogs/modal';
import { Colors } from '../../library/style/colors';
import { StyleSheet } from '../../library/style/discrete';
import { Text } from '../../library/views/text';
import { type RecordingCountdown, showCountdown } from '../recording/countdowns';

const styles = StyleSheet.create({
  text: {
    color: Colors.white,
    fontWeight: 'bold',
    textAlign: 'center',
    small: { fontSize: 40 },
    medium: { fontSize: 64 },
  },
});

/**
 * Unlike the web countdown, this one hands `onCancel` to its dialog as well. When a countdown
 * resolves to false, `CameraRecording.start` cancels the recorder, which it has already prepared
 * by then.
 */
export const cameraCountdown: RecordingCountdown = (seconds, signal) =>
  showCountdown(
    (onComplete, onCancel) => (
      <CountdownOverlay
        seconds={seconds}
        countdownMessage="Recording Video in... "
        countdownCompleteMessage="Recording Video in... Go!"
        completeButtonTitle="Start Recording"
        onComplete={onComplete}
        onCancel={onCancel}
      />
    ),
    signal,
  );

/** The user can neither skip it nor cancel it. */
export const webCameraCountdown: RecordingCountdown = (seconds, signal) =>
  showCountdown(
    (onComplete) => (
      <Modal trapFocus={false}>
        <Countdown seconds={seconds} onZero={onComplete}>
          {(second) => (
            <Text accessibilityRole="timer" style={styles.text}>
              {second > 0 ? `Recording in\n${second}` : 'Go!'}
            </Text>
          )}
        </Countdown>
      </Modal>
    ),
    signal,
  );
