/*
 * Turns callbacks of the drawing tool into messages over the bridge: an event or null, the
 * action's name, then its parameters or null. Requests such as `fetchLinkDetails` return what
 * `send` gives, so the tool can use the answer, while the autosaves with a block body return
 * nothing. `onDone` is left out of the type and has to be supplied by whoever mounts the tool.
 */
import { DrawingCanvasBridge } from '../../../bridge/drawing_canvas_bridge';
import { withJsonText } from '../../../bridge/json_text';
import type { DrawingToolScreenProps } from '../drawing_tool_screen_props';
import { PagesTextWriter } from './pages_text_writer';

const { send } = DrawingCanvasBridge.helpers;
const writer = new PagesTextWriter();

/** The callbacks of the tool that do nothing but send the host one message. */
export const NATIVE_CALLBACKS = {
  autosavePagesData(pages) {
    // The text has to stand for the same value as the object beside it, so a field added to one
    // must be added to the other.
    const parameters = withJsonText({ pages }, () => `{"pages":${writer.write(pages)}}`);
    send(null, 'autosavePagesData', parameters);
  },
  autosaveCompositeImageURLs(compositeImageURLsToUpdate, compositeImageURLsPageIdsToDelete) {
    send(null, 'autosaveCompositeImageURLs', {
      compositeImageURLsToUpdate,
      compositeImageURLsPageIdsToDelete,
    });
  },
  autosaveCompositeImageScaleMappings(toUpdate, toDelete) {
    send(null, 'autosaveCompositeImageScaleMappings', {
      compositeImageScaleMappingsToUpdate: toUpdate,
      compositeImageScaleMappingsToDelete: toDelete,
    });
  },
  autosaveCurrentPageId: (currentPageId) => send(null, 'autosaveCurrentPageId', { currentPageId }),
  onFinishLoadingCanvas: () => send(null, 'didFinishLoadingCanvas', null),

  onViewPromptInstructions: (event) => send(event, 'viewPromptInstructions', null),
  // The event is optional here, and `?? null` turns a missing one into the null that the other
  // calls pass.
  addCanvasAsset: (event, request) => send(event ?? null, 'requestFileUpload', request),
  takeCanvasPhoto: (event) => send(event ?? null, 'takeCanvasPhoto', null),
  takeCanvasVideo: (event) => send(event ?? null, 'takeCanvasVideo', null),
  fetchLinkDetails: (linkURL) => send(null, 'fetchLinkDetails', { linkURL }),
  followExternalLink: (externalURL) => send(null, 'followExternalLink', { externalURL }),

  // The host never answers this one, so nobody may wait for it.
  onExit: (event, shouldSkipGoBackAlert) =>
    void send(event ?? null, 'cancelDraftingDrawingItem', { shouldSkipGoBackAlert }),
} satisfies Omit<DrawingToolScreenProps, 'onDone'>;
