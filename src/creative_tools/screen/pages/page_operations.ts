/*
 * Adds, selects, reorders, duplicates and deletes pages. An operation derives a new document from
 * `screen.drawing`, puts it on screen with `showDocument`, reports the change to autosave and
 * dispatches an event. Order matters: the picture of a page that is left has to be taken while it
 * is still current, and ids needed later have to be read before `showDocument`, since
 * `screen.drawing` is the new document afterwards.
 */
import type { ObjectRecord } from '../../../canvas/engine/base/page_record';
import { isShape } from '../../../canvas/engine/objects/shape_utils';
import { Alert } from '../../../library/dialogs/alert';
import { EventDispatcher } from '../../../library/event_dispatcher';
import {
  contentOf,
  forgetPicture,
  isPictureCurrent,
  serializeCurrentPage,
  serializeIfChanged,
  storePage,
} from '../saving/page_pictures';
import type { ToolScreen } from '../tool_screen';
import { isReady } from '../tool_state';
import { afterImport } from './after_import';

const MAX_PAGES_ALERT_TITLE = 'Max page limit reached';
const MAX_PAGES_ALERT_MESSAGE = (limit: number) =>
  `You've reached the maximum ${limit} page limit.`;

const MOVABLE_TYPES = ['textbox', 'image', 'orvaneVideo'];

/** The new page becomes the last one. */
export async function addPage(screen: ToolScreen): Promise<void> {
  if (!hasRoomForPage(screen) || !isReady(screen.state)) return;
  screen.recording.notePageChange();
  await insertBlankPage(screen);
}

/** Settles when the new page is on the canvas and reported. The screen has to be ready. */
export async function insertBlankPage(screen: ToolScreen, index?: number): Promise<void> {
  // The page limit isn't checked here but in addPage. A multipage recording is placed through this
  // function directly, with index 0.
  const { autosave } = screen;
  autosave.reportPictures([serializeIfChanged(screen)]);
  screen.showDocument(screen.drawing.insertBlankPage(index));
  autosave.reportPages();
  // The blank page can be serialized only once it is on the canvas, whereas the new page list is
  // reported without waiting.
  await screen.whenReady();
  autosave.reportPictures([serializeCurrentPage(screen)]);
  autosave.reportCurrentPage();
  announce(screen, 'added');
}

export function selectPage(screen: ToolScreen, pageId: string): void {
  if (!isReady(screen.state)) return;
  const previousPageId = screen.drawing.currentPageId();
  // The id may be out of date, because callers can wait before they get here. A page that is gone,
  // or already on screen, is ignored without an event.
  if (pageId === previousPageId || !screen.drawing.pageIdList().includes(pageId)) return;
  screen.finishGesture();
  screen.recording.notePageChange();
  // Serializing is slow for a large page, so it is skipped when the stored picture still matches.
  if (!isPictureCurrent(screen, previousPageId)) {
    screen.autosave.reportPictures([serializeCurrentPage(screen)]);
  }
  screen.showDocument(screen.drawing.switchPageTo(pageId));
  screen.autosave.reportCurrentPage();
  announce(screen, 'selected', { previousPageId });
}

/**
 * Only the order changes, so no picture is taken and no recording is told of a page change.
 */
export function reorderPages(screen: ToolScreen, newPageIdList: readonly string[]): void {
  screen.finishGesture();
  const previousPageIdList = screen.drawing.pageIdList();
  screen.showDocument(screen.drawing.reorderPages(newPageIdList));
  screen.autosave.reportPages();
  announce(screen, 'reordered', { previousPageIdList, newPageIdList });
}

export function duplicateCurrentPage(screen: ToolScreen): void {
  if (!hasRoomForPage(screen) || !isReady(screen.state)) return;
  const { autosave } = screen;
  const original = serializeIfChanged(screen);
  screen.recording.notePageChange();
  autosave.reportPictures([original]);

  const drawing = screen.drawing.duplicateCurrentPage();
  // The copy takes over the original's record, picture included, so the page isn't serialized a
  // second time. The fields from contentOf are spread last and win, which gives the record the
  // content of the new page.
  const copy = storePage(screen, { ...original, ...contentOf(drawing, drawing.currentPageId()) });
  screen.showDocument(drawing, {
    pageIdToThumbnailUrl: {
      ...screen.state.pageIdToThumbnailUrl,
      [copy.pageId]: copy.compositeImageDataUrl ?? undefined,
    },
  });
  // One shape, text box, image or video is enough to switch to the hand. A page with nothing but
  // other objects, or an empty one, keeps its pen.
  if (original.fabricData.objects.some(isMovable)) screen.drawingCanvas?._onPenChange('hand');

  autosave.reportPages();
  autosave.reportPictures([copy]);
  autosave.reportCurrentPage();
  announce(screen, 'duplicated', { originalPageId: original.pageId });
}

export async function confirmDeleteCurrentPage(screen: ToolScreen): Promise<void> {
  const pageId = screen.drawing.currentPageId();
  const isConfirmed = await Alert.danger(
    'Delete Page?',
    'Are you sure you want to delete this page?',
    { confirmLabel: 'Delete' },
  );
  if (!isConfirmed) return;
  await afterImport(screen, () => {
    // The answer is about that page, and about no other that came on screen meanwhile.
    if (screen.drawing.currentPageId() === pageId) deleteCurrentPage(screen);
  });
}

export function deleteCurrentPage(screen: ToolScreen): void {
  // Returns silently if the document refuses. A caller that needs to know has to ask
  // canDeleteCurrentPage first, as reRecord does.
  if (!screen.drawing.canDeleteCurrentPage()) return;
  const { autosave } = screen;
  screen.finishGesture();
  screen.recording.notePageChange();
  const deletedPageId = screen.drawing.currentPageId();
  screen.showDocument(screen.drawing.deleteCurrentPage());

  autosave.reportPages();
  forgetPicture(screen, deletedPageId);
  autosave.reportCurrentPage();
  announce(screen, 'deleted', { deletedPageId });
}

/** Tells the user if not. */
function hasRoomForPage({ props, drawing }: ToolScreen): boolean {
  // Without the flag there is no limit. With a limit of 10, nine pages leave room for one more and
  // ten bring up the alert, which isn't waited for.
  const limit = props.featureFlags?.maxPagesCreativeTools ?? Number.POSITIVE_INFINITY;
  if (drawing.numPages() < limit) return true;
  void Alert.ok(MAX_PAGES_ALERT_TITLE, MAX_PAGES_ALERT_MESSAGE(limit));
  return false;
}

const isMovable = (object: ObjectRecord) => isShape(object) || MOVABLE_TYPES.includes(object.type);

/**
 * To be called after `showDocument`, so that `currentPageId` names the page now on screen. Earlier
 * ids go into `details`.
 */
function announce(
  { drawing }: ToolScreen,
  operation: 'added' | 'selected' | 'reordered' | 'duplicated' | 'deleted',
  details?: object,
): void {
  const currentPageId = drawing.currentPageId();
  EventDispatcher.dispatch(`drawing:page:${operation}`, { currentPageId, ...details });
}
