import { renderPage } from '../../bridge/android_page';
import { DrawingCanvasBridge } from '../../bridge/drawing_canvas_bridge';
import { reportUnhandledErrors } from '../../bridge/error_reports';
import { addPageContainer } from '../../bridge/page_container';
import { DrawingToolScreenWrapper, type InitialCanvasData } from './drawing_tool_screen_wrapper';

const container = addPageContainer('drawing-tool-container');
reportUnhandledErrors(DrawingCanvasBridge);

// Nothing shows until the host answers; a refusal is reported like any other unhandled error.
DrawingCanvasBridge.helpers
  .send<InitialCanvasData>(null, 'requestInitialCanvasData', null)
  .then((data) => {
    renderPage(container, DrawingCanvasBridge, <DrawingToolScreenWrapper {...data} />);
  });
