/*
 * Builds the object through which a host controls a mounted screen. Each method passes the call on
 * to the screen or to a module that takes the screen, and the handle keeps no state of its own.
 */
import type { DrawingToolScreenHandle } from './drawing_tool_screen_props';
import { confirmExit, hasUnsavedWork } from './exit';
import { getUploadData, setDoneLocked } from './saving/done';
import { generatePageIdToThumbnailUrlMap } from './saving/page_pictures';
import { getLocalAssets } from './saving/upload_data';
import type { ToolScreen } from './tool_screen';

/** All that a host can do to the screen. */
export function createHandle(screen: ToolScreen): DrawingToolScreenHandle {
  // Every entry reads the screen when it is called, so the handle stays valid while the document
  // or the canvas is replaced.
  return {
    getDrawingState: () => screen.state.drawingState,
    getAssetsAttachedToCanvas: () => getLocalAssets(screen.state.drawingState),
    // The map's keys are addresses as `getAssetsAttachedToCanvas` lists them.
    getUploadData: (fileUploadMap) => getUploadData(screen, fileUploadMap),
    generatePageIdToThumbnailUrlMap: () => generatePageIdToThumbnailUrlMap(screen),
    _didPressDoneOnMobile: (isProcessing) => setDoneLocked(screen, isProcessing),
    confirmExit: (event) => confirmExit(screen, event),
    hasUnsavedWork: () => hasUnsavedWork(screen),
    flushAutosave: () => screen.flushAutosave(),

    isScreenRecordingActive: () => screen.recording.state.isRecording(),
    pauseScreenRecording: () => screen.recording.pause(),
    stopScreenRecording: () => screen.recording.stop(),

    // Without a drawing surface this answers false, and the playback calls below do nothing.
    isVideoPlaying: () => screen.drawingCanvas?.isVideoPlaying() ?? false,
    exitVideoPlayback: () => screen.drawingCanvas?.exitVideoPlayback(),
    exitAudioPlayback: () => screen.view?.exitAudioPlayback(),
    getSvgForTesting: () => screen.drawingCanvas?.getSvgForTesting(),
  };
}
