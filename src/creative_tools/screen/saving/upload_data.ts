/*
 * Turns the edited document into the record that the server stores. `getLocalAssets` lists the
 * files to upload first; the ids they get come back as the `FileUploadMap` of `buildUploadData`.
 * That function sends a changed or new page in full through `pageUpdate` and marks the others as
 * kept. On the way, ids are written into the live page records, and the result is copied only at
 * the end.
 */
import { sanitizeObjectForJSON } from '../../../basics/json_values';
import { textOf } from '../../../basics/outside_values';
import { Environment } from '../../../bridge/environment';
import type { DrawingState } from '../../../canvas/document/drawing_state';
import type { FabricData, ObjectRecord } from '../../../canvas/engine/base/page_record';
import { getOutstandingAssetUploads } from '../../../canvas/engine/records/outstanding_uploads';
import { Colors } from '../../../library/style/colors';
import type { WebviewLogger } from '../../../services/containers/webview_logger';
import { type CanvasItem, storedPageIds } from '../canvas_item';
import { generateCompositeImageMap } from './click_map';
import type { SerializedPage } from './serialized_page';
import type { FileUploadMap, PageUpdate, PageUploadData, UploadData } from './upload_records';

/** The work as it is to be uploaded. */
export interface FinishedWork {
  drawing: DrawingState;
  /**
   * Keyed by page id. A page without an entry is still uploaded, with no picture and a size of 0
   * by 0.
   */
  serializedPages: Record<string, SerializedPage>;
  /**
   * Absent for new work. Every page then counts as new, and none can be reported as deleted.
   */
  item?: CanvasItem;
  logging?: WebviewLogger;
}

/** The addresses of the files that are on this device only, in page order. */
export function getLocalAssets(drawing: DrawingState | undefined): string[] {
  return (drawing?.toPages() ?? []).flatMap(({ fabricData, captionData }) =>
    getOutstandingAssetUploads(fabricData, captionData),
  );
}

/** The pages that the server doesn't have as they are now. */
export function pagesToUpload(drawing: DrawingState, item: CanvasItem | undefined): string[] {
  const stored = storedPageIds(item);
  // A new page is sent even if nothing was drawn on it, since the server has no copy to keep.
  return drawing.pageIdList().filter((id) => !stored.includes(id) || drawing.isPageDirty(id));
}

/** The result is a deep copy. The storage ids are written into the document too, for later autosaves. */
export function buildUploadData(work: FinishedWork, fileUploadMap: FileUploadMap): UploadData {
  const { drawing, item, logging } = work;
  const sortedPageIds = [...drawing.pageIdList()];
  const changed = pagesToUpload(drawing, item);
  const pages = Object.fromEntries(
    sortedPageIds.map((pageId): [string, PageUploadData] => [
      pageId,
      changed.includes(pageId) ? pageUpdate(work, pageId, fileUploadMap) : { action: 'keep' },
    ]),
  );
  // A page that was added and removed again before it was ever stored appears nowhere in the
  // upload.
  const deletedPages = storedPageIds(item).filter((pageId) => !sortedPageIds.includes(pageId));
  logging?.info('Blank post debug', {
    num_blank_pages: changed.filter((id) => isBlankPage(drawing.currentFabricData(id))).length,
    num_deleted_pages: deletedPages.length,
    item_id: item?.item_id ?? null,
    promptId: item?.in_response_to_prompt_id ?? null,
    history_len: drawing.lengthOfHistoryStack(),
  });
  // Besides making the copy, this drops keys whose value is undefined, which is how
  // `is_transcoding` disappears from the uploaded objects.
  return sanitizeObjectForJSON({ sortedPageIds, pages, deletedPages });
}

/**
 * Ids must be written before the click map is made and the objects are copied, because both take
 * them from the records. In the other order, a video uploaded just now would lack its id in the
 * upload.
 */
function pageUpdate(work: FinishedWork, pageId: string, ids: FileUploadMap): PageUpdate {
  const { drawing, serializedPages, item, logging } = work;
  const {
    compositeImageDataUrl = null,
    width = 0,
    height = 0,
    scale,
  } = serializedPages[pageId] ?? {};
  const fabricData = drawing.currentFabricData(pageId);
  const videoData = drawing.currentVideoData(pageId);
  const captionData = drawing.currentCaptionData(pageId);

  const logMissingId = (type: string) =>
    logging?.error('Uploading Asset Missing S3 ID', {
      type,
      platform: Environment.platform,
      page_id: pageId,
      // Spelled as those who search the logs know it.
      page_state: storedPageIds(item).includes(pageId) ? 'exisiting_page' : 'new_page',
      item_id: item?.item_id ?? null,
    });
  // With an empty map nothing is looked up, so files that still lack an id are not logged either.
  if (Object.keys(ids).length > 0) {
    for (const object of fabricData.objects) writeStorageIds(object, ids, logMissingId);
  }

  // These two ids go into copies of the video and caption data, not into the document. If the map
  // has no id for the address, the data is sent as it stands, with any id it already holds, and
  // nothing is logged.
  const videoId = storageIdOf(videoData?.videoUrl, ids);
  const audioId = storageIdOf(captionData.audio?.audioUrl, ids);
  return {
    compositeImageDataUrl,
    linkRefId: drawing.currentLinkRefId(pageId),
    compositeImageMap: generateCompositeImageMap(fabricData, { width, height, scale }),
    fabricData: {
      ...fabricData,
      // It was true when the page was loaded. Once stored, it would be true for ever.
      objects: fabricData.objects.map((object) => ({ ...object, is_transcoding: undefined })),
    },
    videoData: videoData && videoId ? { ...videoData, videoId } : videoData,
    captionData: audioId ? { ...captionData, audioId } : captionData,
    width,
    height,
    action: 'update',
  };
}

/**
 * Changes the object in place. For a key such as `src` the id goes into `src_S3id`, next to the
 * address, which stays as it is.
 */
function writeStorageIds(
  object: ObjectRecord,
  ids: FileUploadMap,
  onMissing: (type: string) => void,
): void {
  const write = (key: string, type: string) => {
    const id = storageIdOf(object[key], ids);
    if (id) object[`${key}_S3id`] = id;
    else if (!object[`${key}_S3id`]) onMissing(type);
  };
  const { type } = object;
  if (type === 'image' || type === 'orvaneVideo') write('src', type);
  // Sound is optional on an object of any type, so its absence is no error. An image or a video
  // without an address, by contrast, is reported.
  if (object.audioSrc) write('audioSrc', 'audio');
  if (type === 'orvaneVideo') write('videoSrc', type);
}

/**
 * Only the map's own keys count, so an address like `constructor` finds nothing. An address that
 * is no string gives undefined too.
 */
function storageIdOf(address: unknown, ids: FileUploadMap): string | undefined {
  return typeof address === 'string' && Object.hasOwn(ids, address)
    ? textOf(ids[address])
    : undefined;
}

/**
 * A single object is allowed if it is marked `orvaneImplicitBounds`; a page with no objects passes
 * as well. `backgroundColor` decides only where `background` is null or undefined.
 */
export function isBlankPage({ background, backgroundColor, objects }: FabricData): boolean {
  return (
    (background ?? backgroundColor) === Colors.white &&
    objects.length <= 1 &&
    objects.every((object) => object.orvaneImplicitBounds)
  );
}
