/** One picture, video or voice on its way to the platform's storage. */
export interface AssetFileData {
  /** The asset's local address: its source in the page's record, and the key of its upload. */
  dataUrl: string;
  file: File;
  /** May be empty: then the file's own type counts, or else the one in the data URL. */
  mimeType: string;
  /** Of a recorded video. */
  videoInfo?: object;
}

/** Given by a host whose page does the uploading. The phone app uploads by itself and gives none. */
export interface CanvasUploadService {
  /** Settles when the upload has finished or failed. */
  requestAssetUploadAndProceed(fileData: AssetFileData): Promise<unknown>;
}

/** A voice that was recorded in the page is uploaded as an MP3. */
export interface TranscodingUploadService extends CanvasUploadService {
  /** Uploads what `transcode` makes of the file, under the same local address. */
  requestAssetUploadTranscodeAndProceed(
    fileData: AssetFileData,
    options: null,
    transcode: (file: File) => Promise<File>,
  ): Promise<unknown>;
}
