/*
 * Takes a video recording through its states and reports each change to the owner. A press of the
 * shutter starts, pauses or resumes it; a start passes through the support check, the preparation,
 * the countdown and the thumbnail before the recorder runs. The timer's ticks carry the elapsed
 * time and end the recording at the limit. Since almost every step waits, the code looks at the
 * state or the lifetime signal again after waiting. One instance can record several times, until
 * `dispose`.
 */
import { Alert } from '../../library/dialogs/alert';
import type { WebviewLogger } from '../../services/containers/webview_logger';
import { COUNTDOWN_SECONDS, type RecordingCountdown } from '../recording/countdowns';
import type { RecordedVideo } from '../recording/recorded_video';
import {
  confirmExitRecording,
  reportDeviceFailure,
  reportSaveFailure,
} from '../recording/recording_alerts';
import { RecordingState } from '../recording/recording_state';
import { RecordingTimeManager } from '../recording/recording_time_manager';
import type { VideoRecorder } from '../recording/video/video_recorder';
import type { Photo } from './camera_device';
import type { PictureSize } from './camera_props';

export interface RecordingProgress {
  recordingState: RecordingState;
  elapsedRecordingTimeMs: number;
}

export const NOT_RECORDING: RecordingProgress = {
  recordingState: RecordingState.OFF,
  elapsedRecordingTimeMs: 0,
};

export interface TakenVideo {
  /** With its first frame as the thumbnail. */
  video: RecordedVideo;
  durationInSeconds: number;
  size: PictureSize;
}

export interface CameraRecordingOptions {
  recorder: VideoRecorder;
  countdown: RecordingCountdown;
  maxTimeMs: number;
  logging: WebviewLogger;
  getConstraints: () => MediaStreamConstraints | undefined;
  takeThumbnail: () => Promise<Photo>;
  onChange: (progress: RecordingProgress) => void;
  onTaken: (taken: TakenVideo) => void;
}

/** The video camera's recording, from the shutter to the finished video. */
export class CameraRecording {
  private progress = NOT_RECORDING;
  /**
   * Taken after the countdown, before the recorder starts. `stop` does nothing without it.
   */
  private thumbnail?: Photo;
  private readonly timer = new RecordingTimeManager((elapsed) => this.onTick(elapsed));
  /**
   * Aborted once, by `dispose`, and not renewed: after that no start gets beyond the support
   * check.
   */
  private readonly lifetime = new AbortController();

  constructor(private readonly options: CameraRecordingOptions) {}

  get state(): RecordingState {
    return this.progress.recordingState;
  }

  /** What the shutter does: start, pause, resume. */
  async toggle(): Promise<void> {
    // A press in a state that is none of these three is ignored. The timer and the state change
    // before the recorder is awaited, so the screen follows the press at once.
    const { recorder } = this.options;
    if (this.state.isOff()) return this.start();
    if (this.state.isRecording()) {
      this.timer.pause();
      this.update({ recordingState: this.state.pause() });
      await recorder.pauseRecording();
    } else if (this.state.isPaused()) {
      this.timer.resume();
      this.update({ recordingState: this.state.resume() });
      await recorder.resumeRecording();
    }
  }

  async stop(): Promise<void> {
    const { recorder, logging, onTaken } = this.options;
    const { thumbnail } = this;
    if (!this.state.isActive() || !thumbnail) return;
    const durationInSeconds = this.timer.getElapsedTimeMs() / 1000;
    this.timer.stop();
    this.update({ recordingState: this.state.stop() });
    // A failure is reported without waiting and leaves `recorded` undefined. The state is still
    // reset, but `onTaken` is not called.
    const recorded = await recorder.stopRecording().catch((error) => {
      void reportSaveFailure(logging, error);
    });
    this.update(NOT_RECORDING);
    if (!recorded) return;
    const video = { ...recorded, thumbnailUrl: thumbnail.dataUrl };
    // The size is that of the preview's frame, not one read from the recording.
    onTaken({ video, durationInSeconds, size: thumbnail.size });
  }

  /** A recording that ended while the question was open has been handed on, and stays. */
  async askToDiscard(): Promise<void> {
    if ((await confirmExitRecording()) && this.state.isActive()) this.cancel();
  }

  /** Drops what is starting or running. A recording that is being stopped is still handed on. */
  dispose(): void {
    this.lifetime.abort();
    // A stop in progress needs no cancel, as `stop` resets the state itself.
    if (!this.state.isOff() && this.state !== RecordingState.STOPPING) this.cancel();
  }

  private async start(): Promise<void> {
    const { recorder, countdown, logging, getConstraints, takeThumbnail } = this.options;
    const { signal } = this.lifetime;
    if (!(await recorder.isSupported())) {
      await Alert.error(
        'Video Recording Not Supported',
        'Please use Chrome or Firefox to record videos.',
      );
      return;
    }
    // Two quick presses can both find the state off and wait for the support check. The first to
    // get here changes the state with no wait in between, and the second returns.
    if (signal.aborted || !this.state.isOff()) return;
    this.update({ recordingState: this.state.start() });
    // Kept in a variable so that a failure is reported with the constraints that were used, even
    // if the preview has changed since.
    const constraints = getConstraints();
    try {
      await recorder.prepare(constraints);
      const shouldStart = await countdown(COUNTDOWN_SECONDS, signal);
      if (shouldStart) this.thumbnail = await takeThumbnail();
      // Comes before the check of `shouldStart`, because `dispose` has already cancelled the
      // recorder and reset the state.
      if (signal.aborted) return;
      if (!shouldStart) return this.cancel();
      await recorder.startRecording();
      this.timer.start();
      this.update({ recordingState: RecordingState.RECORDING });
    } catch (error) {
      if (signal.aborted) return;
      recorder.cancelRecording();
      const devices = { audio: true, video: true };
      await reportDeviceFailure(logging, error, { screen: 'Video Screen', devices, constraints })
        // The shutter stays disabled for as long as the alert shows.
        .finally(() => this.update(NOT_RECORDING));
    }
  }

  private cancel(): void {
    this.options.recorder.cancelRecording();
    this.timer.stop();
    this.update(NOT_RECORDING);
  }

  private onTick(elapsedRecordingTimeMs: number): void {
    this.update({ elapsedRecordingTimeMs });
    // A tick need not fall exactly on the limit, hence `>=`: with a limit of 60,000, a tick at
    // 60,040 stops it too.
    if (elapsedRecordingTimeMs >= this.options.maxTimeMs) void this.stop();
  }

  private update(change: Partial<RecordingProgress>): void {
    // Makes a new object, since `progress` may be the shared `NOT_RECORDING`, which a change in
    // place would spoil for later recordings.
    this.progress = { ...this.progress, ...change };
    this.options.onChange(this.progress);
  }
}
