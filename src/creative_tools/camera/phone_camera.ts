/*
 * Drives a camera through the browser's own media devices. A choice of camera becomes a list of
 * constraints, one of them starts the stream in `video`, and a photo is a frame read from that
 * same element. Nothing here sets `video`, so the owner must do so before a stream or a photo is
 * asked for; otherwise both calls reject.
 */
import { extract_video_frame } from '../assets/extract_video_frame';
import { listDevices } from '../recording/devices/media_devices';
import {
  type CameraChoice,
  type CameraDevice,
  insistOn,
  type Photo,
  PreviewStream,
} from './camera_device';

/** The web view's camera, shown in a video element of the screen. */
export class PhoneCamera implements CameraDevice {
  video: HTMLVideoElement | null = null;
  private readonly stream = new PreviewStream();

  listCameras(): Promise<MediaDeviceInfo[]> {
    return listDevices('videoinput');
  }

  /** A camera that can't give the size is asked again without one. */
  constraintsFor({ deviceId, facingMode, size }: CameraChoice): MediaStreamConstraints[] {
    const supported = navigator.mediaDevices?.getSupportedConstraints() ?? {};
    let camera: MediaTrackConstraints | undefined;
    // A device id wins over a facing mode. With neither, or without the browser's support for the
    // constraint, `camera` stays undefined.
    if (deviceId && supported.deviceId) camera = insistOn(deviceId);
    else if (facingMode && supported.facingMode) camera = { facingMode };
    // For 'user' at 640 by 480 the first entry holds the facing mode and the size, the second the
    // facing mode alone.
    return [{ video: { ...camera, ...size } }, { video: camera ?? true }];
  }

  async startStream(constraints: MediaStreamConstraints): Promise<string | undefined> {
    return this.stream.play(this.requireVideo(), constraints);
  }

  stopStream(): void {
    this.stream.stop();
  }

  async takePhoto(isMirrored: boolean): Promise<Photo> {
    const { dataUrl, ...size } = await extract_video_frame(this.requireVideo(), isMirrored);
    return { dataUrl, size };
  }

  private requireVideo(): HTMLVideoElement {
    if (!this.video) throw new Error('Could not get video element');
    return this.video;
  }
}
