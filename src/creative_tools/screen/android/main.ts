import { DrawingCanvasBridge } from '../../../bridge/drawing_canvas_bridge';
import { reportUnhandledErrors } from '../../../bridge/error_reports';
import { addPageContainer } from '../../../bridge/page_container';
import { withTimeout } from '../../../services/with_timeout';
import type { InitialCanvasData } from './initial_canvas_data';

/** After this long without the work, the back key leaves the empty page. */
const START_PATIENCE_MS = 10_000;

const container = addPageContainer('drawing-tool-container');
reportUnhandledErrors(DrawingCanvasBridge);

const work: Promise<InitialCanvasData> = DrawingCanvasBridge.helpers.send(
  null,
  'requestInitialCanvasData',
  null,
);
// Most of the script runs only now, while the host looks for the work.
const tool = import('./show_tool');

// The back key is the only way out of a page whose host is silent or refuses.
withTimeout(work, START_PATIENCE_MS).catch(async () => (await tool).letBackKeyLeave());

// Nothing shows until the host answers; a refusal is reported like any other unhandled error.
work.then(async (data) => {
  const { showTool } = await tool;
  showTool(container, data);
});
