import { type Ref, useState } from 'react';
import { createPortal } from 'react-dom';
import type { AudioRecording } from '../../../canvas/document/drawing_page';
import { KEEP_LABEL_FOCUSED } from '../../../canvas/engine/labels/keep_label_focused';
import { Button } from '../../../library/buttons/button';
import { ExitButton } from '../../../library/buttons/exit_button';
import { FocusHolder } from '../../../library/dialogs/focus_holder';
import { OutsideClickTarget } from '../../../library/input/outside_click_handler';
import type { StyleValue } from '../../../library/primitives/style';
import { Colors } from '../../../library/style/colors';
import { StyleSheet } from '../../../library/style/discrete';
import { View } from '../../../library/views/view';
import type { PickAudio } from '../../assets/host_assets';
import { Layout } from '../recording_controls';
import { RecordingState } from '../recording_state';
import { AudioCaption } from './audio_caption';
import { useVoiceRecordingState } from './use_voice_recording_state';

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, outlineStyle: 'none', position: 'fixed', zIndex: 1000 },
  backdrop: { ...StyleSheet.absoluteFill, cursor: 'auto' },
  look: { backgroundColor: Colors.white },
  box: { borderRadius: 10, overflow: 'hidden', width: 'max-content' },
  close: { alignSelf: 'flex-end', padding: 6 },
});

export interface AudioEditorProps {
  /** The address of the object's present clip. */
  originalAudio?: string | null;
  onStartedRecording: () => void;
  /** Gets a new clip, or an empty record after a delete. */
  onSave: (clip: AudioRecording) => void;
  /** Never called while a recording is in progress. */
  onExit: () => void;
  onPressUpload: PickAudio;
  /** Where the box stands in the window, and how it looks. */
  style?: StyleValue;
  /** The box, whose size changes with what it shows. */
  ref?: Ref<HTMLDivElement>;
}

/** The small dialog in which an object on the canvas gets its voice. */
export function AudioEditor({
  originalAudio,
  onStartedRecording,
  onSave,
  onExit,
  onPressUpload,
  style,
  ref,
}: AudioEditorProps) {
  const { owner } = useVoiceRecordingState();
  const [clip, setClip] = useState<AudioRecording>({ audioUrl: originalAudio });

  function save(next: AudioRecording) {
    setClip(next);
    onSave(next);
  }

  const { recordingState } = owner;
  // A start that waits for the microphone has recorded nothing, and may never get it.
  const canExit = recordingState.isOff() || recordingState === RecordingState.STARTING;
  const exit = () => {
    if (canExit) onExit();
  };

  return createPortal(
    <FocusHolder onEscape={exit}>
      <OutsideClickTarget {...KEEP_LABEL_FOCUSED} target="AudioEditor" style={styles.layer}>
        <Button
          testID=":modal-backdrop-overlay"
          accessibilityLabel="Close modal"
          importantForAccessibility="no"
          onPress={exit}
          style={styles.backdrop}
        />
        <View
          ref={ref}
          accessibilityRole="dialog"
          accessibilityLabel="Voice"
          style={[styles.look, style, styles.box]}
        >
          <View style={styles.close}>
            <ExitButton
              testID=":close-voice-editor"
              accessibilityLabel="Close"
              isDisabled={!canExit}
              onPress={exit}
            />
          </View>
          <AudioCaption
            {...owner}
            onStartedRecording={() => {
              owner.onStartedRecording();
              onStartedRecording();
            }}
            audioCaption={clip}
            saveAudioCaption={save}
            onDeleteRecording={() => save({})}
            onPressUpload={onPressUpload}
            layout={Layout.COMPACT}
          />
        </View>
      </OutsideClickTarget>
    </FocusHolder>,
    document.body,
  );
}
