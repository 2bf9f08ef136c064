import { afterPaint } from '../../../library/after_paint';
import type { FabricData } from '../../engine/base/page_record';
import { abortLoad, loadPage } from '../../engine/loading/load_page';
import type { CanvasView } from '../canvas_view';
import { type PagePreview, showPreview } from './page_preview';
import { settlePage } from './settle_page';

/** Brings pages onto the canvas. The one that was asked for last wins. */
export class PageLoader {
  newestLoad?: Promise<void>;
  /** The page that was asked for last. */
  pageId?: string;
  /** Whose objects the canvas holds: during a load, still those of a page before. */
  private pageIdOnCanvas?: string;
  private endHold?: () => void;
  private preview?: PagePreview;

  constructor(private readonly view: CanvasView) {}

  /** Whether the canvas holds the page that was asked for last. */
  get isShown(): boolean {
    return !this.endHold;
  }

  /**
   * From now until the page is on the canvas nothing is reported and no press is taken: it would
   * be about the page before. After a failure that stays so until another page is there.
   */
  load(fabricData: FabricData, pageId: string): void {
    const { _canvas: canvas, updates } = this.view;
    this.pageId = pageId;
    const endHold = updates.hold();
    this.endHold?.();
    this.endHold = endHold;
    canvas.wrapperEl.style.pointerEvents = 'none';
    this.newestLoad = this.run(
      fabricData,
      () => this.endHold === endHold && canvas.disposed !== true,
    );
  }

  /** Waits for the page that was asked for last, also if that happens meanwhile. */
  async whenShown(): Promise<void> {
    for (let load: Promise<void> | undefined; load !== this.newestLoad; ) {
      load = this.newestLoad;
      await load;
    }
  }

  /** A superseded load ends silently. */
  private async run(fabricData: FabricData, isCurrent: () => boolean): Promise<void> {
    const { view } = this;
    const { pageId } = this;
    const isSamePage = pageId === this.pageIdOnCanvas;
    view.props.setDeserializing(true);
    this.preview?.remove();
    const preview = isSamePage ? undefined : showPreview(view, fabricData);
    this.preview = preview;
    try {
      if (preview) {
        abortLoad(view._canvas);
        await preview.painted;
        if (!isCurrent()) return;
      }
      await loadPage(view._canvas, fabricData, {
        isAnotherPage: !isSamePage,
        onFailedObject: (record) => view.props.onFailedObjectDeserialization?.(record),
        onPlaced: () => {
          this.pageIdOnCanvas = pageId;
          settlePage(view, fabricData);
        },
      });
      if (!isCurrent()) return;
    } catch (error) {
      if (isCurrent()) view.props.onDeserialize(error);
      return;
    } finally {
      preview?.remove();
    }
    this.endHold?.();
    this.endHold = undefined;
    view._canvas.wrapperEl.style.pointerEvents = '';
    view.interaction.invalidate();
    view.props.onDeserialize(
      undefined,
      // After an undo the next press comes soon: the thumbnail waits as after any other change.
      isSamePage
        ? view._triggerGenerateThumbnailUrl
        : () => afterPaint().then(view._generateThumbnailUrl),
    );
    view.props.setDeserializing(false);
    view.props.onDeserializingAndImageLoadingDone?.();
  }
}
