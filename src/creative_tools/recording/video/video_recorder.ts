import type { RecordedVideo, ThumbnailInfo } from '../recorded_video';
import { RecordingState } from '../recording_state';
import { expectState } from './expect_state';
import type { FrameCapturer } from './frame_capturer_web';

const { OFF, STARTING, RECORDING, PAUSED, STOPPING } = RecordingState;

/**
 * Guards the order of the calls to a frame capturer. After any failure but that of a pause or a
 * resume it is OFF, with the devices released, and can be prepared again.
 */
export class VideoRecorder {
  private state = OFF;
  /** Counts the cancels: what fails for a cancelled recording must not end the next one. */
  private generation = 0;

  constructor(private readonly frameCapturer: FrameCapturer) {}

  get recordingState(): RecordingState {
    return this.state;
  }

  isSupported(): Promise<boolean> {
    return this.frameCapturer.isSupported();
  }

  async prepare(constraints?: MediaStreamConstraints): Promise<void> {
    expectState('prepare for', this.state, OFF);
    this.state = STARTING;
    await this.cancelOnFailure(this.frameCapturer.requestPermissions(constraints));
  }

  async startRecording(): Promise<void> {
    expectState('start', this.state, STARTING);
    this.state = RECORDING;
    await this.cancelOnFailure(this.frameCapturer.start());
  }

  async pauseRecording(): Promise<void> {
    expectState('pause', this.state, RECORDING);
    await this.frameCapturer.pause();
    if (this.state === RECORDING) this.state = PAUSED;
  }

  async resumeRecording(): Promise<void> {
    expectState('resume', this.state, PAUSED);
    await this.frameCapturer.resume();
    if (this.state === PAUSED) this.state = RECORDING;
  }

  /**
   * Resolves with nothing while another stop is in progress. `finish` runs first, while frames are
   * still taken, and returns the thumbnail.
   */
  async stopRecording(finish?: () => Promise<ThumbnailInfo>): Promise<RecordedVideo | undefined> {
    if (this.state === STOPPING) return undefined;
    expectState('stop', this.state, RECORDING, PAUSED);
    this.state = STOPPING;
    const { generation } = this;
    try {
      return await this.frameCapturer.stop(finish && (await finish()));
    } finally {
      if (generation === this.generation) this.cancelRecording();
    }
  }

  cancelRecording(): void {
    this.generation += 1;
    this.frameCapturer.stopRecordingTracks();
    this.state = OFF;
  }

  private async cancelOnFailure(step: Promise<void>): Promise<void> {
    const { generation } = this;
    try {
      await step;
    } catch (error) {
      if (generation === this.generation) this.cancelRecording();
      throw error;
    }
  }
}
