import type { DrawingPage } from '../../../canvas/document/drawing_page';
import { serializeJSONOnly } from '../../../canvas/view/report_changes';
import { afterPaint } from '../../../library/after_paint';
import { debounce } from '../../../library/debounce';
import { mergeCaption } from '../captions/page_caption';
import type { ToolScreen } from '../tool_screen';
import {
  type SerializedPage,
  toCompositeImageScaleMap,
  toCompositeImageURLMap,
} from './serialized_page';

/** Half a frame: reports that take no longer are not noticed before the paint, either. */
const UNNOTICED_MS = 8;

const WRITING_PAUSE_MS = 1000;

/**
 * Tells the host of every change, in the order in which the changes were made. Writing a large
 * document takes time, so its reports wait until the browser has painted what they tell of. They go
 * out at once when the page is hidden, and whoever leaves the tool flushes them.
 */
export class Autosave {
  /**
   * To be called for each letter of a label or a caption. The pages go out at the next pause, also if the
   * writing has ended by then: the last report may hold letters that were deleted since.
   */
  readonly reportWriting = debounce(() => this.reportPages(), WRITING_PAUSE_MS);

  private queue: (() => void)[] = [];
  /** How long the host's newest reports took to write and hand over. */
  private lastFlushMs = Number.POSITIVE_INFINITY;
  private hasReportedCurrentPage = false;
  private isStopped = false;

  constructor(private readonly screen: ToolScreen) {}

  /** The pages as they are when the report goes out, so two in a row are one. */
  reportPages(): void {
    if (this.queue.at(-1) !== this.sendPages) this.enqueue(this.sendPages);
  }

  reportPictures(pages: readonly SerializedPage[]): void {
    this.enqueue(() => {
      const { props } = this.screen;
      props.autosaveCompositeImageURLs?.(toCompositeImageURLMap(pages));
      props.autosaveCompositeImageScaleMappings?.(toCompositeImageScaleMap(pages));
    });
  }

  reportDeletedPage(pageId: string): void {
    this.enqueue(() => {
      const { props } = this.screen;
      props.autosaveCompositeImageURLs?.(null, [pageId]);
      props.autosaveCompositeImageScaleMappings?.(null, [pageId]);
    });
  }

  reportCurrentPage(): void {
    const pageId = this.screen.drawing.currentPageId();
    this.hasReportedCurrentPage = true;
    this.enqueue(() => this.screen.props.autosaveCurrentPageId?.(pageId));
  }

  flush(): void {
    this.reportWriting.flush();
    if (this.queue.length === 0) return;
    const start = performance.now();
    for (const send of this.queue.splice(0)) send();
    this.lastFlushMs = performance.now() - start;
  }

  /** A late report of a screen that is gone would overwrite what the next one has saved. */
  stop(): void {
    this.isStopped = true;
  }

  private readonly sendPages = (): void => {
    const { props, state } = this.screen;
    if (!state.drawingState) return;
    props.autosavePagesData?.(pagesWithWriting(this.screen));
    if (this.wouldResumeElsewhere()) this.reportCurrentPage();
  };

  /**
   * A host that knows no current page resumes at the first, and only the page that is resumed gets a
   * new picture. So it has to hear of a changed page that was dragged away from there.
   */
  private wouldResumeElsewhere(): boolean {
    const { drawing, props } = this.screen;
    if (this.hasReportedCurrentPage || props.cachedDrawingState?.currentPageIndex()) return false;
    return drawing.currentPageIndex() > 0 && drawing.isPageDirty(drawing.currentPageId());
  }

  private enqueue(send: () => void): void {
    if (this.isStopped) return;
    this.queue.push(send);
    // A hidden page is not painted.
    if (document.hidden) this.flush();
    else if (this.queue.length === 1) {
      // Quick ones go out as soon as whoever made the change has reported all of it.
      const wait = this.lastFlushMs <= UNNOTICED_MS ? Promise.resolve() : afterPaint();
      void wait.then(() => this.flush());
    }
  }
}

/** What is being written becomes a step of the document only when the writing ends. */
function pagesWithWriting({ drawing, state, view, captionDraft }: ToolScreen): DrawingPage[] {
  return drawing.toPages().map((page) => {
    if (page.id !== drawing.currentPageId()) return page;
    let { fabricData, captionData, isDirty } = page;
    // The canvas may still hold the page before.
    if (view?.activeLabelIsEditing() && view._cachedFabricData === fabricData) {
      fabricData = serializeJSONOnly(view);
    }
    // The sheet stays open while other pages are shown for the sake of their pictures.
    if (captionDraft && !state.isTakingPictures)
      captionData = mergeCaption(captionData, captionDraft);
    isDirty ||= fabricData !== page.fabricData || captionData !== page.captionData;
    return { ...page, fabricData, captionData, isDirty };
  });
}
