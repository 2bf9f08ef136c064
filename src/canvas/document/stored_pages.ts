import type { FabricData } from '../engine/base/page_record';
import { isPlainObject } from '../engine/base/saved_values';
import { deepCopy } from './deep_copy';
import {
  type DrawingPage,
  EMPTY_CAPTION_DATA,
  EMPTY_FABRIC_DATA,
  generatePageId,
  isFabricData,
  isPageId,
  type PageData,
} from './drawing_page';

export interface ErrorLog {
  error(message: string, payload: unknown): void;
}

export interface StoredPages {
  /** In page order. */
  pagesData: Map<string, PageData>;
  startPageId: string | undefined;
}

/** Mends damaged pages one by one: none of them takes another page with it. */
export function readStoredPages(
  pages: readonly DrawingPage[],
  startPageId?: string | null,
  logging?: ErrorLog,
): StoredPages {
  const read: StoredPages = { pagesData: new Map(), startPageId: undefined };
  for (const stored of pages) {
    const page: Partial<DrawingPage> = stored ?? {};
    const storedId = isPageId(page.id) && !read.pagesData.has(page.id) ? page.id : undefined;
    if (page.id && !storedId) {
      logging?.error('DrawingState: Invalid page id; creating empty drawing state', pages);
    }
    const fabricData = isFabricData(page.fabricData) ? page.fabricData : undefined;
    if (!fabricData) {
      logging?.error('DrawingState: Invalid page fabric data; creating empty page', stored);
    }
    const id = storedId ?? generatePageId();
    if (page.id && page.id === startPageId) read.startPageId ??= id;
    read.pagesData.set(id, {
      fabricData: fabricData ? withoutBadObjects(fabricData, logging) : deepCopy(EMPTY_FABRIC_DATA),
      videoData: isPlainObject(page.videoData) ? page.videoData : null,
      captionData: isPlainObject(page.captionData) ? page.captionData : EMPTY_CAPTION_DATA,
      linkRefId: page.linkRefId,
      // A page under a new id is uploaded in full.
      overrideIsDirty: !storedId || Boolean(page.isDirty),
    });
  }
  return read;
}

/** An entry that is no record holds nothing to keep. A sound page stays the very same value. */
function withoutBadObjects(fabricData: FabricData, logging?: ErrorLog): FabricData {
  const bad = fabricData.objects.filter((object) => !isPlainObject(object));
  if (bad.length === 0) return fabricData;
  logging?.error('DrawingState: Invalid page objects; leaving them out', bad);
  return { ...fabricData, objects: fabricData.objects.filter(isPlainObject) };
}
