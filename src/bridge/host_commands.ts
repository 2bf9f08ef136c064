/** What the host can call in a page. A call for which the page registered nothing does nothing. */
export interface HostCallbacks {
  /** Takes the map of local addresses to storage ids. */
  onFinishDraftingDrawingInitiated(fileUploadMap: unknown): void;
  onLoadCanvasInitiated(canvasJson: unknown): void;
  onUndoClicked(): void;
  onRedoClicked(): void;
  onPauseScreenRecordingInitiated(): void;
  onPauseAudioRecordingInitiated(): void;
  onCancelAudioRecordingInitiated(): void;
  /** Progress runs from 0 to 1. */
  onShowAssetUploadsProgress(progress: number): void;
  onUpdateAssetUploadsProgress(progress: number): void;
  onHideAssetUploadsProgress(): void;
  onBackPressed(): void;
  onWillEnterBackground(): void;
}

const callbacks: Partial<HostCallbacks> = {};

/** A new registration replaces the old one. */
export function registerCallback<Name extends keyof HostCallbacks>(
  callbackName: Name,
  callbackFn: HostCallbacks[Name],
): void {
  callbacks[callbackName] = callbackFn;
}

/** The commands under the names by which the host calls them. */
export const hostCommands = {
  didInitiateFinishDraftingDrawing: (fileUploadMap: unknown) =>
    callbacks.onFinishDraftingDrawingInitiated?.(fileUploadMap),
  onLoadCanvasInitiated: (canvasJsonText: string) => {
    const canvasJson = JSON.parse(canvasJsonText);
    callbacks.onLoadCanvasInitiated?.(canvasJson);
  },
  didInitiateUndo: () => callbacks.onUndoClicked?.(),
  didInitiateRedo: () => callbacks.onRedoClicked?.(),
  onPauseScreenRecordingInitiated: () => callbacks.onPauseScreenRecordingInitiated?.(),
  onPauseAudioRecordingInitiated: () => callbacks.onPauseAudioRecordingInitiated?.(),
  onCancelAudioRecordingInitiated: () => callbacks.onCancelAudioRecordingInitiated?.(),
  onShowAssetUploadsProgress: (progress: number) =>
    callbacks.onShowAssetUploadsProgress?.(progress),
  onUpdateAssetUploadsProgress: (progress: number) =>
    callbacks.onUpdateAssetUploadsProgress?.(progress),
  onHideAssetUploadsProgress: () => callbacks.onHideAssetUploadsProgress?.(),
  onBackPressed: () => callbacks.onBackPressed?.(),
  onWillEnterBackground: () => callbacks.onWillEnterBackground?.(),
};
