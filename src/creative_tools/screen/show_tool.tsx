import { renderPage } from '../../bridge/android_page';
import { DrawingCanvasBridge } from '../../bridge/drawing_canvas_bridge';
import { DrawingToolScreenWrapper, type InitialCanvasData } from './drawing_tool_screen_wrapper';

export function showTool(container: HTMLElement, data: InitialCanvasData): void {
  DrawingCanvasBridge.registerCallback('onBackPressed', leave);
  renderPage(container, DrawingCanvasBridge, <DrawingToolScreenWrapper {...data} />);
}

/**
 * The back key works even where the tool failed to show. The host asks first: it may hold work that was saved
 * before.
 */
function leave(): void {
  DrawingCanvasBridge.helpers.send(null, 'cancelDraftingDrawingItem', {
    shouldSkipGoBackAlert: false,
  });
}
