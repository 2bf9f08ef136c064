import { Environment } from '../../../bridge/environment';
import type { FabricData } from '../../../canvas/engine/base/page_record';
import { Alert } from '../../../library/dialogs/alert';
import { EventDispatcher } from '../../../library/event_dispatcher';
import { NO_LOGGING } from '../../../services/containers/webview_logger';
import { COUNTDOWN_SECONDS, screenRecordingCountdown } from '../../recording/countdowns';
import { reportDeviceFailure, reportSaveFailure } from '../../recording/recording_alerts';
import { maxVideoTimeMs } from '../../recording/recording_limits';
import { RecordingState } from '../../recording/recording_state';
import { ScreenRecorder } from '../../recording/video/orvane_fabric_screen_recorder';
import type { ToolScreen } from '../tool_screen';
import { placeRecording } from './place_recording';
import { alertKelvoraNotSupported } from './unsupported_alerts';

/**
 * The Kelvora recording of a tool screen, from the countdown to the video on the page. Whichever
 * way a recording ends the microphone is released, unless the host holds the recorder for a detour.
 */
export class ScreenRecording {
  readonly recorder: ScreenRecorder;
  /** There from a stop until the video is on the page, or has failed. Never rejects. */
  saving?: Promise<void>;
  /** A press of the record button waits for its page, or for an answer. Others do nothing meanwhile. */
  isRequested = false;
  /** Aborts the start that is in progress. */
  private starting?: AbortController;
  private isLentToHost = false;
  private isDisposed = false;
  private stats: { initialPageData?: FabricData; pauseCount: number; startTime: number } = {
    pauseCount: 0,
    startTime: Date.now(),
  };

  constructor(private readonly screen: ToolScreen) {
    const { cachedScreenRecorder, featureFlags } = screen.props;
    this.recorder = cachedScreenRecorder?.isActive()
      ? cachedScreenRecorder
      : ScreenRecorder.create(featureFlags?.enablePerChangeFrameCapture);
    this.recorder.setOnTimeManagerTick((elapsed) => this.onTick(elapsed));
  }

  get state(): RecordingState {
    return this.screen.state.recordingState;
  }

  private get logging() {
    return this.screen.props.logging ?? NO_LOGGING;
  }

  async start(): Promise<void> {
    if (!this.state.isOff()) return;
    this.starting = new AbortController();
    const { signal } = this.starting;
    this.moveTo(this.state.start());
    try {
      const hasStarted = await this.prepareAndStart(signal);
      if (signal.aborted) return;
      if (!hasStarted) return this.cancel();
      const initialPageData = this.screen.drawing.currentFabricData();
      this.stats = { initialPageData, pauseCount: 0, startTime: Date.now() };
      this.moveTo(RecordingState.RECORDING);
    } catch (error) {
      if (signal.aborted) return;
      this.cancel();
      const failure = { screen: 'Kelvora', devices: { audio: true } };
      await reportDeviceFailure(this.logging, error, failure);
    }
  }

  /** Takes down the countdown, for a user who is leaving. */
  cancelStart(): void {
    if (this.state === RecordingState.STARTING) this.cancel();
  }

  pause(): void {
    if (!this.state.isRecording()) return;
    this.moveTo(this.state.pause());
    void this.recorder.pause();
  }

  resume(): void {
    if (!this.state.isPaused()) return;
    this.stats.pauseCount += 1;
    this.moveTo(this.state.resume());
    void this.recorder.resume();
  }

  stop(): void {
    if (!this.state.isActive()) return;
    this.logStats(false);
    this.moveTo(this.state.stop());
    this.screen.setState({ isSavingRecording: true });
    this.saving = this.finishAndPlace()
      .catch((error) => {
        if (!this.isDisposed) void reportSaveFailure(this.logging, error);
      })
      .finally(() => {
        this.saving = undefined;
        this.screen.setState({ isSavingRecording: false });
      });
  }

  /** A recording that ended while the question was open stays, and the next one is not touched. */
  async askToDiscard(): Promise<void> {
    const isConfirmed = await Alert.danger(
      'Exit Recording?',
      "Don't worry, your drawing will be saved.\nAre you sure you want to exit recording?",
      { confirmLabel: 'Exit Recording' },
    );
    if (!isConfirmed || !this.state.isActive()) return;
    this.logStats(true);
    this.cancel();
  }

  /** To be called before the page on the canvas changes. */
  notePageChange(): void {
    if (!this.state.isActive()) return;
    this.screen.view?._hidePlayButtons();
    try {
      this.recorder.setIsMultipageRecording();
    } finally {
      this.screen.view?._showPlayButtons();
    }
  }

  /** Pauses an active recording and leaves it to the host, which hands it to the next screen. */
  lendToHost(): [recorder: ScreenRecorder, shouldResumeRecording: boolean] | [] {
    this.cancelStart();
    if (!this.state.isActive()) return [];
    const wasRecording = this.state.isRecording();
    this.pause();
    this.isLentToHost = true;
    return [this.recorder, wasRecording];
  }

  dispose(): void {
    this.isDisposed = true;
    this.recorder.setOnTimeManagerTick(null);
    if (this.isLentToHost) return;
    this.cancel();
    this.recorder.dispose();
  }

  /** False if the browser can't record, or the user cancels the countdown. */
  private async prepareAndStart(signal: AbortSignal): Promise<boolean> {
    const { recorder } = this;
    if (Environment.isLegacyEdge || !(await recorder.isSupported())) {
      await alertKelvoraNotSupported();
      return false;
    }
    if (signal.aborted) return false;
    await recorder.prepare();
    if (!(await screenRecordingCountdown(COUNTDOWN_SECONDS, signal))) return false;
    await recorder.start();
    return true;
  }

  private async finishAndPlace(): Promise<void> {
    const { screen } = this;
    const stoppedAt = performance.now();
    screen.finishGesture();
    const pageId = screen.drawing.currentPageId();
    // The thumbnail is to show no play buttons.
    screen.view?._hidePlayButtons();
    const recording = await this.recorder.stop().finally(() => {
      screen.view?._showPlayButtons();
      this.moveTo(RecordingState.OFF);
    });
    if (recording) await placeRecording(screen, recording, pageId, stoppedAt);
  }

  private cancel(): void {
    this.starting?.abort();
    this.recorder.cancel();
    this.moveTo(RecordingState.OFF);
  }

  private onTick(elapsedRecordingTimeMs: number): void {
    if (!this.state.isActive()) return;
    this.screen.setState({ elapsedRecordingTimeMs });
    const maxTimeMs = maxVideoTimeMs(this.screen.props.featureFlags?.maxVideoRecordingDuration);
    if (elapsedRecordingTimeMs >= maxTimeMs) this.stop();
  }

  private moveTo(newState: RecordingState): void {
    const previousState = this.state;
    if (newState === previousState) return;
    const action = newState.compareToPrevious(previousState);
    EventDispatcher.dispatch('canvas:recordingstate:changed', { previousState, newState, action });
    const elapsedRecordingTimeMs = newState.isActive() ? this.recorder.getElapsedTimeMs() : 0;
    this.screen.setState({ recordingState: newState, elapsedRecordingTimeMs });
  }

  private logStats(canceledRecording: boolean): void {
    const { initialPageData, pauseCount, startTime } = this.stats;
    this.logging.info('Kelvora stats', {
      drawingStateChanged: this.screen.drawing.currentFabricData() !== initialPageData,
      timeElapsed: Date.now() - startTime,
      recordingTime: this.recorder.getElapsedTimeMs(),
      pauseCount,
      canceledRecording,
    });
  }
}
