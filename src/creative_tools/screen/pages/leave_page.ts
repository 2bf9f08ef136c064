import { isLargePage, showPicture, whenPainted } from '../../../canvas/view/page/page_preview';
import { isPictureCurrent, pictureOfPage } from '../saving/page_pictures';
import type { ToolScreen } from '../tool_screen';
import { isReady } from '../tool_state';
import { afterImport } from './after_import';
import { selectPage } from './page_operations';

export const turnToPage = (screen: ToolScreen, pageId: string): Promise<void> =>
  leavePage(screen, () => selectPage(screen, pageId), pageId);

/**
 * Runs a page operation that the user asked for. The picture of the page that is left blocks the
 * main thread, for seconds if it has thousands of strokes. It can't wait: the host must have it
 * before it hears of another page. So a spinner, and the picture of the page to come, are painted
 * first. Nothing changes until then: to the document it is a press that came a frame later.
 */
export const leavePage = (
  screen: ToolScreen,
  operation: () => void,
  nextPageId?: string,
): Promise<void> => afterImport(screen, () => paintFirst(screen, operation, nextPageId));

async function paintFirst(
  screen: ToolScreen,
  operation: () => void,
  nextPageId?: string,
): Promise<void> {
  const { view, state, drawing } = screen;
  const pageId = drawing.currentPageId();
  const isSlow = isLargePage(drawing.currentFabricData()) && !isPictureCurrent(screen, pageId);
  if (!view || !isReady(state) || !isSlow || nextPageId === pageId) {
    operation();
    return;
  }

  const picture = nextPageId ? pictureOfPage(state, nextPageId) : undefined;
  const preview = picture && showPicture(view, drawing.currentFabricData(nextPageId), picture);
  screen.setState({ isLeavingPage: true });
  try {
    await (preview?.painted ?? whenPainted());
    if (screen.view === view) operation();
  } finally {
    screen.setState({ isLeavingPage: false });
    // Until then the canvas shows the page that was left.
    void screen.whenReady().then(preview?.remove);
  }
}
