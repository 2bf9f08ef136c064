/*
 * Decides what a press of the record button does, from the recording state and from what the
 * document already holds. Pausing and resuming go straight to the ScreenRecording of the screen. A
 * new recording first waits for the page, then has to pass the limit, and if the page already has
 * a recording the user chooses in a dialog how to go on.
 */
import type { DrawingState } from '../../../canvas/document/drawing_state';
import { Alert } from '../../../library/dialogs/alert';
import { GraphicModal } from '../../../library/dialogs/graphic_modal';
import { Images } from '../../../library/pictures/images';
import { hasContent } from '../captions/page_caption';
import { afterImport } from '../pages/after_import';
import { deleteCurrentPage } from '../pages/page_operations';
import type { ToolScreen } from '../tool_screen';

/** The record button and its key: start, pause, resume. */
export async function toggleScreenRecording(screen: ToolScreen): Promise<void> {
  const { recording } = screen;
  if (recording.state.isRecording()) return recording.pause();
  if (recording.state.isPaused()) return recording.resume();
  // The video before counts for the limit and for the question.
  if (!recording.state.isOff() || recording.saving || recording.isRequested) return;
  // Set before the first await, so that a second press during the wait returns at the check above.
  // The `finally` clears it however the request ends, or the button would stay dead.
  recording.isRequested = true;
  try {
    await screen.whenReady();
    if (!hasRoomForRecording(screen)) return;
    // The `await` matters: with a plain `return` the `finally` would run at once, and the request
    // would no longer count as open while the dialog's promise is pending.
    if (countRecordings(screen.drawing, screen.drawing.currentPageId()) > 0)
      return await offerReRecording(screen);
  } finally {
    recording.isRequested = false;
  }
  await recording.start();
}

/** "Re-Record" over the video that a stored page consists of. It is one undo step. */
export function deletePageVideo(screen: ToolScreen): void {
  screen.setState({ drawingState: screen.drawing.pushVideoData(null) });
  screen.autosave.reportPages();
}

/**
 * Videos of any other origin don't count, neither for the limit nor for the question.
 */
function countRecordings(drawing: DrawingState, pageId: string): number {
  return drawing
    .currentFabricData(pageId)
    .objects.filter(
      (object) => object?.type === 'orvaneVideo' && object.origin === 'SCREEN_RECORDING',
    ).length;
}

/** Tells the user if not. */
function hasRoomForRecording({ drawing, props }: ToolScreen): boolean {
  // The page limit also serves as the limit of recordings in the whole post. With a limit of 3,
  // two recordings on one page and one on another make 3, and the press is refused.
  const limit = props.featureFlags?.maxPagesCreativeTools ?? Number.POSITIVE_INFINITY;
  const total = drawing.pageIdList().reduce((sum, id) => sum + countRecordings(drawing, id), 0);
  if (total < limit) return true;
  void Alert.ok(
    'Max Kelvora Videos Limit Reached',
    `You can only have ${limit} Kelvora videos per post.`,
  );
  props.logging?.info('Kelvora limit: blocked mic button', {
    category: 'creative_tools',
    num_screen_recordings_on_page: countRecordings(drawing, drawing.currentPageId()),
    num_screen_recordings_in_post: total,
    max_screen_recordings_in_post: limit,
    num_pages: drawing.numPages(),
    max_pages: limit,
  });
  return false;
}

function offerReRecording(screen: ToolScreen): Promise<void> {
  return GraphicModal.show(
    'Re-Record Your Kelvora?',
    Images.Graphics.screen_recording_option,
    'Do you want to re-record or start a new recording?',
    {
      text: 'Start New Recording',
      iconSource: Images.Icons.microphone_white,
      testID: ':start-new-recording',
      // Needs no check of its own: `start` does nothing unless the recording state is off.
      onPress: () => void screen.recording.start(),
    },
    {
      text: 'Re-Record',
      iconSource: Images.Icons.re_record_black,
      testID: ':re-record',
      onPress: () => void afterImport(screen, () => reRecord(screen)),
    },
  );
}

/** A page that is nothing but its recording was made for it: the drawing is on the other pages. */
function reRecord(screen: ToolScreen): void {
  const { drawing } = screen;
  // Objects with `orvaneImplicitBounds` are left out of the count, so a video beside one of them
  // is still the only object.
  const objects = drawing
    .currentFabricData()
    .objects.filter((object) => !object?.orvaneImplicitBounds);
  // A caption counts as work of the user: a lone recording with a caption is not treated as a page
  // of its own.
  const isOnlyRecording = objects.length === 1 && !hasContent(drawing.currentCaptionData());
  if (isOnlyRecording && drawing.canDeleteCurrentPage()) {
    deleteCurrentPage(screen);
  } else {
    screen.drawingCanvas?.removeVideo('SCREEN_RECORDING');
    void screen.recording.start();
  }
}
