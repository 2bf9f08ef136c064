import { lacksObjects } from '../../../canvas/engine/loading/load_page';
import { retryFailedPictures } from '../../../canvas/engine/loading/picture_loader';
import { Alert } from '../../../library/dialogs/alert';
import { storeCaption } from '../captions/page_caption';
import { selectPage } from '../pages/page_operations';
import type { ToolScreen } from '../tool_screen';
import { isInitialized, isLoadingPage, type ToolState } from '../tool_state';
import {
  acceptPicture,
  isPictureCurrent,
  serializeCurrentPage,
  serializeIfChanged,
} from './page_pictures';
import { buildUploadData, pagesToUpload } from './upload_data';
import type { FileUploadMap, UploadData } from './upload_records';

const REENABLE_GREEN_CHECK_ON_MOBILE_MS = 10_000;

export const isDoneDisabled = (state: ToolState): boolean =>
  state.firstDeserializationOnMount || !isInitialized(state) || state.didPressDoneOnMobile;

/** Done or Save as Draft. A press while a page loads counts once it is there. */
export async function finishWork(screen: ToolScreen, how: 'onDone' | 'onSaveDraft'): Promise<void> {
  screen.view?.exitAudioPlayback();
  await screen.whenReady();
  if (isDoneDisabled(screen.state)) return;
  screen.recording.cancelStart();
  screen.flushAutosave();
  if (isReadyForUpload(screen) && (await takeMissingPictures(screen))) screen.props[how]?.();
}

/** Tells the user if not. */
function isReadyForUpload({ drawingCanvas, props, recording }: ToolScreen): boolean {
  if (drawingCanvas?.isFileLoading() || recording.saving) {
    void Alert.ok(
      "We're uploading your post, this can take a few minutes.",
      "If you keep seeing this message, check your internet connection to make sure you're still online.",
    );
    return false;
  }
  if (props.isOnline === false) {
    void Alert.ok(
      'No Internet Connection',
      'Please make sure you are connected to the internet to use Orvane. If you have internet, make sure your firewall is not blocking Orvane.',
    );
    return false;
  }
  return true;
}

/** The host is at work, or has ended. Done is locked meanwhile, for a limited time. */
export function setDoneLocked(screen: ToolScreen, isHostUploading: boolean): void {
  screen.view?.exitAudioPlayback();
  screen.setState({ isHostUploading, didPressDoneOnMobile: isHostUploading });
  clearTimeout(screen.doneLockTimer);
  if (!isHostUploading) return;
  screen.doneLockTimer = setTimeout(
    () => screen.setState({ didPressDoneOnMobile: false }),
    REENABLE_GREEN_CHECK_ON_MOBILE_MS,
  );
}

export async function getUploadData(screen: ToolScreen, ids: FileUploadMap): Promise<UploadData> {
  // While the host stored the files, the user may have recorded, chosen a photo, or written a caption.
  await screen.whenReady();
  do {
    while (screen.drawingCanvas?.isFileLoading()) await screen.drawingCanvas.whenFilesLoaded();
    screen.recording.stop();
    await screen.recording.saving;
    if (!(await takeMissingPictures(screen))) throw new Error('The user waits for a photo to load');
    // Whoever goes on working may have turned the page just now.
  } while (isLoadingPage(screen.state) || screen.drawingCanvas?.isFileLoading());
  screen.drawingCanvas?.zoomOut(true);
  serializeCurrentPage(screen);
  screen.autosave.flush();
  const { item, logging } = screen.props;
  const serializedPages = screen.state.serializedPages ?? {};
  return buildUploadData({ drawing: screen.drawing, serializedPages, item, logging }, ids);
}

/**
 * A page gets its picture when it is left. One that came back another way, by an undo or after a
 * restart, is shown for a moment so that it is never uploaded with a wrong picture or none. So is one
 * on which a photo did not load. Returns whether the work may go out as it is. Presses that have waited
 * for the same page get one answer, and the user one question.
 */
function takeMissingPictures(screen: ToolScreen): Promise<boolean> {
  screen.takingPictures ??= takePictures(screen).finally(() => {
    screen.takingPictures = undefined;
  });
  return screen.takingPictures;
}

async function takePictures(screen: ToolScreen): Promise<boolean> {
  await screen.whenReady();
  // A stroke, a label or a caption in progress belongs to the work, and changes its page.
  screen.finishGesture();
  if (screen.captionDraft) storeCaption(screen, screen.captionDraft);
  const shownPageId = screen.drawing.currentPageId();
  const missing = pagesToUpload(screen.drawing, screen.props.item).filter(
    (pageId) => pageId !== shownPageId && !isPictureCurrent(screen, pageId),
  );
  const { view } = screen;
  const isShownIncomplete =
    view && lacksObjects(view._canvas) && !isPictureCurrent(screen, shownPageId);
  if (missing.length === 0 && !isShownIncomplete) return true;
  screen.setState({ isTakingPictures: true });
  try {
    await retryFailedPictures();
    if (isShownIncomplete) await view.reloadPage();
    const turning = showInTurn(screen, [...missing, shownPageId]);
    // A photo that arrives meanwhile is for the page that the user sees, also if a picture fails.
    if (view) view.placementQueue.pause = turning.catch(() => {});
    await turning;
    serializeIfChanged(screen);
    return await mayLackPhotos(screen);
  } finally {
    screen.setState({ isTakingPictures: false });
  }
}

async function showInTurn(screen: ToolScreen, pageIds: readonly string[]): Promise<void> {
  for (const pageId of pageIds) {
    selectPage(screen, pageId);
    await screen.whenReady();
  }
}

/** The new picture of a page would take the place of the stored one, on which others still see the photo. */
async function mayLackPhotos(screen: ToolScreen): Promise<boolean> {
  const incomplete = pagesToUpload(screen.drawing, screen.props.item).filter(
    (pageId) => !isPictureCurrent(screen, pageId),
  );
  if (incomplete.length === 0) return true;
  const isConfirmed = await Alert.danger(
    'Photo Not Loaded',
    "A photo didn't load, so nobody would see it in your post. Try again in a moment, or go on without it.",
    { confirmLabel: 'Go On Without It' },
  );
  if (isConfirmed) for (const pageId of incomplete) acceptPicture(screen, pageId);
  return isConfirmed;
}
