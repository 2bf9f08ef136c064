import { getTypeFromDataURL } from '../../../basics/data_urls';
import { fetchBlob } from '../../../basics/file_contents';
import { getFileExtensionFromMimeType } from '../../../basics/file_types';
import type { AssetFileData } from '../../../creative_tools/assets/canvas_upload_service';
import { ClientRequestError, ParseError } from '../../../services/rest/api_error';
import { withDeadline } from '../../../services/rest/deadline';
import { post } from '../../../services/rest/rest_client';
import { sendToStorage, type UploadRequest } from '../../../services/rest/upload_file_to_s3';

/** Leave to store one file, and the id that it will have. */
export interface UploadPermission {
  asset_s3_id: string;
  upload_request: UploadRequest;
  /** Where the stored file can be read. */
  signed_asset_url?: string;
}

/** The videos that the server converts for every player. */
const TRANSCODED_EXTENSIONS = ['webm', 'mp4', 'mov', 'ogv'];

/** Rejects with an `ApiError`. */
export async function requestPermission(
  fileData: AssetFileData,
  classId: string | undefined,
): Promise<UploadPermission> {
  const extension = extensionOf(fileData);
  const { result, error } = await post<UploadPermission | null>('/api/item/request_asset_upload', {
    // Outside a class the server expects the text "null".
    class_id: classId ?? null,
    file_extension: extension,
    do_transcode: TRANSCODED_EXTENSIONS.includes(extension) || undefined,
  });
  if (error) throw error;
  if (!result) throw new ParseError(new Error('No upload permission was given'));
  return result;
}

function extensionOf({ mimeType, file, dataUrl }: AssetFileData): string {
  const [type = ''] = (mimeType || file?.type || getTypeFromDataURL(dataUrl) || '').split(';');
  const extension = getFileExtensionFromMimeType(type) ?? type.split('/')[1];
  if (!extension) {
    const cause = `Unable to determine extension for file data ${file?.name}`;
    throw new ClientRequestError(new Error(cause));
  }
  return extension === 'jpeg' ? 'jpg' : extension;
}

/** Rejects with an `ApiError`. The query and the headers hold the permission, so no log gets them. */
export async function uploadToStorage(file: Blob, request: UploadRequest): Promise<void> {
  const [address] = request.url.split('?');
  console.log(`Started file upload to URL: ${address}`);
  try {
    await withDeadline(sendToStorage(file, request), file.size);
  } catch (error) {
    console.error(`File upload failed with error: ${error}. Info: ${request.method} ${address}`);
    throw error;
  }
  console.log(`Finished file upload: ${address}`);
}

/** What a data URL, a blob URL or a web address holds. */
export async function readFile(address: string): Promise<Blob> {
  try {
    return await fetchBlob(address);
  } catch (failure) {
    throw new ClientRequestError(failure);
  }
}
