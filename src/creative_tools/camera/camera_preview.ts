import { Alert } from '../../library/dialogs/alert';
import type { WebviewLogger } from '../../services/containers/webview_logger';
import { NO_CAMERA_TITLE } from '../recording/devices/user_media_error_handling';
import { loggable, reportDeviceFailure } from '../recording/recording_alerts';
import type { CameraChoice, CameraDevice } from './camera_device';
import type { PictureSize } from './camera_props';

export interface PreviewState {
  videoStreamStarted: boolean;
  cameras?: MediaDeviceInfo[];
  currentCameraId?: string;
}

export interface CameraPreviewOptions {
  device: CameraDevice;
  size: PictureSize;
  showEnvironmentCamera: boolean;
  logging: WebviewLogger;
  onChange: (state: PreviewState) => void;
  /** There is no camera to show, and the user has been told why. */
  onFailure: () => void;
}

/** Chooses the camera and keeps its picture running. Of several starts the newest wins. */
export class CameraPreview {
  /** What the running preview was opened with: a recording asks for the same. */
  constraints?: MediaStreamConstraints;
  private state: PreviewState = { videoStreamStarted: false };
  /** Counts starts and removals, so that a step can tell that it was superseded while it waited. */
  private generation = 0;

  constructor(private readonly options: CameraPreviewOptions) {}

  /** Starts the preview, and again whenever the cameras are other ones than before. */
  async prepareStream(): Promise<void> {
    const { device, showEnvironmentCamera, onFailure } = this.options;
    const { generation } = this;
    const cameras = await device.listCameras();
    if (generation !== this.generation || areSameCameras(this.state.cameras, cameras)) return;
    this.setState({ cameras });
    if (showEnvironmentCamera) return this.startStream({ facingMode: 'environment' });
    if (cameras[0]) return this.startStream({ deviceId: cameras[0].deviceId });
    this.removeStream();
    await Alert.error(NO_CAMERA_TITLE, 'Please try to add a photo on a device with a camera.');
    onFailure();
  }

  switchCamera(): Promise<void> {
    const { cameras = [], currentCameraId } = this.state;
    const index = cameras.findIndex(({ deviceId }) => deviceId === currentCameraId);
    return this.startStream({ deviceId: cameras[(index + 1) % cameras.length]?.deviceId });
  }

  /** Brings back the camera that was removed. */
  restartStream(): Promise<void> {
    return this.startStream({ deviceId: this.state.currentCameraId });
  }

  removeStream(): void {
    this.generation += 1;
    this.options.device.stopStream();
    this.setState({ videoStreamStarted: false });
  }

  private async startStream(choice: Omit<CameraChoice, 'size'>): Promise<void> {
    const { device, size, logging, onFailure } = this.options;
    this.removeStream();
    const { generation } = this;
    const isCurrent = () => generation === this.generation;
    try {
      const cameraId = await this.tryInTurn(device.constraintsFor({ ...choice, size }), isCurrent);
      // Only now that the user has allowed the camera does the browser name all of them.
      const cameras = isCurrent() ? await device.listCameras() : [];
      if (!isCurrent()) return;
      if (choice.deviceId && cameraId !== choice.deviceId) {
        const details = { constraints: this.constraints, numCameras: cameras.length };
        logging.warn('GetUserMedia failed to get requested device', details);
      }
      this.setState({ videoStreamStarted: true, currentCameraId: cameraId, cameras });
    } catch (error) {
      if (!isCurrent()) return;
      const { constraints } = this;
      const failure = { screen: 'Camera Screen', devices: { video: true }, constraints };
      await reportDeviceFailure(logging, error, failure).finally(onFailure);
    }
  }

  private async tryInTurn(
    [constraints = { video: true }, ...others]: MediaStreamConstraints[],
    isCurrent: () => boolean,
  ): Promise<string | undefined> {
    this.constraints = constraints;
    try {
      return await this.options.device.startStream(constraints);
    } catch (error) {
      if (others.length === 0 || !isCurrent()) throw error;
      const details = { error: loggable(error), constraints };
      this.options.logging.error('GetUserMedia error: Failure to apply constraints', details);
      return this.tryInTurn(others, isCurrent);
    }
  }

  private setState(change: Partial<PreviewState>): void {
    this.state = { ...this.state, ...change };
    this.options.onChange(this.state);
  }
}

function areSameCameras(known: MediaDeviceInfo[] | undefined, found: MediaDeviceInfo[]): boolean {
  return (
    known?.length === found.length &&
    found.every(({ deviceId }) => known.some((camera) => camera.deviceId === deviceId))
  );
}
