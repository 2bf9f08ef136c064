/*
 * Lays out one row for a voice recording: an exit button that takes up the free space after it,
 * then the time and the buttons of `RecordingControls`. It keeps no state of its own: the
 * recording's state, elapsed time and handlers come from `owner`, and the colours from `look`.
 */
import { ExitButton } from '../../../library/buttons/exit_button';
import { StyleSheet } from '../../../library/style/discrete';
import { View } from '../../../library/views/view';
import type { RecordingBarLook } from '../recording_control_styles';
import { type Layout, RecordingControls } from '../recording_controls';
import type { VoiceRecordingOwner } from './use_voice_recording_state';

const styles = StyleSheet.create({
  bar: { alignItems: 'center', alignSelf: 'stretch', flexDirection: 'row' },
  exit: { marginRight: 'auto', paddingRight: 15 },
});

interface VoiceRecordingBarProps {
  owner: VoiceRecordingOwner;
  /**
   * In milliseconds, like the owner's elapsed time. Both are divided by 1000 for
   * `RecordingControls`, so 90,000 arrives there as 90. An infinite limit stays infinite and is
   * then not shown.
   */
  maxTimeMs: number;
  look: RecordingBarLook;
  layout: Layout;
  onExitPress: () => void;
}

export function VoiceRecordingBar({
  owner,
  maxTimeMs,
  look,
  layout,
  onExitPress,
}: VoiceRecordingBarProps) {
  return (
    <View style={styles.bar}>
      <View testID=":recording-bar-exit-button" style={styles.exit}>
        <ExitButton foregroundMotif={look.foregroundMotif} onPress={onExitPress} />
      </View>
      <RecordingControls
        recordingState={owner.recordingState}
        elapsedTimeS={owner.elapsedRecordingTimeMs / 1000}
        maxTimeS={maxTimeMs / 1000}
        onDone={owner.onStoppedRecording}
        onPauseResume={owner.onPauseResumeRecording}
        textStyles={{ color: look.textColor }}
        pauseBtnStyles={{ borderColor: look.textColor }}
        layout={layout}
      />
    </View>
  );
}
