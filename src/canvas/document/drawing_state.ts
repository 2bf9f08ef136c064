import { generateUuid } from '../../basics/uuid';
import type { FabricData, ObjectRecord } from '../engine/base/page_record';
import { deepCopy } from './deep_copy';
import {
  type CaptionData,
  createBlankPage,
  type DrawingPage,
  EMPTY_FABRIC_DATA,
  EMPTY_PAGE_DATA,
  generatePageId,
  isBlank,
  isFabricData,
  type PageData,
  type VideoData,
} from './drawing_page';
import { HistoryStack } from './history_stack';
import { type ErrorLog, readStoredPages } from './stored_pages';

const MAX_STEPS_BACK = 100;

export interface DrawingHistoryEntry {
  /** The page on which the step was made, or that the step brought on screen. */
  readonly currentPageId: string;
  readonly pageIdList: readonly string[];
  /** In the order in which they came. A deleted page stays for as long as an undo could bring it back. */
  readonly pagesData: ReadonlyMap<string, PageData>;
}

/**
 * The drawing: its pages, the one on screen, and the steps that led here. It is a value: every
 * change gives a new one. Whatever a change leaves alone is the very same (`===`) as before, which
 * tells the canvas whether it has to load a page.
 */
export class DrawingState {
  private constructor(
    private readonly _history: HistoryStack<DrawingHistoryEntry>,
    private readonly _currentPageId: string,
  ) {}

  static readonly generatePageId = generatePageId;
  static readonly generateLinkRefId = generateUuid;

  static empty(): DrawingState {
    return DrawingState.fromSinglePageData(createBlankPage());
  }

  static fromSingleFabricData(fabricData: FabricData): DrawingState {
    return DrawingState.fromSinglePageData({ ...createBlankPage(), fabricData });
  }

  static fromSinglePageData(pageData: PageData): DrawingState {
    if (!isFabricData(pageData.fabricData)) {
      console.error(
        'DrawingState: Invalid fabric data supplied; creating empty item',
        pageData.fabricData,
      );
      return DrawingState.empty();
    }
    return DrawingState.begin(new Map([[generatePageId(), pageData]]));
  }

  /** Without a start page, or with one that isn't there, the first page is on screen. */
  static fromPages(
    pages: readonly DrawingPage[],
    startPageId?: string | null,
    logging?: ErrorLog,
  ): DrawingState {
    if (!Array.isArray(pages) || pages.length === 0) {
      logging?.error('DrawingState: Invalid pages data; creating empty drawing state', pages);
      return DrawingState.empty();
    }
    const stored = readStoredPages(pages, startPageId, logging);
    return DrawingState.begin(stored.pagesData, stored.startPageId);
  }

  /** One page for each picture. */
  static fromImages(pageIdToImageObject: ReadonlyMap<string, ObjectRecord>): DrawingState {
    return DrawingState.fromPages(
      Array.from(pageIdToImageObject, ([id, image]) => ({
        ...EMPTY_PAGE_DATA,
        id,
        fabricData: { ...EMPTY_FABRIC_DATA, objects: [image] },
        isDirty: true,
      })),
    );
  }

  private static begin(
    pagesData: ReadonlyMap<string, PageData>,
    startPageId?: string,
  ): DrawingState {
    const pageIdList = [...pagesData.keys()];
    const currentPageId = startPageId ?? (pageIdList[0] as string);
    const entry = { currentPageId, pageIdList, pagesData };
    return new DrawingState(HistoryStack.fromElement(entry, MAX_STEPS_BACK), currentPageId);
  }

  pageIdList(): readonly string[] {
    return this._current().pageIdList;
  }

  numPages(): number {
    return this.pageIdList().length;
  }

  /** Deleted pages are found too: whether the page is still listed is for the caller to ask. */
  getPageIdFromLinkRefId(linkRefId: string): string | undefined {
    for (const [pageId, page] of this._current().pagesData) {
      if (page.linkRefId === linkRefId) return pageId;
    }
    return undefined;
  }

  /**
   * A page without an id for links gets one, also in every earlier step that holds the same record. If
   * the id is to be stored, the page counts as changed.
   */
  getLinkRefIdFromPageId(pageId: string, isToBeStored = true): string | undefined {
    const page = this._current().pagesData.get(pageId);
    if (page && !page.linkRefId) {
      page.linkRefId = DrawingState.generateLinkRefId();
      page.overrideIsDirty ||= isToBeStored;
    }
    return page?.linkRefId;
  }

  currentPageId(): string {
    return this._currentPageId;
  }

  currentPageIndex(): number {
    return this.pageIdList().indexOf(this._currentPageId);
  }

  currentFabricData(pageId?: string | null): FabricData {
    return this._currentPageData(pageId).fabricData;
  }

  currentLinkRefId(pageId?: string | null): string | undefined {
    return this._currentPageData(pageId).linkRefId;
  }

  currentVideoData(pageId?: string | null): VideoData | null {
    return this._currentPageData(pageId).videoData;
  }

  currentCaptionData(pageId?: string | null): CaptionData {
    return this._currentPageData(pageId).captionData;
  }

  isEmpty(): boolean {
    return this.pageIdList().every((pageId) => this.isPageEmpty(pageId));
  }

  isPageEmpty(pageId: string): boolean {
    return isBlank(this._currentPageData(pageId));
  }

  isPageDirty(pageId: string): boolean {
    const { isDirty, overrideIsDirty } = this._currentPageData(pageId);
    return Boolean(isDirty || overrideIsDirty);
  }

  /** Not a step of its own: undo brings back the page on which the undone step was made. */
  switchPageTo(pageId: string): DrawingState {
    if (!this.pageIdList().includes(pageId)) return this;
    return new DrawingState(this._history, pageId);
  }

  /** Without an index the page becomes the last one. */
  insertBlankPage(index = this.numPages()): DrawingState {
    const page = createBlankPage();
    const { orvanePageSettings } = this.currentFabricData();
    if (orvanePageSettings) page.fabricData.orvanePageSettings = deepCopy(orvanePageSettings);
    return this.insertPage(index, page);
  }

  canDeleteCurrentPage(): boolean {
    return this.numPages() > 1;
  }

  duplicateCurrentPage(): DrawingState {
    return this.insertPage(this.currentPageIndex() + 1, {
      ...deepCopy(this._currentPageData()),
      linkRefId: DrawingState.generateLinkRefId(),
    });
  }

  deleteCurrentPage(): DrawingState {
    if (!this.canDeleteCurrentPage()) return this;
    const pageIdList = this.pageIdList().filter((pageId) => pageId !== this._currentPageId);
    const nextIndex = Math.min(this.currentPageIndex(), pageIdList.length - 1);
    return this.push({ currentPageId: pageIdList[nextIndex], pageIdList });
  }

  /** A list that isn't a rearrangement of the pages is ignored. */
  reorderPages(newPageIdList: readonly string[]): DrawingState {
    const sorted = [...newPageIdList].sort();
    const isRearrangement =
      sorted.length === this.numPages() &&
      [...this.pageIdList()].sort().every((pageId, index) => pageId === sorted[index]);
    return isRearrangement ? this.push({ pageIdList: newPageIdList }) : this;
  }

  pushFabricData(fabricData: FabricData): DrawingState {
    return this.changeCurrentPage({ fabricData });
  }

  pushVideoData(videoData: VideoData | null): DrawingState {
    return this.changeCurrentPage({ videoData });
  }

  pushCaptionData(captionData: CaptionData): DrawingState {
    return this.changeCurrentPage({ captionData });
  }

  canUndo(): boolean {
    return this._history.canGoBackward();
  }

  canRedo(): boolean {
    return this._history.canGoForward();
  }

  /**
   * Brings on screen the page on which the undone step was made: the one that comes back, if it was
   * deleted. If the step added a page, that is the page of the step before.
   */
  undo(): DrawingState {
    const undone = this._current();
    const history = this._history.backward();
    const restored = history.current() ?? undone;
    const returned = restored.pageIdList.find((pageId) => !undone.pageIdList.includes(pageId));
    const samePages = restored.pageIdList.length === undone.pageIdList.length;
    return new DrawingState(history, returned ?? (samePages ? undone : restored).currentPageId);
  }

  redo(): DrawingState {
    const history = this._history.forward();
    return new DrawingState(history, (history.current() ?? this._current()).currentPageId);
  }

  allTimePageIds(): string[] {
    return [...this._current().pagesData.keys()];
  }

  /** The pages that are listed, or that an undo or redo could list again. */
  reachablePageIds(): Set<string> {
    // Most steps leave the list as it was, the very same.
    const pageIdLists = new Set(this._history.values().map(({ pageIdList }) => pageIdList));
    return new Set([...pageIdLists].flat());
  }

  toPages(): DrawingPage[] {
    return this.pageIdList().map((id) => {
      const { fabricData, videoData, captionData, linkRefId } = this._currentPageData(id);
      return { id, fabricData, videoData, captionData, linkRefId, isDirty: this.isPageDirty(id) };
    });
  }

  /** Whether the page on screen is still the one that was serialized, with nothing changed since. */
  currentDataMatches(serializedPage: Pick<PageData, 'fabricData' | 'videoData' | 'captionData'>) {
    const page = this._currentPageData();
    return (
      page.fabricData === serializedPage.fabricData &&
      page.videoData === serializedPage.videoData &&
      page.captionData === serializedPage.captionData
    );
  }

  lengthOfHistoryStack(): number {
    return this._history.length();
  }

  private _current(): DrawingHistoryEntry {
    return this._history.current() as DrawingHistoryEntry;
  }

  private _currentPageData(pageId?: string | null): PageData {
    return this._current().pagesData.get(pageId || this._currentPageId) as PageData;
  }

  private changeCurrentPage(change: Partial<PageData>): DrawingState {
    return this.push({
      pagesData: this.pagesWith(this._currentPageId, {
        ...this._currentPageData(),
        ...change,
        isDirty: true,
      }),
    });
  }

  private insertPage(index: number, page: PageData): DrawingState {
    const pageId = generatePageId();
    const pageIdList = [...this.pageIdList()];
    pageIdList.splice(index, 0, pageId);
    return this.push({
      currentPageId: pageId,
      pageIdList,
      pagesData: this.pagesWith(pageId, page),
    });
  }

  private pagesWith(pageId: string, page: PageData): ReadonlyMap<string, PageData> {
    return new Map(this._current().pagesData).set(pageId, page);
  }

  private push(change: Partial<DrawingHistoryEntry>): DrawingState {
    const entry = { ...this._current(), currentPageId: this._currentPageId, ...change };
    const pagesData = this.withoutLostPages(entry);
    return new DrawingState(this._history.push({ ...entry, pagesData }), entry.currentPageId);
  }

  private withoutLostPages({ pageIdList, pagesData }: DrawingHistoryEntry) {
    if (pagesData.size === pageIdList.length) return pagesData;
    const reachable = this.reachablePageIds();
    const kept = [...pagesData].filter(([id]) => reachable.has(id) || pageIdList.includes(id));
    return kept.length < pagesData.size ? new Map(kept) : pagesData;
  }
}
