/*
 * Turns the changed pages of a post into files in storage. A single call asks the server for as
 * many upload requests as there are pages, and each page takes the one at its own position. The
 * page's picture and canvas JSON then go out side by side, and their storage ids end up in the
 * description that the save request carries.
 */
import type { PageUpdate } from '../../../creative_tools/screen/saving/upload_records';
import { ClientRequestError, ParseError } from '../../../services/rest/api_error';
import { post } from '../../../services/rest/rest_client';
import { readFile, type UploadPermission, uploadToStorage } from './storage';

interface PageRequest {
  composite_image?: UploadPermission;
  canvas_json?: UploadPermission;
}

/** An uploaded page, as the request that saves the post names it. */
export interface PageDescription {
  page_type: 'canvas';
  composite_image_s3_id: string;
  composite_image_size: { width: number; height: number };
  canvas_json_s3_id?: string;
  video_s3_id?: string;
  text_caption?: string;
}

const unusableAnswer = (cause: string) => new ParseError(new Error(cause));

/** Sends the picture and the canvas of every page to storage, all at once. Returns them by page id. */
export async function uploadPages(
  pages: [pageId: string, page: PageUpdate][],
): Promise<Record<string, PageDescription> | undefined> {
  // Without pages nothing is requested, and `JSON.stringify` leaves the undefined result out of
  // the body of the save.
  if (pages.length === 0) return undefined;
  const { result, error } = await post<{ page_requests?: PageRequest[] } | null>(
    '/api/falvendo/post/request_page_upload',
    {
      num_pages: pages.length,
      page_type: 'canvas',
    },
  );
  if (error) throw error;
  const requests = result?.page_requests;
  // An answer without a list is refused here too, since undefined equals no length. Pages and
  // requests are paired by index alone, so the counts have to agree.
  if (requests?.length !== pages.length) {
    throw unusableAnswer('Server gave us fewer upload requests than we asked for');
  }
  const uploads = pages.map(
    async ([pageId, page], index) => [pageId, await uploadPage(page, requests[index])] as const,
  );
  return Object.fromEntries(await Promise.all(uploads));
}

async function uploadPage(page: PageUpdate, request?: PageRequest): Promise<PageDescription> {
  if (!request) throw new ClientRequestError(new Error('No upload page request found'));
  const { composite_image: picture, canvas_json: canvas } = request;
  const { compositeImageDataUrl, fabricData, width, height } = page;
  if (!picture?.asset_s3_id) {
    throw unusableAnswer("Server did not provide a request to upload a page's composite image");
  }
  if (!compositeImageDataUrl) {
    throw new ClientRequestError(new Error('Page is missing a composite image'));
  }
  // A page without a canvas can do without this request.
  if (fabricData && !canvas?.asset_s3_id) {
    throw unusableAnswer("Server did not provide a request to upload a page's fabric data");
  }
  const canvasFile = () => new Blob([JSON.stringify(fabricData)], { type: 'application/json' });
  // For a page without a canvas the second entry is no promise, and `Promise.all` takes it as
  // already done.
  await Promise.all([
    readFile(compositeImageDataUrl).then((file) => uploadToStorage(file, picture.upload_request)),
    fabricData && canvas && uploadToStorage(canvasFile(), canvas.upload_request),
  ]);
  // A null id or caption becomes undefined, so that JSON omits the field.
  return {
    page_type: 'canvas',
    composite_image_s3_id: picture.asset_s3_id,
    composite_image_size: { width, height },
    canvas_json_s3_id: canvas?.asset_s3_id,
    video_s3_id: page.videoData?.videoId ?? undefined,
    text_caption: page.captionData?.text ?? undefined,
  };
}
