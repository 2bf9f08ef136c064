import { openDevices } from '../recording/devices/media_devices';
import type { PictureSize } from './camera_props';

/** Which camera to open, and how large its picture should be. */
export interface CameraChoice {
  deviceId?: string;
  facingMode?: 'environment';
  size: PictureSize;
}

/**
 * Asks for this camera and no other. If it were only preferred, Chrome would open the one that it
 * likes best, and the switch button would do nothing.
 */
export const insistOn = (deviceId: string): MediaTrackConstraints => ({
  deviceId: { exact: deviceId },
});

export interface Photo {
  dataUrl: string;
  size: PictureSize;
}

/** How a camera screen reaches the camera: directly in the phone app, through a manager on the web. */
export interface CameraDevice {
  listCameras(): Promise<MediaDeviceInfo[]>;
  /** What to ask the browser for, in order: each is tried when the one before has failed. */
  constraintsFor(choice: CameraChoice): MediaStreamConstraints[];
  /** Resolves with the camera's id once the preview plays. */
  startStream(constraints: MediaStreamConstraints): Promise<string | undefined>;
  /** Also withdraws a start that is in progress. */
  stopStream(): void;
  takePhoto(isMirrored: boolean): Promise<Photo>;
}

/** The one camera stream of a preview: a new one replaces it, and none outlives `stop`. */
export class PreviewStream {
  private current?: AbortController;

  /** Resolves with the camera's id once the element plays. */
  async play(video: HTMLVideoElement, constraints: MediaStreamConstraints) {
    this.stop();
    const attempt = new AbortController();
    this.current = attempt;
    try {
      const stream = await openDevices(constraints, attempt.signal);
      // Browsers let only a silent video start by itself, and iPhones only an inline one stay in the page.
      Object.assign(video, { muted: true, playsInline: true, srcObject: stream });
      await video.play();
      return stream.getVideoTracks()[0]?.getSettings().deviceId;
    } catch (error) {
      attempt.abort();
      throw error;
    }
  }

  stop(): void {
    this.current?.abort();
  }
}
