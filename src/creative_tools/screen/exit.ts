import type { DrawingState } from '../../canvas/document/drawing_state';
import { GraphicModal } from '../../library/dialogs/graphic_modal';
import { Images } from '../../library/pictures/images';
import type { PressEvent } from '../../library/primitives/press_tracker';
import { isExistingItem } from './canvas_item';
import { hasContent } from './captions/page_caption';
import { isBlankPage } from './saving/upload_data';
import type { ToolScreen } from './tool_screen';

/** The exit button and the back key. While one press waits for the user's answer, others do nothing. */
export async function confirmExit(screen: ToolScreen, event?: PressEvent): Promise<void> {
  event?.preventDefault();
  if (screen.isConfirmingExit) return;
  screen.isConfirmingExit = true;
  try {
    await leaveIfWanted(screen, event);
  } finally {
    screen.isConfirmingExit = false;
  }
}

/** Whether the screen holds something that the server doesn't. Ends a stroke or a text in progress. */
export function hasUnsavedWork(screen: ToolScreen): boolean {
  screen.finishGesture();
  const { drawingState: drawing } = screen.state;
  if (!drawing || screen.recording.state.isActive() || hasPendingWork(screen)) return true;
  return drawing.canUndo() || (!isExistingItem(screen.props.item) && holdsWork(drawing));
}

/** What can be undone is work, and so is what was entered before a restart, which can't. */
function holdsWork(drawing: DrawingState): boolean {
  return (
    drawing.canUndo() ||
    !drawing.isEmpty() ||
    drawing.toPages().some((page) => !isBlankPage(page.fabricData) || hasContent(page.captionData))
  );
}

/** A recording or a photo on its way to the page is work too, and so is what an open caption sheet holds. */
const hasPendingWork = ({ recording, state, drawingCanvas }: ToolScreen): boolean =>
  recording.saving !== undefined ||
  state.showAudioTextCaption ||
  Boolean(drawingCanvas?.isFileLoading());

async function leaveIfWanted(screen: ToolScreen, event?: PressEvent): Promise<void> {
  const { recording } = screen;
  if (recording.state.isActive()) return recording.askToDiscard();
  recording.cancelStart();
  screen.flushAutosave();
  const { drawingState: drawing } = screen.state;
  const { item, prompt, onExit } = screen.props;
  if (!drawing || !(holdsWork(drawing) || hasPendingWork(screen))) {
    onExit(event, true);
    return;
  }

  screen.view?.exitAudioPlayback();
  // The host knows whether changes to a stored item are worth a question.
  if (isExistingItem(item) && !prompt) {
    onExit(event, false);
    return;
  }

  const count = drawing.numPages();
  const plural = count === 1 ? '' : 's';
  await GraphicModal.danger(
    `Delete ${count} Page${plural}?`,
    Images.Graphics.delete_post,
    `Are you sure you want to delete ${count} page${plural} of work and start over?`,
    {
      text: 'Delete and Start Over',
      iconSource: Images.Icons.delete_white,
      testID: ':delete-post',
      onPress: () => screen.props.onExit(event, true),
    },
  );
}
