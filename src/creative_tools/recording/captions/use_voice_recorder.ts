/*
 * Turns changes of the owner's recording state into calls on a recorder, and reports the outcome
 * back. A press only asks the owner to start; the new state returns with a render, and `follow`
 * compares it with the one before to choose the call. A stop takes the same path, then hands over
 * the clip and tells the owner it is done. Cancelling runs the other way: the recorder first, then
 * the state.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { AudioRecording } from '../../../canvas/document/drawing_page';
import { useBackKey } from '../../../library/back_key';
import { Alert } from '../../../library/dialogs/alert';
import { usePageEvent } from '../../../library/event_dispatcher';
import { useLogging } from '../../../services/containers/logging_container';
import { confirmExitRecording, reportDeviceFailure, reportSaveFailure } from '../recording_alerts';
import { RecordingStateActions } from '../recording_state';
import { BrowserVoiceRecorder, type VoiceRecorder } from '../voice/voice_recorder';
import { AndroidVoiceRecorder } from '../voice/voice_recorder_android_web';
import type { VoiceRecordingOwner } from './use_voice_recording_state';

const createVoiceRecorder = (): VoiceRecorder =>
  __PAGE__ === 'messaging' ? new BrowserVoiceRecorder() : new AndroidVoiceRecorder();

/**
 * Drives a recorder by its owner's state. When the component goes, the microphone is released;
 * a recording that was already stopping still reaches `save`.
 */
export function useVoiceRecorder(
  owner: VoiceRecordingOwner,
  save: (recording: AudioRecording) => void,
) {
  const { recordingState } = owner;
  const logging = useLogging();
  // Passed as a function, so that one recorder is made per component and not one per render.
  const [recorder] = useState(createVoiceRecorder);
  const previousState = useRef(recordingState);
  const isMounted = useRef(false);

  async function start() {
    try {
      await recorder.requestPermissions();
      // The wait for permission can outlast the component. Starting after that would open the
      // microphone when the cleanup has already run.
      if (isMounted.current) await recorder.start();
      if (isMounted.current) owner.onStartedRecording();
    } catch (error) {
      if (!isMounted.current) return;
      const failure = { screen: 'Audio Caption', devices: { audio: true } };
      // `finally` lets the owner leave the starting state even if the report itself fails.
      await reportDeviceFailure(logging, error, failure).finally(owner.onRecordingDone);
    }
  }

  // Stopping takes time, so the clip goes to the `save` of the latest render, not to the one from
  // when the stop began.
  const saveRecording = useEffectEvent(save);
  async function stop() {
    try {
      const recording = await recorder.stop();
      if (recording) saveRecording(recording);
    } catch (error) {
      void reportSaveFailure(logging, error);
    }
    // Runs with a clip, without one and after an error, or the owner would stay in the stopping
    // state. It follows the save, so the owner has the clip by the time the state is off.
    owner.onRecordingDone();
  }

  /** Leaves alone a recording that has ended meanwhile, and so can't harm the next one. */
  const cancel = useEffectEvent(() => {
    if (!recordingState.isActive()) return;
    recorder.cancel();
    owner.onExit();
  });

  const follow = useEffectEvent((state: typeof recordingState) => {
    const action = state.compareToPrevious(previousState.current);
    previousState.current = state;
    if (action === RecordingStateActions.START) void start();
    if (action === RecordingStateActions.PAUSE) recorder.pause();
    if (action === RecordingStateActions.RESUME) recorder.resume();
    if (action === RecordingStateActions.STOP) void stop();
  });
  // Depends on the state alone, so the renders caused by the clock trigger nothing.
  useEffect(() => follow(recordingState), [recordingState]);

  usePageEvent('audio:recording:cancel', () => cancel());

  useEffect(() => {
    // Set here and not as the ref's first value, so that it is true again if React runs the effect
    // a second time.
    isMounted.current = true;
    return () => {
      isMounted.current = false;
      // Goes to the recorder directly, whatever the state, and leaves the owner's state alone.
      recorder.cancel();
    };
  }, [recorder]);

  const requestExit = async () => {
    if (await confirmExitRecording()) cancel();
  };
  useBackKey(requestExit, recordingState.isActive());

  return {
    requestExit,
    async requestRecording() {
      if (await recorder.isSupported()) return owner.onStartRecording();
      await Alert.error(
        'Voice Recording Not Supported',
        'Please use Chrome or Firefox to record audio captions.',
      );
    },
  };
}
