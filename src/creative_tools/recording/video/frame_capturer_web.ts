import { Environment } from '../../../bridge/environment';
import { EventDispatcher } from '../../../library/event_dispatcher';
import {
  canRecordCanvas,
  canRecordWebm,
  DEVICE_LOST,
  listDevices,
  openDevices,
  stopTracks,
  throwIfAborted,
} from '../devices/media_devices';
import { NativeAudio } from '../devices/native_audio';
import type { RecordedVideo, ThumbnailInfo } from '../recorded_video';
import { RecordingType } from '../recording_state';
import { WebmRecorder } from './webm_recorder';

/** From this version on, Chrome and Edge on a Mac can be told to record VP8. */
const FIRST_VP8_VERSION = 88;

/** What one recording holds, from the request for the devices until they are released. */
interface Capture {
  devices: AbortController;
  stream: MediaStream;
  recorder?: WebmRecorder;
}

/**
 * Turns the microphone and either a canvas or a camera into a video. One capturer serves many
 * recordings, and whichever way one ends, its devices are released.
 */
export class FrameCapturer {
  private capture?: Capture;
  /** The phone app mirrors the recording with its own; the video's sound is the page's. */
  private readonly nativeAudio =
    Environment.platform === Environment.ANDROID ? NativeAudio : undefined;

  constructor(
    private readonly recordingType: RecordingType,
    private readonly recordingCanvas?: HTMLCanvasElement,
    private readonly useVp8Codec = false,
  ) {}

  async isSupported(): Promise<boolean> {
    if (this.recordingType === RecordingType.SCREEN) return canRecordCanvas();
    const inputs = await Promise.all([listDevices('videoinput'), listDevices('audioinput')]);
    return canRecordWebm() && inputs.every((devices) => devices.length > 0);
  }

  /** Rejects with an "AbortError" if `stopRecordingTracks` is called meanwhile. */
  async requestPermissions(cameraConstraints?: MediaStreamConstraints): Promise<void> {
    this.stopRecordingTracks();
    const capture: Capture = { devices: new AbortController(), stream: new MediaStream() };
    const { signal } = capture.devices;
    this.capture = capture;
    try {
      await this.nativeAudio?.requestPermissions();
      throwIfAborted(signal);
      await this.nativeAudio?.start();
      const microphone = await openDevices({ audio: true }, signal);
      const pictures = await this.openPictures(cameraConstraints, signal);
      throwIfAborted(signal);
      const tracks = [...microphone.getAudioTracks(), ...(pictures?.getVideoTracks() ?? [])];
      for (const track of tracks) capture.stream.addTrack(track);
      capture.recorder = new WebmRecorder(capture.stream, this.codec());
    } catch (error) {
      this.release(capture);
      throw error;
    }
  }

  async start(): Promise<void> {
    if (this.hasLostDevice()) throw new Error('A device was lost during the countdown');
    this.recorder().start();
  }

  async pause(): Promise<void> {
    this.recorder().pause();
    this.nativeAudio?.pause();
  }

  async resume(): Promise<void> {
    this.recorder().resume();
    this.nativeAudio?.resume();
    // It was lost while the camera screen was shown, where nobody could end this recording.
    if (this.hasLostDevice()) EventDispatcher.dispatch(DEVICE_LOST);
  }

  /** Lets a paused recording take its last frame, without a sound of the pause. */
  resumeMuted(): void {
    for (const track of this.capture?.stream.getAudioTracks() ?? []) track.enabled = false;
    this.recorder().resume();
  }

  async stop(thumbnailInfo?: ThumbnailInfo): Promise<RecordedVideo> {
    const { capture } = this;
    const blob = await this.recorder()
      .stop()
      .finally(() => this.release(capture));
    return {
      assetUrl: URL.createObjectURL(blob),
      blob,
      mimeType: 'video/webm',
      type: 'video',
      videoInfo: {
        codecs: /codecs ?= ?"?(.*)/i.exec(blob.type)?.[1] ?? 'unknown',
        sizeInBytes: blob.size,
      },
      thumbnailUrl: thumbnailInfo?.url,
    };
  }

  /** Abandons the recording at any stage, also while the user is still being asked. */
  stopRecordingTracks(): void {
    this.release(this.capture);
  }

  private release(capture: Capture | undefined): void {
    if (!capture || capture !== this.capture) return;
    this.capture = undefined;
    capture.recorder?.cancel();
    capture.devices.abort();
    stopTracks(capture.stream);
    this.nativeAudio?.cancel();
  }

  private async openPictures(constraints: MediaStreamConstraints | undefined, signal: AbortSignal) {
    if (this.recordingType === RecordingType.VIDEO) {
      return constraints && openDevices(constraints, signal);
    }
    // Firefox captures no canvas that has never had a context.
    this.recordingCanvas?.getContext('2d');
    return this.recordingCanvas?.captureStream();
  }

  private codec(): 'h264' | 'vp8' {
    const { platform, isMacDevice, isChrome, isEdge } = Environment;
    const version = Number.parseInt(Environment.getBrowserVersion() ?? '', 10);
    const isMacBrowser = platform === Environment.WEB && isMacDevice && (isChrome || isEdge);
    return this.useVp8Codec && isMacBrowser && version >= FIRST_VP8_VERSION ? 'vp8' : 'h264';
  }

  private hasLostDevice(): boolean {
    const tracks = this.capture?.stream.getTracks() ?? [];
    return tracks.some(({ readyState }) => readyState === 'ended');
  }

  private recorder(): WebmRecorder {
    if (!this.capture?.recorder) throw new Error('No recording has been prepared');
    return this.capture.recorder;
  }
}
