import { canRecordWebm } from '../../recording/devices/media_devices';
import { serializeCurrentPage } from '../saving/page_pictures';
import { toCompositeImageScaleMap, toCompositeImageURLMap } from '../saving/serialized_page';
import type { ToolScreen } from '../tool_screen';
import { alertVideoNotSupported } from './unsupported_alerts';

/** Asks the host for the tool's own camera, and leaves it all that the next screen needs to go on. */
export async function leaveForCamera(screen: ToolScreen, isVideoCamera = false): Promise<void> {
  const { onCanvasCameraButtonPressed } = screen.props;
  const isBusy = screen.state.isSavingRecording || screen.state.isWaitingForCamera;
  if (!onCanvasCameraButtonPressed || isBusy) return;
  if (isVideoCamera && !canRecordWebm()) {
    await alertVideoNotSupported();
    return;
  }
  // Whatever is still on its way would find no page to come to.
  screen.setState({ isWaitingForCamera: true });
  await screen.drawingCanvas?.whenFilesLoaded();
  await screen.recording.saving;
  await screen.whenReady();
  screen.setState({ isWaitingForCamera: false });
  screen.autosave.reportPictures([serializeCurrentPage(screen)]);

  const { serializedPages, pens, labelStylePreset, shapeStylePreset } = screen.state;
  const pages = Object.values(serializedPages ?? {});
  const [cachedScreenRecorder, cachedShouldResumeRecording] = screen.recording.lendToHost();
  onCanvasCameraButtonPressed(isVideoCamera, {
    cachedDrawingState: screen.drawing,
    cachedCompositeImageURLs: toCompositeImageURLMap(pages),
    cachedCompositeImageScaleMappings: toCompositeImageScaleMap(pages),
    cachedPens: pens,
    cachedStylePresets: { labelStylePreset, shapeStylePreset },
    cachedScreenRecorder,
    cachedShouldResumeRecording,
  });
}

/** A recording that ran before the detour goes on once its page is back. */
export async function resumeAfterCamera(screen: ToolScreen): Promise<void> {
  if (!screen.props.cachedShouldResumeRecording) return;
  await screen.whenReady();
  screen.recording.resume();
}
