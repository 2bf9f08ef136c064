import { IMAGE_MIME_TYPES, VIDEO_MIME_TYPES } from '../../../basics/file_types';
import type {
  AssetFileData,
  TranscodingUploadService,
} from '../../../creative_tools/assets/canvas_upload_service';
import { captureException } from '../../session/errors/error_reporting';
import { classIdOf, type PostDestination } from './post_destination';
import { readFile, requestPermission, type UploadPermission, uploadToStorage } from './storage';

export interface InfoMessage {
  kind: string;
  fileType?: string;
}

export interface AssetUploadConfig {
  destination: PostDestination;
  presentInfoMessageFunction?(message: InfoMessage): void;
}

/** The type of a converted recording whose file doesn't name one. */
const MP3 = 'audio/mpeg';

type Transcode = (file: File) => Promise<File>;

interface Upload {
  s3id: string | null;
  /** The transfer to storage, once it has started. It never rejects. */
  promise: Promise<void> | null;
  signedS3URL?: string;
  isUploaded?: boolean;
}

export interface FailedUpload extends Upload {
  fileData: AssetFileData;
  permissionResponse?: UploadPermission;
  /** What still has to be done to the file before it is sent. */
  transcode?: Transcode;
}

export interface PendingUpload {
  s3id: string | null;
  deferred: boolean;
  fileData: null;
  /** Sends the file, again if it is called again. A failure is listed, and not thrown. */
  proceed(): Promise<void>;
}

/**
 * Sends the pictures, videos and voices of a post to storage while it is being made. Everything is
 * kept by the asset's local address, and a file that failed is kept until it has been sent.
 */
export class AssetUploadController implements TranscodingUploadService {
  readonly IMAGE_MIME_TYPES = IMAGE_MIME_TYPES;
  readonly VIDEO_MIME_TYPES = VIDEO_MIME_TYPES;
  readonly SUPPORTED_MIME_TYPES = [...IMAGE_MIME_TYPES, ...VIDEO_MIME_TYPES];
  config: AssetUploadConfig;
  deferAssetUploads = false;

  readonly #uploads = new Map<string, Upload>();
  readonly #failed = new Map<string, FailedUpload>();
  readonly #deferred = new Map<string, Partial<Upload> & { fileData: AssetFileData }>();
  /** Every transcoding, permission request and transfer that has not ended. */
  readonly #inFlight = new Set<Promise<unknown>>();

  constructor(config: AssetUploadConfig) {
    this.config = config;
  }

  /** Asks for the permission. Rejects when it is not given. */
  async requestAssetUpload(
    fileData: AssetFileData,
    defer?: boolean | null,
  ): Promise<PendingUpload> {
    const address = fileData.dataUrl;
    if (defer ?? this.deferAssetUploads) {
      this.#deferred.set(address, { ...this.#uploads.get(address), fileData });
      return { s3id: null, deferred: true, fileData: null, proceed: async () => {} };
    }
    const upload: Upload = { s3id: null, promise: null };
    this.#uploads.set(address, upload);
    let permission: UploadPermission;
    try {
      permission = await this.#track(
        requestPermission(fileData, classIdOf(this.config.destination)),
      );
    } catch (error) {
      this.#giveUp(fileData);
      throw error;
    }
    upload.s3id = permission.asset_s3_id;
    this.#deferred.delete(address);
    const proceed = async () => {
      try {
        await this.uploadPostToS3(fileData, permission);
      } catch (error) {
        this.#giveUp(fileData, permission);
        throw error;
      }
    };
    return { s3id: upload.s3id, deferred: false, fileData: null, proceed };
  }

  requestAssetUploadAndProceed(fileData: AssetFileData, defer?: boolean | null): Promise<void> {
    const alreadyListed = () => {};
    return this.#track(
      this.requestAssetUpload(fileData, defer).then(({ proceed }) => proceed(), alreadyListed),
    );
  }

  /** The converted file is stored under the address of the recording. */
  requestAssetUploadTranscodeAndProceed(
    fileData: AssetFileData,
    defer: boolean | null | undefined,
    transcode: Transcode,
  ): Promise<void> {
    const send = (file: File) =>
      this.requestAssetUploadAndProceed({ ...fileData, file, mimeType: file.type || MP3 }, defer);
    const list = (error: unknown) => {
      console.error('A recording could not be converted:', error);
      this.#recordFailure(fileData, { transcode });
    };
    return this.#track(transcode(fileData.file).then(send, list));
  }

  /** Throws only when the transfer cannot even start. */
  uploadPostToS3(fileData: AssetFileData, permission: UploadPermission): Promise<void> {
    const { dataUrl: address, file } = fileData;
    const { asset_s3_id: s3id, signed_asset_url: signedS3URL, upload_request } = permission;
    if (!file || !upload_request) throw new Error('An upload needs a file and an upload request');
    const promise = uploadToStorage(file, upload_request).then(
      () => {
        upload.isUploaded = true;
        this.#failed.delete(address);
      },
      () => this.#recordFailure(fileData, { s3id, permissionResponse: permission }),
    );
    const upload: Upload = { s3id, signedS3URL, isUploaded: false, promise };
    this.#uploads.set(address, upload);
    return this.#track(promise);
  }

  /** Also waits for what starts meanwhile. */
  async whenSettled(): Promise<void> {
    while (this.#inFlight.size > 0) await Promise.allSettled(this.#inFlight);
  }

  hasFailed(address: string): boolean {
    return this.#failed.has(address);
  }

  /**
   * Uploads an asset that is not in storage, with a new permission. One that this service never saw,
   * or was told to forget, is read from its address.
   */
  async sendAgain(address: string): Promise<void> {
    const failed = this.#failed.get(address);
    const fileData = failed?.fileData ?? (await readAsset(address));
    const transcode = failed?.transcode;
    if (!transcode) return this.requestAssetUploadAndProceed(fileData, false);
    // Failing twice, the recording is stored as it is: a larger file is better than none.
    return this.requestAssetUploadTranscodeAndProceed(fileData, false, (file) =>
      transcode(file).catch(() => asType(file, fileData.mimeType)),
    );
  }

  /** An id is known from the permission on: it doesn't say that the file has arrived. */
  getUploadResults(): Record<string, string | null> {
    return this.getUploadResultsTruncateDataUrl(Number.POSITIVE_INFINITY);
  }

  getUploadResultsTruncateDataUrl(length = 100): Record<string, string | null> {
    return Object.fromEntries(
      [...this.#uploads].map(([address, { s3id }]) => [address.slice(0, length), s3id]),
    );
  }

  /** Of the assets that are in storage. */
  getUploadResultSignedURLs(): Record<string, { s3id: string; signedS3URL?: string }> {
    return Object.fromEntries(
      [...this.#uploads].flatMap(([address, { isUploaded, s3id, signedS3URL }]) =>
        isUploaded && s3id ? [[address, { s3id, signedS3URL }]] : [],
      ),
    );
  }

  getUploadPromiseArray(): Promise<void>[] {
    return [...this.#uploads.values()].flatMap(({ promise }) => promise ?? []);
  }

  getFailedUploadArray(): FailedUpload[] {
    return [...this.#failed.values()];
  }

  getDeferredUploadArray() {
    return [...this.#deferred.values()];
  }

  clearDeferredUploads(): void {
    this.#deferred.clear();
  }

  forgetUpload(address: string): void {
    for (const known of [this.#uploads, this.#failed, this.#deferred]) known.delete(address);
  }

  clearFileUploadMap(): void {
    this.#uploads.clear();
    this.#failed.clear();
    this.#deferred.clear();
  }

  alertUnsupportedFile(): void {
    this.config.presentInfoMessageFunction?.({ kind: 'unsupportedFileType' });
  }

  refresh(): void {
    this.deferAssetUploads = false;
    this.clearDeferredUploads();
  }

  #track<Result>(work: Promise<Result>): Promise<Result> {
    this.#inFlight.add(work);
    return work.finally(() => this.#inFlight.delete(work));
  }

  #giveUp(fileData: AssetFileData, permission?: UploadPermission): void {
    const s3id = permission?.asset_s3_id ?? null;
    this.#recordFailure(fileData, { s3id, permissionResponse: permission });
    this.#uploads.delete(fileData.dataUrl);
  }

  #recordFailure(fileData: AssetFileData, details: Partial<FailedUpload>): void {
    const { dataUrl: address, file, mimeType } = fileData;
    const failed = {
      ...this.#uploads.get(address),
      s3id: null,
      promise: null,
      fileData,
      ...details,
    };
    this.#failed.set(address, failed);
    const isFile = file instanceof File;
    captureException('Asset upload failed', {
      uploadInfo: {
        asset_s3_id: failed.s3id,
        file_name: isFile ? file.name : null,
        file_size: isFile ? file.size : null,
        file_type: mimeType,
      },
    });
  }
}

const asType = (content: Blob, type: string) => new File([content], 'asset', { type });

async function readAsset(address: string): Promise<AssetFileData> {
  const content = await readFile(address);
  return { dataUrl: address, file: asType(content, content.type), mimeType: content.type };
}
