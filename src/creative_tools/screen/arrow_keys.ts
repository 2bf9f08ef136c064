import { turnToPage } from './pages/leave_page';
import type { ToolScreen } from './tool_screen';
import { isInitialized } from './tool_state';

/** In page units. */
const NUDGE_DISTANCE = 50;
/** In pixels, for each step of the zoom factor. */
const PAN_STEP = 20;

const DIRECTIONS = {
  up: { x: 0, y: -1 },
  down: { x: 0, y: 1 },
  left: { x: -1, y: 0 },
  right: { x: 1, y: 0 },
};

export type ArrowKey = keyof typeof DIRECTIONS;

/** Moves the selected object, else the zoomed view, else turns the page. */
export function processArrowKey(screen: ToolScreen, key: ArrowKey, event: KeyboardEvent): void {
  const { state, drawingCanvas, view } = screen;
  if (state.isPageContextMenuOpen || drawingCanvas?.isVideoPlaying()) return;
  const { x, y } = DIRECTIONS[key];
  const zoom = view?._canvasViewportManager.zoomPercentage ?? 1;
  if (view?.activeObjectIsMovable()) {
    view.nudgeActiveObject(key, NUDGE_DISTANCE);
  } else if (zoom !== 1) {
    view?.panBy(-x * PAN_STEP * zoom, -y * PAN_STEP * zoom, event);
  } else if (state.sortingPageId === null && isInitialized(state)) {
    const { drawing } = screen;
    const pageId = drawing.pageIdList()[drawing.currentPageIndex() + x + y];
    if (!pageId) return;
    event.preventDefault();
    void turnToPage(screen, pageId);
  }
}
