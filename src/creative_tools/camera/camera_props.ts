import type { Ref } from 'react';
import type { PressEvent } from '../../library/primitives/press_tracker';
import type { CanvasUploadService } from '../assets/canvas_upload_service';
import type { RecordedVideo } from '../recording/recorded_video';

export interface CameraScreenProps {
  ref?: Ref<CameraScreenHandle>;
  /** "video_camera" makes a video camera, anything else a photo camera. */
  cameraType: string;
  videoResolution?: 'hd' | 'sd';
  /** Starts with the camera that faces away from the user, not with the first one. */
  showEnvironmentCamera?: boolean;
  /** With it, the bar shows the button for its instructions in place of the title. */
  prompt?: object | null;
  /** With it, a photo is also resized and uploaded. */
  uploadService?: CanvasUploadService;
  /** Without an event after a failure that ends the camera. */
  onExit: (event: PressEvent | undefined, shouldSkipGoBackAlert: boolean) => void;
  onViewPromptInstructions: (event: PressEvent) => void;
  /** If either of these two rejects, the camera stays open. */
  onPictureTaken: (dataUrl: string, uploadPromise?: Promise<unknown>) => unknown;
  onVideoTaken: (video: RecordedVideo) => unknown;
}

export interface PictureSize {
  width: number;
  height: number;
}

export interface CameraUploadData {
  /** The storage id. */
  key: string | undefined;
  type: string;
  blob: Blob | null;
  /** In seconds. */
  duration: number;
  thumbnail: string | undefined;
  size: PictureSize;
}

export interface CameraScreenHandle {
  /** The back key: leaves the camera, but asks before it drops a recording. */
  goBack(): Promise<void>;
  /** Also while the recording is paused or being stopped. */
  isRecording(): boolean;
  /** A photo or a video is on its way to the host. */
  isHandingOver(): boolean;
  /** Takes the storage ids by local address. Nothing while no video has been taken. */
  getUploadData(fileUploadMap: Record<string, string | undefined>): CameraUploadData | undefined;
}
