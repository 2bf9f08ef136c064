import type { FabricData, ObjectRecord } from '../../../canvas/engine/base/page_record';
import {
  forgetPicture,
  previewCurrentPage,
  restorePoster,
  serializeIfChanged,
} from '../saving/page_pictures';
import type { ToolScreen } from '../tool_screen';
import { isLoadingPage, isReady, type ToolState } from '../tool_state';
import { afterImport } from './after_import';

/** Each change on the canvas is one undo step. No picture is taken for it. */
export function updateHistory(screen: ToolScreen, fabricData: FabricData): void {
  screen.setState({ drawingState: screen.drawing.pushFabricData(fabricData) });
  screen.autosave.reportPages();
}

/** An undo step on a page that was left meanwhile, unless it was deleted. The page on screen stays. */
export function changeLeftPage(screen: ToolScreen, pageId: string, fabricData: FabricData): void {
  const { drawing } = screen;
  if (!drawing.pageIdList().includes(pageId)) return;
  const changed = drawing.switchPageTo(pageId).pushFabricData(fabricData);
  screen.showDocument(changed.switchPageTo(drawing.currentPageId()));
  screen.autosave.reportPages();
}

/** The same for one object, if it is still there. */
export function changeLeftObject(
  screen: ToolScreen,
  pageId: string,
  update: (record: ObjectRecord) => ObjectRecord,
): void {
  // The page may be on screen again, and is then reloaded.
  if (pageId === screen.drawing.currentPageId()) screen.finishGesture();
  const { drawing } = screen;
  if (!drawing.pageIdList().includes(pageId)) return;
  const page = drawing.currentFabricData(pageId);
  const objects = page.objects.map(update);
  if (objects.every((record, index) => record === page.objects[index])) return;
  changeLeftPage(screen, pageId, { ...page, objects });
}

export const isUndoDisabled = (state: ToolState): boolean =>
  isLoadingPage(state) || !state.drawingState?.canUndo();

export const isRedoDisabled = (state: ToolState): boolean =>
  isLoadingPage(state) || !state.drawingState?.canRedo();

export function stepThroughHistory(screen: ToolScreen, direction: 'undo' | 'redo'): void {
  if (!isReady(screen.state)) return;
  screen.drawingCanvas?.exitVideoPlayback();
  screen.finishGesture();
  const { drawing, autosave } = screen;
  if (!(direction === 'undo' ? drawing.canUndo() : drawing.canRedo())) return;

  const stepped = drawing[direction]();
  const staysOnPage = stepped.currentPageId() === drawing.currentPageId();
  if (!staysOnPage && screen.drawingCanvas?.isImporting()) {
    void afterImport(screen, () => stepThroughHistory(screen, direction));
    return;
  }
  autosave.reportPictures([(staysOnPage ? previewCurrentPage : serializeIfChanged)(screen)]);
  screen.showDocument(stepped);
  autosave.reportCurrentPage();
  autosave.reportPages();
  // Of a page whose video came back, the host may have a picture without the video, or none.
  const poster = restorePoster(screen);
  if (poster) autosave.reportPictures([poster]);
  for (const pageId of drawing.pageIdList()) {
    if (!stepped.pageIdList().includes(pageId)) forgetPicture(screen, pageId);
  }
}
