import type { CSSProperties, ReactElement } from 'react';
import { ConfigurableVideo } from '../../media/players/configurable_video';
import type { LibraryPlayer } from '../../media/players/video_js_player';
import { extract_video_frame } from '../assets/extract_video_frame';
import { listDevices, watchDevices } from '../recording/devices/media_devices';
import { type Photo, PreviewStream } from './camera_device';
import type { PictureSize } from './camera_props';

const PLAYER_OPTIONS = { controls: false, autoplay: true };

/** The camera screen on display. */
export interface CameraDelegate {
  /** The preview can take a stream. */
  handleStreamReady(): void;
  /** The preview is gone. */
  handleStreamStopped(): void;
  handleCamerasChanged(): void;
}

/** The web app's one way to the camera, shared by its camera screens. It shows no alerts. */
export class CameraManager {
  delegate?: CameraDelegate;
  private preview?: ReactElement;
  private player?: LibraryPlayer;
  private readonly stream = new PreviewStream();
  private stopWatchingDevices?: () => void;

  getCameras(): Promise<MediaDeviceInfo[]> {
    return listDevices('videoinput');
  }

  /** The preview is made once, with the first style. */
  getVideoElement(delegate: CameraDelegate | undefined, style?: CSSProperties): ReactElement {
    if (!delegate) throw new Error('Must pass delegate to get video element');
    this.delegate = delegate;
    this.preview ??= (
      <ConfigurableVideo
        playerOptions={PLAYER_OPTIONS}
        style={style}
        onReady={(player) => {
          this.player = player;
          this.delegate?.handleStreamReady();
        }}
        onUnmount={() => {
          this.player = undefined;
          this.delegate?.handleStreamStopped();
        }}
      />
    );
    return this.preview;
  }

  async prepare(): Promise<void> {
    this.stopWatchingDevices?.();
    this.stopWatchingDevices = watchDevices(() => this.delegate?.handleCamerasChanged());
  }

  /** Resolves once the preview plays. */
  async startStream(
    constraints: MediaStreamConstraints,
  ): Promise<{ cameraId: string | undefined; videoSize: PictureSize }> {
    const video = this.requireVideo();
    const cameraId = await this.stream.play(video, constraints);
    return { cameraId, videoSize: { width: video.videoWidth, height: video.videoHeight } };
  }

  /** A PNG, never mirrored. */
  async takePhoto(): Promise<Photo> {
    const { dataUrl, ...size } = await extract_video_frame(this.requireVideo(), false, 'image/png');
    return { dataUrl, size };
  }

  /** Releases the camera. The preview stays, for the next stream. */
  async cleanup(): Promise<void> {
    this.stopWatchingDevices?.();
    this.stream.stop();
  }

  private requireVideo(): HTMLVideoElement {
    if (!this.player) throw new Error('No player');
    const video = this.player.el()?.querySelector('video');
    if (!video) throw new Error('Could not get video element');
    return video;
  }
}
