/*
 * Keeps the autosave of a piece of work in the device storage, one entry for each part. Keys join
 * the name and the part, as in "drawing/currentCreativeTool", so work under another name is left
 * alone.
 */
import type { DrawingPage } from '../../../src/canvas/document/drawing_page';
import type { InitialCanvasData } from '../../../src/creative_tools/screen/android/initial_canvas_data';
import { getStored, putStored, updateStored } from '../device_storage';

/**
 * Reading and forgetting both go through this list: a part missing here would be neither restored
 * nor cleared.
 */
const PARTS = [
  'autosavedPagesDataArray',
  'autosavedCurrentPageId',
  'autosavedCompositeImageURLs',
  'autosavedCompositeImageScaleMappings',
  'currentCreativeTool',
] as const;

type Part = (typeof PARTS)[number];

export type Autosave = Pick<InitialCanvasData, Part>;

/** What the tool autosaved of one piece of work. It outlasts a restart. */
export class SavedWork {
  constructor(private readonly name: string) {}

  async read(): Promise<Autosave> {
    const values = await Promise.all(PARTS.map((part) => getStored(this.keyOf(part))));
    return Object.fromEntries(PARTS.map((part, index) => [part, values[index]]));
  }

  async pages(): Promise<DrawingPage[]> {
    return ((await getStored(this.keyOf('autosavedPagesDataArray'))) as DrawingPage[]) ?? [];
  }

  async set(part: Part, value: unknown): Promise<void> {
    await putStored(this.keyOf(part), value);
  }

  /** For the parts that have an entry for each page. */
  async update(part: Part, changes: unknown, removedPageIds: unknown): Promise<void> {
    // Spreading undefined adds nothing, so the first report needs no map to start from. Removals
    // come after the merge: a page both changed and removed is gone.
    await updateStored(this.keyOf(part), (known) => {
      const map: Record<string, unknown> = { ...(known as object), ...(changes as object) };
      for (const pageId of (removedPageIds as string[] | undefined) ?? []) delete map[pageId];
      return map;
    });
  }

  async forget(): Promise<void> {
    await Promise.all(PARTS.map((part) => this.set(part, undefined)));
  }

  private keyOf(part: Part): string {
    return `${this.name}/${part}`;
  }
}
