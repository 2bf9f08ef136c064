import type {
  AutosaveCallbacks,
  DrawingToolCaches,
  DrawingToolScreenHandle,
} from '../../creative_tools/screen/drawing_tool_screen_props';

/** What a host had to leave unsaved. A save that was running then may end well. */
export interface Leftovers {
  caches: DrawingToolCaches;
  isSaved(): boolean;
}

/**
 * Holds the drawing while no tool screen does: during a detour to the camera, and after a crash. On
 * the web nothing is autosaved, so this is the only copy.
 */
export class KeptWork {
  /** The last one that was mounted. It still answers with its document when it is gone. */
  screen?: DrawingToolScreenHandle;
  isScreenMounted = false;
  /** The server has the work, or the form of a comment. */
  isSaved = false;
  readonly #found?: Leftovers;
  #caches: DrawingToolCaches;

  constructor(found?: Leftovers) {
    this.#found = found;
    this.#caches = found && !found.isSaved() ? found.caches : {};
  }

  readonly attach = (screen: DrawingToolScreenHandle | null): void => {
    this.isScreenMounted = screen !== null;
    if (!screen) return;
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

  /** What the next screen starts from. */
  caches(): DrawingToolCaches {
    const cachedDrawingState = this.screen?.getDrawingState() ?? this.#caches.cachedDrawingState;
    return cachedDrawingState ? { ...this.#caches, cachedDrawingState } : {};
  }

  isUnsaved(): boolean {
    if (this.isSaved) return false;
    const isWork = this.screen?.hasUnsavedWork() ?? this.#caches.cachedDrawingState !== undefined;
    return isWork && !this.#isSavedByOther(this.caches().cachedDrawingState);
  }

  /** The host before this one has saved the drawing meanwhile, and it hasn't changed. */
  #isSavedByOther(drawing: DrawingToolCaches['cachedDrawingState']): boolean {
    const found = this.#found;
    return found !== undefined && found.caches.cachedDrawingState === drawing && found.isSaved();
  }

  /** What another host can go on from. A paused recording ends with this one. */
  leftovers(): Leftovers | undefined {
    const { cachedScreenRecorder, cachedShouldResumeRecording, ...caches } = this.caches();
    const { cachedDrawingState: drawing } = caches;
    if (!drawing || !this.isUnsaved()) return undefined;
    return { caches, isSaved: () => this.isSaved || this.#isSavedByOther(drawing) };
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

  /** The user has left the work behind, or the host goes away. */
  discard(): void {
    this.#caches.cachedScreenRecorder?.dispose();
    this.#caches = {};
    this.screen = undefined;
  }

  #merge(
    name: 'cachedCompositeImageURLs' | 'cachedCompositeImageScaleMappings',
    changed: object | null,
  ): void {
    if (!this.screen) return;
    this.#caches = { ...this.#caches, [name]: { ...this.#caches[name], ...changed } };
  }
}
