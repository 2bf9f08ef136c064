/** An object travels in up to three forms at once: as itself, as a picture and as plain text. */

import type { ObjectRecord } from '../../../canvas/engine/base/page_record';
import { isPlainObject } from '../../../canvas/engine/base/saved_values';

export const CLIPBOARD_FORMAT = {
  TEXT: 'text/plain',
  /** A PNG data URL, for items that can't use the picture's own file. */
  IMAGE: 'application/x.orvane.image-blob',
  /** A `ClipboardFabricObject` as JSON. */
  OBJECT: 'application/x.orvane.fabric-object',
} as const;

export interface ClipboardFabricObject {
  type: string;
  fabricObject: ObjectRecord;
  /** Names the item that it was copied in. */
  clipboardId: unknown;
  /** When the web page was loaded in which it was copied: that names the load. */
  loadedAt: unknown;
  /** The zoom level at the time: 1 in the full view. */
  zoom?: number;
}

/** Any page of the web can write to the clipboard: nothing comes of text that is not such a record. */
export function parseClipboardObject(text: string): ClipboardFabricObject | undefined {
  let parsed: unknown;
  try {
    parsed = JSON.parse(text);
  } catch {
    return undefined;
  }
  if (!isPlainObject(parsed)) return undefined;
  const { fabricObject, clipboardId, loadedAt, zoom } = parsed;
  if (!isPlainObject(fabricObject) || typeof fabricObject.type !== 'string') return undefined;
  return {
    type: fabricObject.type,
    fabricObject: fabricObject as ObjectRecord,
    clipboardId,
    loadedAt,
    zoom: typeof zoom === 'number' && zoom > 0 ? zoom : undefined,
  };
}
