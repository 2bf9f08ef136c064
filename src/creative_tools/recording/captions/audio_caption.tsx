/*
 * Shows one of four faces of a voice control: a spinner, the recording bar, the choice between
 * recording and uploading, or the player. The recording state decides first, and the clip only
 * once no recording is under way. Recorder and file picker both follow that same state, and both
 * hand their clips to `saveAudioCaption`. No clip is kept here: the owner passes it back as
 * `audioCaption`, and its address turns the choices into the player.
 */
import type { AudioRecording } from '../../../canvas/document/drawing_page';
import { BLINK } from '../../../library/primitives/animations';
import type { StyleValue } from '../../../library/primitives/style';
import { ActivityIndicator } from '../../../library/status/activity_indicator';
import { ProgressBar } from '../../../library/status/progress_bar';
import { Colors } from '../../../library/style/colors';
import { StyleSheet } from '../../../library/style/discrete';
import { View } from '../../../library/views/view';
import { useFeatureFlag } from '../../../services/containers/feature_flags_container';
import { useScreenRecordingState } from '../../../services/containers/screen_recording_state_container';
import type { PickAudio } from '../../assets/host_assets';
import { recordingBarLook } from '../recording_control_styles';
import { Layout } from '../recording_controls';
import { maxVoiceTimeMs } from '../recording_limits';
import { useFilePicker } from './use_file_picker';
import { useVoiceRecorder } from './use_voice_recorder';
import type { VoiceRecordingOwner } from './use_voice_recording_state';
import { VoiceChoices } from './voice_choices';
import { VoicePlayerRow } from './voice_player_row';
import { VoiceRecordingBar } from './voice_recording_bar';

const styles = StyleSheet.create({
  controls: { justifyContent: 'center', minHeight: 64, paddingHorizontal: 12, paddingVertical: 10 },
  waiting: { alignSelf: 'stretch', minWidth: 120 },
  flashing: { ...BLINK, animationDuration: '0.4s' },
});

export interface AudioCaptionProps extends VoiceRecordingOwner {
  /** With an address it is offered for playing, else a new one for recording. */
  audioCaption: AudioRecording | null;
  /** Gets a finished recording, or a picked clip. */
  saveAudioCaption: (clip: AudioRecording, source: 'recorded' | 'picked') => void;
  /** The delete button was pressed, or a picked file can't be played. */
  onDeleteRecording: () => void;
  onPressUpload: PickAudio;
  /** From the choice of a file until the player has read it. */
  isLoadingFile?: boolean;
  /**
   * Without it, as in `AudioEditor`, `isLoadingFile` stays false, so a picked file is treated like
   * a stored clip: it stays even if it can't be played.
   */
  setIsLoadingFile?: (isLoading: boolean) => void;
  /** Gets the clip's length in seconds, if the player can tell it. */
  setDuration?: (seconds: number) => void;
  layout?: Layout;
  controlsContainerStyle?: StyleValue;
}

/** The voice part of a caption: record or pick a clip, listen to it, delete it. Its owner holds the state. */
export function AudioCaption({
  audioCaption,
  saveAudioCaption,
  onDeleteRecording,
  onPressUpload,
  isLoadingFile = false,
  setIsLoadingFile,
  setDuration,
  layout = Layout.EXPANDED,
  controlsContainerStyle,
  ...owner
}: AudioCaptionProps) {
  const { recordingState, elapsedRecordingTimeMs } = owner;
  // The same flag gives `useVoiceRecordingState` the limit at which it stops. Both must agree, or
  // the progress shown would not end where the recording does.
  const maxTimeMs = maxVoiceTimeMs(useFeatureFlag('max-audio-recording-duration'));
  const [screenRecordingState] = useScreenRecordingState();
  // While there is no screen recording state yet, this compares undefined with false and so counts
  // as not recording.
  const isScreenRecording = screenRecordingState?.isOff() === false;
  const recorder = useVoiceRecorder(owner, (clip) => saveAudioCaption(clip, 'recorded'));
  const { isPicking, pick } = useFilePicker(onPressUpload, recordingState);
  const look = recordingBarLook(recordingState, elapsedRecordingTimeMs, maxTimeMs);

  // The order matters: during a first recording the clip is still empty, so asking for the clip
  // first would show the choices instead of the bar.
  function renderControls() {
    if (recordingState.isStartingOrStopping()) return <ActivityIndicator style={styles.waiting} />;
    if (recordingState.isActive()) {
      return (
        <VoiceRecordingBar
          {...{ owner, maxTimeMs, look, layout }}
          onExitPress={recorder.requestExit}
        />
      );
    }
    if (!audioCaption) return null;
    // An empty record means "no voice yet" and brings the choices, where null above brings nothing
    // at all.
    if (!audioCaption.audioUrl) {
      return (
        <VoiceChoices
          layout={layout}
          canRecord={!isScreenRecording && !isPicking}
          onRecord={recorder.requestRecording}
          onUpload={(event) =>
            pick(
              event,
              (clip) => saveAudioCaption(clip, 'picked'),
              () => setIsLoadingFile?.(true),
              () => setIsLoadingFile?.(false),
            )
          }
        />
      );
    }
    // The key gives each address a player row of its own. Without it a new clip would inherit the
    // `loaded` or `failed` status of the one before.
    return (
      <VoicePlayerRow
        key={audioCaption.audioUrl}
        audioUrl={audioCaption.audioUrl}
        isNewFile={isLoadingFile}
        isScreenRecording={isScreenRecording}
        onLoaded={(seconds) => {
          // The length goes first, because an owner may let itself be closed and saved as soon as
          // the file no longer counts as loading.
          setDuration?.(seconds);
          setIsLoadingFile?.(false);
        }}
        onDelete={onDeleteRecording}
      />
    );
  }

  // The bar's colour lies behind the controls only while a recording is active, but the progress
  // bar also shows while one starts or stops.
  return (
    <View style={recordingState.isActive() && { backgroundColor: look.barColor }}>
      <View style={[styles.controls, controlsContainerStyle]}>{renderControls()}</View>
      {!recordingState.isOff() && (
        <ProgressBar
          progress={look.progress}
          fillColor={look.barColor}
          progressColor={look.isFlashing ? Colors.white : look.progressColor}
          style={look.isFlashing && styles.flashing}
        />
      )}
    </View>
  );
}
