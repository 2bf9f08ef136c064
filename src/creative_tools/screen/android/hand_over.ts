import { fieldsOf } from '../../../basics/outside_values';
import { DrawingCanvasBridge } from '../../../bridge/drawing_canvas_bridge';
import type { DrawingToolScreenHandle } from '../drawing_tool_screen_props';
import type { FileUploadMap, UploadData } from '../saving/upload_records';

const { send } = DrawingCanvasBridge.helpers;

/** The host may never answer. After this long the same work can be handed over again. */
const MAX_SAVE_MS = 60_000;

let latestPress = { isDraft: false };
let latestHandOver: Promise<unknown> | undefined;
let workBeingSaved: { pages: string; isDraft?: boolean; since: number } | undefined;

/**
 * Done and Save as Draft: the host uploads the local files, and then gets the pages with their storage
 * ids. If it fails, the tool stays open with the work as it was.
 */
export async function handOverWork(tool: DrawingToolScreenHandle, isDraft: boolean): Promise<void> {
  const press = { isDraft };
  latestPress = press;
  const handOverBefore = latestHandOver;
  tool._didPressDoneOnMobile(true);
  try {
    // Done can be pressed again while a slow host saves, and must not make a second post.
    if (!isBeingSaved(tool, isDraft)) {
      const uploadData = await uploadAssets(tool, isDraft ? 'onSaveDraft' : 'onDoneButtonPressed');
      dropStoredAddresses(uploadData);
      // Nor must two presses that both waited for a slow upload. The last one decides.
      if (latestHandOver === handOverBefore) {
        latestHandOver = save(tool, { ...uploadData, isDraft: latestPress.isDraft });
      }
    }
    await latestHandOver;
  } finally {
    // The lock has a time limit, so a later press may hold it by now.
    if (latestPress === press) tool._didPressDoneOnMobile(false);
  }
}

async function save(tool: DrawingToolScreenHandle, uploadData: UploadData): Promise<void> {
  const work = { pages: pagesTextOf(tool), isDraft: uploadData.isDraft, since: Date.now() };
  workBeingSaved = work;
  try {
    await send(null, 'finishDraftingDrawingItem', { uploadData });
  } finally {
    if (workBeingSaved === work) workBeingSaved = undefined;
  }
}

/** Work that is being saved as a draft can still be handed in. */
const isBeingSaved = (tool: DrawingToolScreenHandle, isDraft: boolean): boolean =>
  workBeingSaved !== undefined &&
  Date.now() - workBeingSaved.since < MAX_SAVE_MS &&
  (isDraft || !workBeingSaved.isDraft) &&
  workBeingSaved.pages === pagesTextOf(tool);

/** As a text, since a page turn makes another document of the same pages. */
const pagesTextOf = (tool: DrawingToolScreenHandle): string =>
  JSON.stringify(tool.getDrawingState()?.toPages());

/** The user can go on working while the host uploads, so it is asked again for what was added meanwhile. */
async function uploadAssets(
  tool: DrawingToolScreenHandle,
  action: 'onSaveDraft' | 'onDoneButtonPressed',
): Promise<UploadData> {
  const asked: string[] = [];
  const fileUploadMap: FileUploadMap = {};
  let outstandingAssets = tool.getAssetsAttachedToCanvas();
  for (;;) {
    asked.push(...outstandingAssets);
    Object.assign(fileUploadMap, fieldsOf(await send(null, action, { outstandingAssets })));
    const uploadData = await tool.getUploadData(fileUploadMap);
    outstandingAssets = tool.getAssetsAttachedToCanvas().filter((url) => !asked.includes(url));
    if (outstandingAssets.length === 0) return uploadData;
  }
}

/** The server finds a file by its storage id. Without one, the address is all that is known of it. */
function dropStoredAddresses({ pages }: UploadData): void {
  const objects = Object.values(pages).flatMap((page) =>
    page.action === 'keep' ? [] : page.fabricData.objects,
  );
  for (const object of objects) {
    if (object.audioSrc_S3id) object.audioSrc = null;
    if (object.type === 'image' && object.src_S3id) object.src = null;
  }
}
