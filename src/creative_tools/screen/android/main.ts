import { DrawingCanvasBridge } from '../../../bridge/drawing_canvas_bridge';
import { reportUnhandledErrors } from '../../../bridge/error_reports';
import { addPageContainer } from '../../../bridge/page_container';
import type { InitialCanvasData } from './initial_canvas_data';

const container = addPageContainer('drawing-tool-container');
reportUnhandledErrors(DrawingCanvasBridge);

const work = DrawingCanvasBridge.helpers.send<InitialCanvasData>(
  null,
  'requestInitialCanvasData',
  null,
);
// Most of the script runs only now, while the host looks for the work.
const tool = import('./show_tool');

// Nothing shows until the host answers; a refusal is reported like any other unhandled error.
work.then(async (data) => {
  const { showTool } = await tool;
  showTool(container, data);
});
