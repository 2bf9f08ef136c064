import { useEffect, useRef, useState } from 'react';
import { usePageEvent } from '../../../library/event_dispatcher';
import { useFeatureFlag } from '../../../services/containers/feature_flags_container';
import { DEVICE_LOST } from '../devices/media_devices';
import { maxVoiceTimeMs } from '../recording_limits';
import { RecordingState } from '../recording_state';
import { RecordingTimeManager } from '../recording_time_manager';

/** What the owner of a voice control gives it, and how the control reports each step back. */
export interface VoiceRecordingOwner {
  recordingState: RecordingState;
  elapsedRecordingTimeMs: number;
  onStartRecording(): void;
  /** The recorder runs. */
  onStartedRecording(): void;
  onPauseResumeRecording(): void;
  /** The recording is to end and be saved. */
  onStoppedRecording(): void;
  /** It was saved, or it failed. */
  onRecordingDone(): void;
  /** It was cancelled. */
  onExit(): void;
}

/**
 * The state and the clock of a voice recording. It pauses when the app goes to the background,
 * and stops at the time limit, or when the microphone is gone.
 */
export function useVoiceRecordingState() {
  const maxTimeMs = maxVoiceTimeMs(useFeatureFlag('max-audio-recording-duration'));
  const [recordingState, setRecordingState] = useState(RecordingState.OFF);
  const [elapsedRecordingTimeMs, setElapsedTimeMs] = useState(0);
  const recordedTimeMs = useRef(0);

  const [{ timer, pause, steps }] = useState(() => {
    const timer = new RecordingTimeManager(setElapsedTimeMs);
    // Steps may follow each other faster than React renders.
    let state = RecordingState.OFF;
    const moveTo = (next: RecordingState) => {
      state = next;
      setRecordingState(next);
    };
    const end = (next: RecordingState) => {
      timer.stop();
      setElapsedTimeMs(0);
      moveTo(next);
    };
    const pause = () => {
      if (!state.isRecording()) return;
      timer.pause();
      moveTo(state.pause());
    };
    const steps = {
      onStartRecording: () => moveTo(state.start()),
      onStartedRecording() {
        timer.start();
        moveTo(RecordingState.RECORDING);
      },
      onPauseResumeRecording() {
        if (!state.isPaused()) return pause();
        timer.resume();
        moveTo(state.resume());
      },
      onStoppedRecording() {
        if (!state.isActive()) return;
        recordedTimeMs.current = timer.getElapsedTimeMs();
        end(state.stop());
      },
      onRecordingDone: () => end(RecordingState.OFF),
      onExit: () => end(RecordingState.OFF),
    };
    return { timer, pause, steps };
  });

  usePageEvent('audio:recording:pause', pause);
  usePageEvent(DEVICE_LOST, steps.onStoppedRecording);
  useEffect(() => () => timer.stop(), [timer]);

  useEffect(() => {
    if (elapsedRecordingTimeMs >= maxTimeMs) steps.onStoppedRecording();
  }, [elapsedRecordingTimeMs, maxTimeMs, steps]);

  const owner: VoiceRecordingOwner = { recordingState, elapsedRecordingTimeMs, ...steps };
  /** How long the recording that was stopped last is, in seconds. */
  const getRecordedDuration = () => recordedTimeMs.current / 1000;
  return { owner, getRecordedDuration };
}
