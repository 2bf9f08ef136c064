import type { AudioRecording, CaptionData } from '../../../canvas/document/drawing_page';
import type { ToolScreen } from '../tool_screen';
import { uploadAudio } from './voice_upload';

const STATUS_DURATION_MS = 2000;

export function openCaption(screen: ToolScreen): void {
  screen.view?.exitAudioPlayback();
  screen.drawingCanvas?.deselectActiveObjects();
  screen.setState({ showAudioTextCaption: true, isCanvasDisabled: false });
}

/** Closes the sheet. */
export function saveCaption(screen: ToolScreen, next: CaptionData): void {
  screen.captionDraft = undefined;
  screen.setState({ showAudioTextCaption: false });
  storeCaption(screen, next);
}

/** What changed is one undo step. */
export function storeCaption(screen: ToolScreen, next: CaptionData): void {
  const { drawing } = screen;
  const current = drawing.currentCaptionData();
  const caption = mergeCaption(current, next);
  if (caption !== current) screen.setState({ drawingState: drawing.pushCaptionData(caption) });
  screen.autosave.reportPages();
  const hasNewVoice = !isSameVoice(current.audio, next.audio);
  if (hasNewVoice && next.audio) void uploadAudio(screen, next.audio);
}

/** Returns the very same caption if the sheet has changed nothing. */
export function mergeCaption(current: CaptionData, next: CaptionData): CaptionData {
  const hasNewText = !isSameText(current, next);
  // A file that was picked has no length until it is loaded.
  const isLengthNew = !current.audioCaptionDuration && Boolean(next.audioCaptionDuration);
  const hasNewVoice = isLengthNew || !isSameVoice(current.audio, next.audio);
  if (!hasNewText && !hasNewVoice) return current;
  const { text, audio, audioCaptionDuration } = next;
  return {
    ...current,
    ...(hasNewText && { text }),
    // The storage id was that of the voice before.
    ...(hasNewVoice && { audio, audioCaptionDuration, audioId: undefined }),
  };
}

/** Tells of every change of the shown page's caption, by undo and redo too. Returns its end. */
export function announceCaptionChanges(screen: ToolScreen): () => void {
  return screen.subscribe(({ drawingState: drawing }, { drawingState: before }) => {
    if (!drawing || drawing === before || drawing.currentPageId() !== before?.currentPageId())
      return;
    const text = describeChange(before.currentCaptionData(), drawing.currentCaptionData());
    if (text) screen.setState({ captionStatusMessage: { text, duration: STATUS_DURATION_MS } });
  });
}

function describeChange(previous: CaptionData, current: CaptionData): string | undefined {
  if (isSameText(previous, current) && isSameVoice(previous.audio, current.audio)) return undefined;
  if (!hasContent(previous)) return 'Caption added';
  return hasContent(current) ? 'Caption updated' : 'Caption deleted';
}

export const hasContent = ({ text, audio }: CaptionData) => Boolean(text || audio?.audioUrl);

const isSameText = (a: CaptionData, b: CaptionData) => (a.text || '') === (b.text || '');

/** Every clip has an address of its own, and the several forms of "no voice" have none. */
const isSameVoice = (a: AudioRecording | null, b: AudioRecording | null) =>
  (a?.audioUrl || null) === (b?.audioUrl || null);
