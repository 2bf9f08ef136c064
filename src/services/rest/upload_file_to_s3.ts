import { type ApiError, type ApiResult, HttpError, ParseError } from './api_error';
import { post, send } from './rest_client';

/** An address of the file storage that holds its own permission to write. Keep it out of logs. */
export interface UploadRequest {
  url: string;
  method: string;
  headers?: Record<string, string>;
}

interface UploadPermission {
  upload_request: UploadRequest;
  retry_dict?: { upload_request?: UploadRequest };
  signed_asset_url: string;
  asset_s3_id: string;
}

export interface UploadResult {
  /** Where the file can be read. */
  signedUrl: string;
  s3Id: string;
}

/** Uploads one file, with a second try where the platform allows one. It never rejects. */
export async function uploadFileToS3(file: File): Promise<ApiResult<UploadResult>> {
  const { result: permission, error } = await post<UploadPermission | undefined>(
    '/api/item/request_asset_upload',
    { file_extension: file.name.slice(file.name.lastIndexOf('.') + 1) },
  );
  if (error) return { error };
  if (!permission?.upload_request) return { error: new ParseError('No upload request was given') };
  const retry = permission.retry_dict?.upload_request;
  try {
    await sendToStorage(file, permission.upload_request).catch((failure) => {
      if (!retry) throw failure;
      return sendToStorage(file, retry);
    });
    return { result: { signedUrl: permission.signed_asset_url, s3Id: permission.asset_s3_id } };
  } catch (failure) {
    return { error: failure as ApiError };
  }
}

/** Sends the bytes and nothing of who sends them: storage refuses other credentials. */
export async function sendToStorage(file: Blob, request: UploadRequest): Promise<void> {
  const headers = new Headers(request.headers);
  headers.set('Content-Type', file.type);
  const response = await send(request.url, { method: request.method, headers, body: file });
  if (!response.ok) throw new HttpError(response);
}
