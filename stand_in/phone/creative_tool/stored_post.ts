/** Plays the server's part in saving a post: it keeps the files, and gives their addresses for their ids. */
import { generateUuid } from '../../../src/basics/uuid';
import type { ObjectRecord } from '../../../src/canvas/engine/base/page_record';
import {
  type CanvasItem,
  type CanvasItemPage,
  pagesOf,
} from '../../../src/creative_tools/screen/canvas_item';
import type {
  FileUploadMap,
  PageUpdate,
  UploadData,
} from '../../../src/creative_tools/screen/saving/upload_records';
import type { FeedItemPageRecord } from '../../../src/one_up/page/feed_item_record';
import { getStored, putStored, updateStored } from '../device_storage';
import { SAMPLE_POST } from '../sample_post';

/** Addresses by storage id. */
type Files = Record<string, string | undefined>;

/**
 * Only the end of a key counts: "src_S3id" belongs to "src".
 */
const STORAGE_ID = /_S3id$/;

/** A sample page was never drawn in the tool: its picture is its only object. */
export function withPictureAsObject(page: FeedItemPageRecord): CanvasItemPage {
  const src = page.composite_image_url as string;
  // The picture is centred on the origin and takes the size of the page's image. Its id is the
  // path without the leading slash, so "/media/garden_2.jpg" gives "media/garden_2.jpg", and
  // withAddresses can turn it back.
  const picture: ObjectRecord = {
    type: 'image',
    originX: 'center',
    originY: 'center',
    left: 0,
    top: 0,
    ...page.composite_image_size,
    src,
    src_S3id: src.slice(1),
  };
  return { ...page, canvas_json: { background: '#ffffff', objects: [picture] } };
}

export const SAMPLE_ITEM: CanvasItem = {
  item_id: SAMPLE_POST.item_id,
  pages: { objects: (SAMPLE_POST.pages?.objects ?? []).slice(0, 3).map(withPictureAsObject) },
};

/** The post that was saved last. The tool and the viewer both read it. */
export const loadSavedPost = async () => (await getStored('post')) as CanvasItem | undefined;

/**
 * Storage gets addresses by id, for savePost to look up later, while the caller gets ids by
 * address. An address listed twice has two ids stored, and the last of them returned.
 */
export async function uploadFiles(addresses: string[]): Promise<FileUploadMap> {
  const uploads = addresses.map((address) => [address, `stored-asset-${generateUuid()}`] as const);
  const files = Object.fromEntries(uploads.map(([address, id]) => [id, address]));
  // Earlier entries are kept, because pages saved before may still refer to their ids.
  await updateStored('files', (known) => ({ ...(known as Files), ...files }));
  return Object.fromEntries(uploads);
}

/**
 * Builds the pages in the order of sortedPageIds. One marked 'update' is made from the upload; any
 * other is carried over from the edited post. The files must have been through uploadFiles before,
 * or their ids aren't found here.
 */
export async function savePost(
  upload: UploadData,
  edited?: CanvasItem | null,
): Promise<CanvasItem> {
  const files = ((await getStored('files')) ?? {}) as Files;
  const objects = upload.sortedPageIds.map((pageId) => {
    const page = upload.pages[pageId];
    const stored =
      page?.action === 'update'
        ? toStoredPage(pageId, page, files)
        : pagesOf(edited ?? undefined).find(({ item_page_id }) => item_page_id === pageId);
    // Nothing has been written at this point, so the post saved before stays as it was.
    if (!stored) throw new Error(`The server has no page ${pageId} to keep`);
    return stored;
  });
  // An edited post keeps its id, and a new one gets a fresh id. Either way it replaces the one
  // stored post.
  const post = { item_id: edited?.item_id ?? `item.${generateUuid()}`, pages: { objects } };
  await putStored('post', post);
  return post;
}

function toStoredPage(pageId: string, page: PageUpdate, files: Files): CanvasItemPage {
  const { fabricData, compositeImageMap, captionData, videoData, width, height } = page;
  return withAddresses(files, {
    item_page_id: pageId,
    link_ref_id: page.linkRefId,
    canvas_json: fabricData,
    composite_image_url: page.compositeImageDataUrl ?? undefined,
    composite_image_size: { width, height },
    composite_image_map: { compositeImageMap },
    caption: captionData.text,
    audio_caption_url: captionData.audio?.audioUrl,
    audio_caption_id: captionData.audioId,
    audio_caption_duration: captionData.audioCaptionDuration,
    video_url: videoData?.videoUrl,
    video_id: videoData?.videoId,
    video_duration: videoData?.videoDuration,
  });
}

/** Beside each "src_S3id" and its like comes the address of that file. The ids of samples are their paths. */
function withAddresses<Stored>(files: Files, record: Stored): Stored {
  // The round trip through JSON yields a copy without undefined fields, and its reviver reaches
  // objects at every depth, so ids nested in canvas_json are found too.
  return JSON.parse(JSON.stringify(record), (_key, value) => {
    // Primitives count as empty here. Arrays do get through, but their indexes don't match the
    // pattern.
    for (const [key, id] of Object.entries(Object(value) === value ? value : {})) {
      if (!STORAGE_ID.test(key) || typeof id !== 'string') continue;
      const addressKey = key.replace(STORAGE_ID, '');
      // A recorded upload wins, then an address already in the record, and last the id read as a
      // path: "media/garden_2.jpg" becomes "/media/garden_2.jpg".
      value[addressKey] = files[id] ?? value[addressKey] ?? `/${id}`;
    }
    return value;
  });
}
