/*
 * Shows the caption editor for the current page and passes its results on to the screen. Saving
 * closes the sheet and stores the caption, while a draft is only noted on the screen object.
 */
import { useEffect } from 'react';
import { AudioTextCaption } from '../../recording/captions/audio_text_caption';
import type { ScreenPartProps } from '../layout/screen_part';
import { announceCaptionChanges, saveCaption } from './page_caption';

/** The sheet for the current page's caption, while it is open. */
export function CaptionSheet({ screen, state, toolProps }: ScreenPartProps) {
  // Runs before the early return below, so changes by undo are announced with the sheet closed
  // too. The function it returns ends the subscription on unmount.
  useEffect(() => announceCaptionChanges(screen), [screen]);
  const { drawingCanvas } = screen;
  const { showAudioTextCaption, contentDimensions, drawingState } = state;
  if (!showAudioTextCaption || !drawingCanvas || !contentDimensions) return null;
  return (
    <AudioTextCaption
      captionData={drawingState?.currentCaptionData()}
      saveCaptionData={(caption) => saveCaption(screen, caption)}
      onDraftChange={(draft) => {
        // A plain field, not `setState`, so typing causes no state change; `saveCaption` clears
        // it.
        screen.captionDraft = draft;
      }}
      contentDimensions={contentDimensions}
      isTextOnly={toolProps.hasOnlyTextCaptions}
      disablesTextCaptionAutoFocus={toolProps.disablesTextCaptionAutoFocus}
      onPressUpload={drawingCanvas._addAudioAssetToCanvas}
    />
  );
}
