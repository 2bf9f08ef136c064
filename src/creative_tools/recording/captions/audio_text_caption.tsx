import { useEffect, useState } from 'react';
import type { AudioRecording, CaptionData } from '../../../canvas/document/drawing_page';
import { BottomPopoverMenu } from '../../../library/dialogs/bottom_popover_menu';
import { ExpandableTextInput } from '../../../library/input/expandable_text_input';
import { ActivityIndicator } from '../../../library/status/activity_indicator';
import { Colors } from '../../../library/style/colors';
import { StyleSheet } from '../../../library/style/discrete';
import { Spacer } from '../../../library/views/spacer';
import type { PickAudio } from '../../assets/host_assets';
import { RecordingState } from '../recording_state';
import { AudioCaption } from './audio_caption';
import { useVoiceRecordingState } from './use_voice_recording_state';

/** A caption without a voice. Hosts have this record in their autosaves, so `mimetype` keeps its spelling. */
export const emptyAudioRecording: AudioRecording & { mimetype: null } = {
  audioUrl: null,
  blob: null,
  mimetype: null,
};

const styles = StyleSheet.create({
  controls: { alignItems: 'flex-start' },
  hidden: { display: 'none' },
  loading: { height: 64 },
  text: {
    borderColor: Colors.border,
    borderRadius: 10,
    borderWidth: 1,
    flexShrink: 0,
    fontSize: 16,
    marginBottom: 12,
    marginHorizontal: 12,
    padding: 10,
  },
});

type Voice = Pick<CaptionData, 'audio' | 'audioCaptionDuration'>;

export interface AudioTextCaptionProps {
  captionData?: CaptionData | null;
  /** Called when the user closes the sheet; there is no other way to save. */
  saveCaptionData: (captionData: CaptionData) => void;
  /** Gets what closing the sheet would save now, and nothing once the sheet is gone. */
  onDraftChange?: (draft: CaptionData | undefined) => void;
  contentDimensions: { width: number; height: number };
  disablesTextCaptionAutoFocus?: boolean;
  /** Leaves a stored voice as it is, and offers no new one. */
  isTextOnly?: boolean;
  onPressUpload: PickAudio;
}

/** The sheet in which a page gets its caption: a voice, a text, or both. */
export function AudioTextCaption({
  captionData,
  saveCaptionData,
  onDraftChange,
  contentDimensions,
  disablesTextCaptionAutoFocus = false,
  isTextOnly = false,
  onPressUpload,
}: AudioTextCaptionProps) {
  const { owner, getRecordedDuration } = useVoiceRecordingState();
  const [text, setText] = useState(captionData?.text ?? '');
  /** What replaces the stored voice. Until there is one, the stored voice is written back as it is. */
  const [newVoice, setNewVoice] = useState<Voice>();
  const [isLoadingFile, setIsLoadingFile] = useState(false);

  const voice = newVoice ?? {
    audio: captionData?.audio ?? emptyAudioRecording,
    audioCaptionDuration: captionData?.audioCaptionDuration ?? null,
  };
  // A stored clip counts as present only with a duration.
  const shownClip = newVoice || voice.audioCaptionDuration ? voice.audio : emptyAudioRecording;

  useEffect(() => {
    onDraftChange?.({ text, ...voice });
    return () => onDraftChange?.(undefined);
  });

  const { recordingState } = owner;
  const isBusy =
    isLoadingFile || recordingState.isActive() || recordingState === RecordingState.STOPPING;
  const saveAndClose = () => {
    if (!isBusy) saveCaptionData({ text, ...voice });
  };

  function takeClip(audio: AudioRecording, source: 'recorded' | 'picked') {
    const isPicked = source === 'picked';
    // The player's own reading replaces the recorder's time, if the sheet stays open for it.
    setNewVoice({ audio, audioCaptionDuration: isPicked ? null : getRecordedDuration() });
    setIsLoadingFile(isPicked);
  }

  function deleteClip() {
    setNewVoice({ audio: emptyAudioRecording, audioCaptionDuration: null });
    setIsLoadingFile(false);
  }

  return (
    <BottomPopoverMenu
      width={contentDimensions.width}
      isCloseDisabled={isBusy}
      onOutsideClick={saveAndClose}
    >
      {!isTextOnly && (
        <AudioCaption
          {...owner}
          audioCaption={shownClip}
          saveAudioCaption={takeClip}
          onDeleteRecording={deleteClip}
          onPressUpload={onPressUpload}
          isLoadingFile={isLoadingFile}
          setIsLoadingFile={setIsLoadingFile}
          setDuration={(seconds) =>
            setNewVoice((current) => current && { ...current, audioCaptionDuration: seconds })
          }
          controlsContainerStyle={[styles.controls, isLoadingFile && styles.hidden]}
        />
      )}
      {isLoadingFile && <ActivityIndicator style={styles.loading} />}
      <Spacer height={15} />
      <ExpandableTextInput
        testID=":add-text-caption"
        accessibilityLabel="Caption"
        placeholder="Add a caption..."
        textcaption={text}
        maxheight={contentDimensions.height / 2}
        autoFocus={!disablesTextCaptionAutoFocus}
        onChangeText={setText}
        style={styles.text}
      />
    </BottomPopoverMenu>
  );
}
