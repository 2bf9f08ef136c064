/*
 * Gathers the surface's callbacks and sends each to the part of the screen that handles it:
 * history, page loading, links, captions or recording. Small changes of state are made right here.
 * The callbacks read the screen's state, props and drawing when they are called, so one set serves
 * for as long as the screen does.
 */
import type { DrawingCanvasHandle } from '../../surface/drawing_canvas_handle';
import type { DrawingCanvasProps } from '../../surface/drawing_canvas_props';
import { openCaption } from '../captions/page_caption';
import { uploadAudio } from '../captions/voice_upload';
import { changeLeftObject, changeLeftPage, updateHistory } from '../pages/history';
import { turnToPage } from '../pages/leave_page';
import { getPageDetails, getPagesForLinking } from '../pages/page_links';
import { handleDeserialized, logFailedObject } from '../pages/page_loading';
import { leaveForCamera } from '../recording/camera_detour';
import { deletePageVideo, toggleScreenRecording } from '../recording/record_button';
import type { ToolScreen } from '../tool_screen';
import { openPopover } from './popovers';

/** What the screen does for the drawing surface. */
export function createSurfaceCallbacks(screen: ToolScreen) {
  return {
    // React passes null when the surface unmounts, so users of the handle have to allow for its
    // absence.
    ref: (drawingCanvas: DrawingCanvasHandle | null) => {
      screen.drawingCanvas = drawingCanvas;
    },

    updateHistory: (fabricData) => updateHistory(screen, fabricData),
    // An edit may finish after its page was left. This and the next callback therefore carry a
    // page id, whereas `updateHistory` writes to the current page.
    onLeftObjectChanged: (...change) => changeLeftObject(screen, ...change),
    onLeftPageChanged: (pageId, fabricData) => changeLeftPage(screen, pageId, fabricData),
    onDeserialize: (error, takeThumbnail) => handleDeserialized(screen, error, takeThumbnail),
    onFailedObjectDeserialization: (record) => logFailedObject(screen, record),
    // This lets the popovers appear; nothing here sets the flag back to true for later pages.
    onDeserializingAndImageLoadingDone: () =>
      screen.setState({ firstDeserializationOnMount: false }),
    onSetCanvasDisabled: (isCanvasDisabled) => screen.setState({ isCanvasDisabled }),

    // The update is merged at two levels: other pens stay as they are, and so do the settings of
    // this pen that `settings` leaves out.
    onPenSettingUpdate: (pen, settings) => {
      const { pens } = screen.state;
      screen.setState({ pens: { ...pens, [pen]: { ...pens[pen], ...settings } } });
    },
    onLabelStylePresetChange: (labelStylePreset) => screen.setState({ labelStylePreset }),
    onShapeStylePresetChange: (shapeStylePreset) => screen.setState({ shapeStylePreset }),

    // Each picker closes the other as it opens, in the same update, so these two never show
    // together.
    onShowShapePicker: () =>
      openPopover(screen, { shapePickerShown: true, backgroundPickerShown: false }),
    onShowBackgroundPicker: () =>
      openPopover(screen, { backgroundPickerShown: true, shapePickerShown: false }),
    onShowLinkAdder: () => openPopover(screen, { linkAdderShown: true }),

    onGoToPage: (pageId) => turnToPage(screen, pageId),
    getPagesForLinking: () => getPagesForLinking(screen.drawing),
    getPageDetails: (linkType, reference) => getPageDetails(screen.drawing, linkType, reference),
    // The host's flag is negated: if it is left out, the second argument is true.
    getLinkRefIdFromPageId: (pageId) =>
      screen.drawing.getLinkRefIdFromPageId(pageId, !screen.props.storesNoLinkRefIds),

    // A finished upload doesn't pass through `updateHistory`, so autosave is told of it directly.
    onFilesUploaded: () => screen.autosave.reportPages(),
    onCanvasPhotoAdded: () => screen.props.onCanvasPhotoAdded?.(),
    onCanvasVideoAdded: () => screen.props.onCanvasVideoAdded?.(),

    // The recorder gets its canvas here, once the surface has created one.
    onCanvasInitialized: (canvas) => screen.recording.recorder.setCanvas(canvas),
    toggleScreenRecording: () => toggleScreenRecording(screen),
    onScreenRecordingDeleted: () => deletePageVideo(screen),
    onCameraButtonPressed: (isVideoCamera) => leaveForCamera(screen, isVideoCamera),

    onAddCaption: () => openCaption(screen),
    uploadAudio: (audio) => uploadAudio(screen, audio),
    // Clearing the message also removes the overlay that shows it when there is no caption button.
    handleFadeOutCaptionStatusMessage: () => screen.setState({ captionStatusMessage: null }),
  } satisfies Partial<DrawingCanvasProps>;
}
