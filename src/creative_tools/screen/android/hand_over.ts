import { DrawingCanvasBridge } from '../../../bridge/drawing_canvas_bridge';
import type { DrawingToolScreenHandle } from '../drawing_tool_screen_props';
import type { FileUploadMap, UploadData } from '../saving/upload_records';

const { send } = DrawingCanvasBridge.helpers;

let latestPress: symbol | undefined;

/**
 * Done and Save as Draft: the host uploads the local files, and then gets the pages with their storage
 * ids. If it fails, the tool stays open with the work as it was.
 */
export async function handOverWork(tool: DrawingToolScreenHandle, isDraft: boolean): Promise<void> {
  const press = Symbol();
  latestPress = press;
  tool._didPressDoneOnMobile(true);
  try {
    const action = isDraft ? 'onSaveDraft' : 'onDoneButtonPressed';
    const outstandingAssets = tool.getAssetsAttachedToCanvas();
    const fileUploadMap = await send<FileUploadMap>(null, action, { outstandingAssets });
    const uploadData = await tool.getUploadData(fileUploadMap);
    dropStoredAddresses(uploadData);
    await send(null, 'finishDraftingDrawingItem', { uploadData: { ...uploadData, isDraft } });
  } finally {
    // The lock has a time limit, so a later press may hold it by now.
    if (latestPress === press) tool._didPressDoneOnMobile(false);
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
