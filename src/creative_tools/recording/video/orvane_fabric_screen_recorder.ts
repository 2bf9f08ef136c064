import type { Canvas } from 'fabric';
import { drawPicture } from '../../../canvas/engine/page/picture_caches';
import { delay } from '../../../library/delay';
import type { RecordedVideo, ThumbnailInfo } from '../recorded_video';
import { RecordingState, RecordingType } from '../recording_state';
import { RecordingTimeManager, type TickHandler } from '../recording_time_manager';
import { expectState } from './expect_state';
import { FrameCapturer } from './frame_capturer_web';
import { paintFrame, startFrameLoop } from './frame_loop';
import { VideoRecorder } from './video_recorder';

const { OFF, STARTING, RECORDING, PAUSED, STOPPING } = RecordingState;

/** How long the last frame is given to reach the encoder. */
const LAST_FRAME_MS = 100;

/**
 * Makes a video of the page while the user draws and talks. While paused it holds on to nothing of
 * the page, so the recording can go on with the canvas of another screen.
 */
export class ScreenRecorder {
  private canvas?: Canvas;
  private readonly recorder: VideoRecorder;
  private readonly timeManager = new RecordingTimeManager();
  private stopFrameLoop?: () => void;
  /** Taken at the first page change: a recording that has one is a multipage recording. */
  private firstPageThumbnail?: ThumbnailInfo;

  /** With `perChangeCapture` a still page is painted only as often as the file needs. */
  static create(perChangeCapture = false): ScreenRecorder {
    const recordingCanvas = document.body.appendChild(document.createElement('canvas'));
    recordingCanvas.style.display = 'none';
    const frameCapturer = new FrameCapturer(RecordingType.SCREEN, recordingCanvas);
    return new ScreenRecorder(recordingCanvas, frameCapturer, perChangeCapture);
  }

  private constructor(
    private readonly recordingCanvas: HTMLCanvasElement,
    private readonly frameCapturer: FrameCapturer,
    private readonly perChangeCapture: boolean,
  ) {
    this.recorder = new VideoRecorder(frameCapturer);
  }

  setCanvas(canvas: Canvas): void {
    this.canvas = canvas;
    if (this.stopFrameLoop) this.startPainting(canvas);
  }

  setOnTimeManagerTick(handler?: TickHandler | null): void {
    this.timeManager.setOnIntervalTick(handler);
  }

  getElapsedTimeMs(): number {
    return this.timeManager.getElapsedTimeMs();
  }

  /** To be called before the page changes: the page shown at the first call becomes the thumbnail. */
  setIsMultipageRecording(): void {
    this.firstPageThumbnail ??= this.takeThumbnail();
  }

  isSupported(): Promise<boolean> {
    return this.recorder.isSupported();
  }

  isActive(): boolean {
    return this.recorder.recordingState.isActive();
  }

  prepare(): Promise<void> {
    return this.recorder.prepare();
  }

  async start(): Promise<void> {
    expectState('start', this.recorder.recordingState, STARTING);
    try {
      const canvas = this.requireCanvas('start');
      // In page pixels: a dense screen doesn't make the video larger.
      this.recordingCanvas.width = canvas.width;
      this.recordingCanvas.height = canvas.height;
      this.firstPageThumbnail = undefined;
      this.timeManager.start();
      this.startPainting(canvas);
      await this.recorder.startRecording();
    } catch (error) {
      this.cancel();
      throw error;
    }
  }

  async pause(): Promise<void> {
    expectState('pause', this.recorder.recordingState, RECORDING);
    this.stopPainting();
    this.timeManager.pause();
    await this.recorder.pauseRecording();
  }

  async resume(): Promise<void> {
    expectState('resume', this.recorder.recordingState, PAUSED);
    this.startPainting(this.requireCanvas('resume'));
    this.timeManager.resume();
    await this.recorder.resumeRecording();
  }

  /** Resolves with nothing while another stop is in progress. */
  async stop(): Promise<RecordedVideo | undefined> {
    const state = this.recorder.recordingState;
    if (state === STOPPING) return undefined;
    expectState('stop', state, RECORDING, PAUSED);
    this.stopPainting();
    this.timeManager.pause();
    const durationInSeconds = Math.max(0, this.getElapsedTimeMs()) / 1000;
    const { width, height } = this.recordingCanvas;
    const isMultipageRecording = this.firstPageThumbnail !== undefined;
    try {
      const video = await this.recorder.stopRecording(() => this.finish(state === PAUSED));
      if (!video) return undefined;
      const videoInfo = { ...video.videoInfo, durationInSeconds, width, height };
      return { ...video, isMultipageRecording, videoInfo };
    } finally {
      if (this.recorder.recordingState === OFF) this.cancel();
    }
  }

  /** Drops the recording in whatever state it is, and releases the microphone. */
  cancel(): void {
    this.stopPainting();
    this.recorder.cancelRecording();
    this.timeManager.stop();
    this.firstPageThumbnail = undefined;
  }

  /** For a recorder that nobody will use again. */
  dispose(): void {
    this.cancel();
    this.recordingCanvas.remove();
  }

  /** A last frame makes the video as long as its sound. */
  private async finish(isPaused: boolean): Promise<ThumbnailInfo> {
    const thumbnail = this.firstPageThumbnail ?? this.takeThumbnail();
    if (isPaused) this.frameCapturer.resumeMuted();
    paintFrame(this.requireCanvas('stop'), this.recordingCanvas);
    await delay(LAST_FRAME_MS);
    return thumbnail;
  }

  private takeThumbnail(): ThumbnailInfo {
    const canvas = this.requireCanvas('stop');
    const picture = drawPicture(true, () => canvas.toCanvasElement());
    return { timestamp: this.getElapsedTimeMs(), url: picture.toDataURL() };
  }

  private startPainting(canvas: Canvas): void {
    this.stopPainting();
    this.stopFrameLoop = startFrameLoop(canvas, this.recordingCanvas, this.perChangeCapture);
  }

  private stopPainting(): void {
    this.stopFrameLoop?.();
    this.stopFrameLoop = undefined;
  }

  private requireCanvas(operation: string): Canvas {
    if (!this.canvas) throw new Error(`Can't ${operation} recording while the canvas is missing`);
    return this.canvas;
  }
}
