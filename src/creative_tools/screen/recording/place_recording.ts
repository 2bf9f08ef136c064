import { getFileFromBlob } from '../../../basics/file_contents';
import { Environment } from '../../../bridge/environment';
import { isDrawing } from '../../../canvas/engine/brushes/stroke_targets';
import { ATTACHMENT_EDITOR_MODES } from '../../../canvas/view/selection/interaction_store';
import { delay } from '../../../library/delay';
import { GraphicModal } from '../../../library/dialogs/graphic_modal';
import { Images } from '../../../library/pictures/images';
import type { AssetOptions } from '../../assets/host_assets';
import type { RecordedVideo } from '../../recording/recorded_video';
import { insertBlankPage, selectPage } from '../pages/page_operations';
import { updateThumbnail } from '../saving/page_pictures';
import type { ToolScreen } from '../tool_screen';
import { isOverlayShown } from '../tool_state';

const CHECK_INTERVAL_MS = 250;

const PLACEMENT: AssetOptions = {
  scale: 1,
  lockStatus: 'unlocked',
  metadata: { origin: 'SCREEN_RECORDING' },
};

/**
 * Hands a finished recording to the host and puts it on the page where it ended, or on a new first
 * page if it went across several.
 */
export async function placeRecording(
  screen: ToolScreen,
  recording: RecordedVideo,
  pageId: string,
  stoppedAt: number,
): Promise<void> {
  const stored = (await screen.props.onScreenRecordingAdded?.(recording)) ?? recording;
  const { assetUrl, thumbnailUrl } = stored;
  await whenPageCanTurn(screen, recording.isMultipageRecording ? undefined : pageId);
  if (recording.isMultipageRecording) {
    await insertBlankPage(screen, 0);
    void showNewPageNotice();
  } else {
    // The user may have turned the page while the host was storing the video.
    selectPage(screen, pageId);
    await screen.whenReady();
  }
  if (thumbnailUrl) updateThumbnail(screen, thumbnailUrl);

  if (Environment.platform === Environment.WEB && thumbnailUrl) {
    const placement = { ...PLACEMENT, askedAt: stoppedAt };
    await screen.drawingCanvas?.addVideoToCanvas(assetUrl, thumbnailUrl, placement);
  } else {
    const video = { type: 'video', assetUrl, thumbnailUrl, options: PLACEMENT } as const;
    await screen.drawingCanvas?._loadAssetsOnCanvasMobile([video], stoppedAt);
  }
  void upload(screen, stored);
}

/**
 * What is being written, or is on its way to the page, would end up on the next one, and a stroke would
 * lose its end. `nextPageId` is known unless that page is new: if it is on screen, nothing has to be
 * waited for.
 */
async function whenPageCanTurn(screen: ToolScreen, nextPageId?: string): Promise<void> {
  await screen.whenReady();
  while (
    screen.drawing.currentPageId() !== nextPageId &&
    (isAtWork(screen) || screen.drawingCanvas?.isImporting())
  ) {
    await delay(CHECK_INTERVAL_MS);
    await screen.whenReady();
  }
}

/** On the canvas, in the sheet of the caption or of another tool, or in a dialog for an object. */
function isAtWork({ state, view }: ToolScreen): boolean {
  if (isOverlayShown(state)) return true;
  if (!view) return false;
  return (
    isDrawing(view._canvas) ||
    view.activeLabelIsEditing() ||
    view.reportOpenDialog !== undefined ||
    ATTACHMENT_EDITOR_MODES.includes(view.interaction.state.objectContextMenuMode)
  );
}

/** The service keeps a failed upload, and tells of it. */
async function upload(screen: ToolScreen, { assetUrl, blob, mimeType, videoInfo }: RecordedVideo) {
  const service = screen.props.canvasUploadService;
  if (!service || !blob) return;
  const file = getFileFromBlob(blob, 'screen_recording.webm');
  const fileData = { dataUrl: assetUrl, file, mimeType, videoInfo };
  await Promise.allSettled([service.requestAssetUploadAndProceed(fileData)]);
  screen.autosave.reportPages();
}

const showNewPageNotice = () =>
  GraphicModal.show(
    'Recording Added to New Page',
    Images.Graphics.recording_page_zip_up,
    'Your multipage recording was added to a new page. The rest of your work is still on the following pages.',
    { text: 'OK', testID: ':ok-button', onPress: () => {} },
  );
