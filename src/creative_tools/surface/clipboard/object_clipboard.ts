import { Textbox } from 'fabric';
import { fetchBlob } from '../../../basics/file_contents';
import { IMAGE_MIME_TYPES } from '../../../basics/file_types';
import { isBlobURL } from '../../../basics/local_address';
import type { ObjectRecord } from '../../../canvas/engine/base/page_record';
import { LOCK_STATUS, PICTURE_TYPES } from '../../../canvas/engine/base/saved_keys';
import { LockUtils } from '../../../canvas/engine/locking/lock_utils';
import { exportPrecisely } from '../../../canvas/engine/records/precise_export';
import { loadAndUploadFiles } from '../importing/import_files';
import { pngFileOf } from '../importing/links';
import { whilePlacing } from '../importing/place_asset';
import { admitCopyOf } from '../page_limits';
import type { Surface } from '../surface';
import { addLabel } from '../tools/add_objects';
import { selectHand } from '../tools/pens';
import {
  CLIPBOARD_FORMAT,
  type ClipboardFabricObject,
  parseClipboardObject,
} from './clipboard_formats';

export const CANNOT_PASTE_MESSAGE = "This can't be pasted here";

/**
 * Text fields and a label in editing keep the clipboard for their text, and a cut or paste would close the voice
 * editor. On a page that is a video nobody would see what is pasted.
 */
function isNotForObjects({ view, props }: Surface, { target }: ClipboardEvent): boolean {
  const isTextField = target instanceof HTMLInputElement || target instanceof HTMLTextAreaElement;
  const isVoiceEditorOpen = view.interaction.state.objectContextMenuMode === 'audio_open';
  const isCanvasHidden = Boolean(props.currentScreenRecording?.videoUrl);
  return isTextField || view.activeLabelIsEditing() || isVoiceEditorOpen || isCanvasHidden;
}

/** Returns whether the selected object is on the clipboard now. Its copies arrive unlocked. */
export function copy(surface: Surface, event: ClipboardEvent): boolean {
  const { view, props } = surface;
  const { clipboardData: clipboard } = event;
  const object = view.getActiveObject();
  if (!object || !clipboard || isNotForObjects(surface, event)) return false;

  if (object instanceof Textbox) clipboard.setData(CLIPBOARD_FORMAT.TEXT, object.text);
  if (object.type === 'image') clipboard.setData(CLIPBOARD_FORMAT.IMAGE, object.toDataURL());
  const fabricObject = { ...exportPrecisely(object) };
  if (!LockUtils.objectIsActionable(fabricObject)) {
    LockUtils.setLockStatusForObject(fabricObject, LOCK_STATUS.UNLOCKED);
  }
  const copied: ClipboardFabricObject = {
    type: object.type,
    fabricObject,
    clipboardId: props.clipboardId,
    loadedAt: performance.timeOrigin,
    zoom: view._canvasViewportManager.zoomPercentage,
  };
  clipboard.setData(CLIPBOARD_FORMAT.OBJECT, JSON.stringify(copied));
  event.preventDefault();
  return true;
}

/** A locked object is copied and stays. */
export function cut(surface: Surface, event: ClipboardEvent): void {
  if (copy(surface, event)) surface.view.deleteActiveObject();
}

/** Takes the richest form that can be used here. The clipboard can be read only during the event. */
export async function paste(surface: Surface, event: ClipboardEvent): Promise<void> {
  const { clipboardData: clipboard } = event;
  if (!clipboard || isNotForObjects(surface, event)) return;

  if (clipboard.types.includes(CLIPBOARD_FORMAT.OBJECT)) {
    const copied = parseClipboardObject(clipboard.getData(CLIPBOARD_FORMAT.OBJECT));
    if (!copied) return refuse(surface);
    // The files of pictures and videos belong to one item.
    const isOwnItem = copied.clipboardId === surface.props.clipboardId;
    if (isOwnItem || !PICTURE_TYPES.includes(copied.type)) return pasteObject(surface, copied);
  }

  let pictures: File[];
  try {
    pictures = picturesOn(clipboard);
  } catch {
    return refuse(surface);
  }
  if (pictures.length > 0) return loadAndUploadFiles(surface, pictures, { avoidOverlap: true });

  const text = clipboard.getData(CLIPBOARD_FORMAT.TEXT);
  // A label that is in editing before this event ends gets the text from the browser's own paste.
  if (text) return addLabel(surface, surface.view.pages.isShown ? undefined : text);
}

async function pasteObject(surface: Surface, copied: ClipboardFabricObject) {
  if (!admitCopyOf(surface, copied.fabricObject)) return;
  const object = await whilePlacing(surface, async () => {
    const record = await withOwnVoice(copied).catch(() => undefined);
    return record && surface.view.addObjectFromClipboard(record, copied.zoom);
  });
  if (object) selectHand(surface);
  else refuse(surface);
}

/** A voice that was recorded in the web page can be read only while that stays loaded, here or in another tab. */
async function withOwnVoice({
  fabricObject,
  loadedAt,
}: ClipboardFabricObject): Promise<ObjectRecord> {
  const audioSrc = String(fabricObject.audioSrc);
  if (loadedAt === performance.timeOrigin || !isBlobURL(audioSrc)) return fabricObject;
  return { ...fabricObject, audioSrc: URL.createObjectURL(await fetchBlob(audioSrc)) };
}

function picturesOn(clipboard: DataTransfer): File[] {
  const files = [...clipboard.files].filter(({ type }) => IMAGE_MIME_TYPES.includes(type));
  const rendering = clipboard.getData(CLIPBOARD_FORMAT.IMAGE);
  return rendering ? [...files, pngFileOf(rendering)] : files;
}

function refuse(surface: Surface): void {
  surface.setState({ errorPill: CANNOT_PASTE_MESSAGE });
}
