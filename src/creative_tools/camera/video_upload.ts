import { getFileFromBlob } from '../../basics/file_contents';
import { Alert } from '../../library/dialogs/alert';
import type { AssetFileData, CanvasUploadService } from '../assets/canvas_upload_service';
import type { RecordedVideo } from '../recording/recorded_video';

interface PendingUpload {
  /** Resolves also when the storage refused the file, which is then listed as failed. */
  proceed(): Promise<unknown>;
}

/** What the web app's camera needs of the upload service to send a video in two steps. */
export interface CameraUploadService extends CanvasUploadService {
  requestAssetUpload(fileData: AssetFileData): Promise<PendingUpload | undefined>;
  getFailedUploadArray(): readonly { fileData: AssetFileData }[];
  forgetUpload(address: string): void;
}

/** Uploads a video as often as the user asks for. Resolves false when they give up. */
export async function uploadVideo(
  service: CameraUploadService,
  { assetUrl, blob, mimeType }: Pick<RecordedVideo, 'assetUrl' | 'blob' | 'mimeType'>,
): Promise<boolean> {
  const fileName = assetUrl.slice(assetUrl.lastIndexOf('/') + 1);
  const fileData = { dataUrl: assetUrl, file: getFileFromBlob(blob ?? [], fileName), mimeType };
  // An address that was granted once is used again.
  let pending: PendingUpload | undefined;
  do {
    try {
      pending ??= await service.requestAssetUpload(fileData);
      await pending?.proceed();
      // A picture that failed earlier is sent again when the post is saved, and no Retry here helps it.
      const failed = service.getFailedUploadArray().map((upload) => upload.fileData.dataUrl);
      if (pending && !failed.includes(assetUrl)) return true;
    } catch (error) {
      console.error('The video could not be uploaded:', error);
    }
  } while (await confirmRetry());
  service.forgetUpload(assetUrl);
  return false;
}

const confirmRetry = () =>
  Alert.confirm(
    'Upload Failed',
    "It looks you're offline. Do you want to try to upload this post again?",
    { confirmLabel: 'Retry Upload', cancelLabel: 'Cancel Recording' },
  );
