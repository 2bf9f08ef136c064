/*
 * Turns stored pages into the map of pages from which a drawing state begins. Each entry gets a
 * usable id, and its parts are then checked separately, with a default for what can't be kept.
 * Problems go to the optional log and reading goes on, so the result has as many pages as the
 * input.
 */
import { textOf } from '../../basics/outside_values';
import type { FabricData } from '../engine/base/page_record';
import { isPlainObject } from '../engine/base/saved_values';
import { deepCopy } from './deep_copy';
import {
  type DrawingPage,
  EMPTY_FABRIC_DATA,
  generatePageId,
  isFabricData,
  isPageId,
  type PageData,
} from './drawing_page';
import { readCaptionData, readFabricData } from './stored_records';

export interface ErrorLog {
  error(message: string, payload: unknown): void;
}

export interface StoredPages {
  /** In page order. */
  pagesData: Map<string, PageData>;
  /**
   * A key of `pagesData`. It differs from the id asked for if that page had to be given a new one.
   */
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
    // A second page with the same id would replace the first in the map, so it gets a new id.
    const storedId = isPageId(page.id) && !read.pagesData.has(page.id) ? page.id : undefined;
    if (page.id && !storedId) {
      logging?.error('DrawingState: Invalid page id; creating empty drawing state', pages);
    }
    const fabricData = isFabricData(page.fabricData) ? page.fabricData : undefined;
    if (!fabricData) {
      logging?.error('DrawingState: Invalid page fabric data; creating empty page', stored);
    }
    const id = storedId ?? generatePageId();
    // Compares the id as stored, so a start page is found even under its new id. Of two pages with
    // that id the first wins.
    if (page.id && page.id === startPageId) read.startPageId ??= id;
    read.pagesData.set(id, {
      fabricData: fabricData ? readSoundParts(fabricData, logging) : deepCopy(EMPTY_FABRIC_DATA),
      videoData: isPlainObject(page.videoData) ? page.videoData : null,
      captionData: readCaptionData(page.captionData),
      linkRefId: textOf(page.linkRefId),
      // A page under a new id is uploaded in full.
      overrideIsDirty: !storedId || Boolean(page.isDirty),
    });
  }
  return read;
}

function readSoundParts(stored: FabricData, logging?: ErrorLog): FabricData {
  const fabricData = readFabricData(stored);
  // Sound data comes back as the same object, so another one means something was mended, if only a
  // number stored as text.
  if (fabricData !== stored) {
    const objectCount = stored.objects.length;
    logging?.error('DrawingState: Invalid page objects or fields; mending them', {
      objectCount,
    });
  }
  return fabricData;
}
