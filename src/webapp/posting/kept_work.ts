import type {
  AutosaveCallbacks,
  DrawingToolCaches,
  DrawingToolScreenHandle,
} from '../../creative_tools/screen/drawing_tool_screen_props';
import type { FileUploadMap, UploadData } from '../../creative_tools/screen/saving/upload_records';
import { ExternalStore } from '../../library/external_store';

export interface UploadProgress {
  titleKey: 'uploadingPostStatusMessage' | 'postUploadedStatusMessage';
  percent: number;
}

/**
 * Holds the drawing while no tool screen does: during a detour to the camera, after a crash, and until
 * its person comes back. On the web nothing is autosaved, so this is the only copy.
 */
export class KeptWork {
  /** The last one that was mounted. It still answers with its document when it is gone. */
  screen?: DrawingToolScreenHandle;
  isScreenMounted = false;
  /** The server has the work, or the form of a comment. */
  isSaved = false;
  /** The server may have the work in this post, as the answer was lost. In another it would be there twice. */
  sentPostId?: string;
  /** A save outlasts its host. The next one shows it too, and nothing is saved twice. */
  readonly saving = new ExternalStore<{ progress?: UploadProgress }>({});
  #caches: DrawingToolCaches = {};
  #onScreenGone = () => {};

  readonly attach = (screen: DrawingToolScreenHandle | null): void => {
    this.isScreenMounted = screen !== null;
    if (!screen) {
      this.#onScreenGone();
      return;
    }
    this.screen = screen;
    // A recording that was paused for the camera is the new screen's now.
    const { cachedScreenRecorder, cachedShouldResumeRecording, ...caches } = this.#caches;
    this.#caches = caches;
  };

  /** The pictures of the pages can't be made again without showing each page. */
  readonly pictureReports: AutosaveCallbacks = {
    autosaveCompositeImageURLs: (changed) => this.#merge('cachedCompositeImageURLs', changed),
    autosaveCompositeImageScaleMappings: (changed) =>
      this.#merge('cachedCompositeImageScaleMappings', changed),
  };

  /** Resolves with nothing if the screen goes away, which then never answers. */
  async getUploadData(storageIds: FileUploadMap): Promise<UploadData | undefined> {
    if (!this.isScreenMounted) return undefined;
    const gone = new Promise<undefined>((resolve) => {
      this.#onScreenGone = () => resolve(undefined);
    });
    return Promise.race([this.screen?.getUploadData(storageIds), gone]);
  }

  /** What the next screen starts from. */
  caches(): DrawingToolCaches {
    const cachedDrawingState = this.screen?.getDrawingState() ?? this.#caches.cachedDrawingState;
    return cachedDrawingState ? { ...this.#caches, cachedDrawingState } : {};
  }

  /** As a text, since a page turn makes another document of the same pages. */
  pagesText(): string {
    return JSON.stringify(this.caches().cachedDrawingState?.toPages() ?? []);
  }

  isUnsaved(): boolean {
    if (this.isSaved) return false;
    // Also a copy that is handed in as it came.
    if (this.saving.state.progress) return true;
    return this.screen?.hasUnsavedWork() ?? this.#caches.cachedDrawingState !== undefined;
  }

  /** The next screen starts on the page that was changed last, and not on one that failed to load. */
  returnToLastChange(): void {
    const { cachedDrawingState: drawing, ...caches } = this.caches();
    const cachedDrawingState = drawing?.canUndo() ? drawing.undo().redo() : drawing;
    this.#caches = { ...caches, cachedDrawingState };
    this.screen = undefined;
  }

  keepForDetour(caches: DrawingToolCaches): void {
    this.#caches = caches;
  }

  /** The host goes away, and a paused recording with it. Another host can go on from the rest. */
  release(): void {
    this.#caches.cachedScreenRecorder?.dispose();
    const { cachedScreenRecorder, cachedShouldResumeRecording, ...caches } = this.caches();
    this.#caches = caches;
    this.screen = undefined;
  }

  /** The user has left the work behind. */
  discard(): void {
    this.release();
    this.#caches = {};
  }

  #merge(
    name: 'cachedCompositeImageURLs' | 'cachedCompositeImageScaleMappings',
    changed: object | null,
  ): void {
    if (!this.screen) return;
    this.#caches = { ...this.#caches, [name]: { ...this.#caches[name], ...changed } };
  }
}
