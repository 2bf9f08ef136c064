/*
 * Shows the popovers whose flags are set in the state and passes what the user picks straight to
 * the drawing canvas. Opening and closing go through a pair of helpers that also hide the caption
 * button and bring it back, so a popover's flag and the button change in one update.
 */
import { AddLinkPopover } from '../../palette/sheets/add_link_popover';
import { BackgroundPicker } from '../../palette/sheets/background_picker';
import { ShapePicker } from '../../palette/sheets/shape_picker';
import type { ToolScreen } from '../tool_screen';
import type { ToolState } from '../tool_state';
import type { ScreenPartProps } from './screen_part';

/** Opens a popover, and hides the caption button while it is open. */
export function openPopover(screen: ToolScreen, which: Partial<ToolState>): void {
  // The fixed values come after the spread and win over `which`. Enabling the canvas also lifts a
  // block that a menu may have left on it.
  screen.setState({ ...which, isCaptionButtonVisible: false, isCanvasDisabled: false });
}

/**
 * Whatever was opened with `openPopover` has to be closed through here, or the caption button
 * stays hidden.
 */
function closePopover(screen: ToolScreen, which: Partial<ToolState>): void {
  screen.setState({ ...which, isCaptionButtonVisible: true });
}

/**
 * The full-size mode is cleared with the popover, or it would still be set when the next link is
 * added.
 */
function closeLinkAdder(screen: ToolScreen): void {
  closePopover(screen, { linkAdderShown: false, isAddingFullSizeLink: false });
}

/**
 * The pickers for shapes and backgrounds, and the popover for a link. They put things on the page,
 * so they wait until the first one is loaded.
 */
export function Popovers({ screen, state }: ScreenPartProps) {
  // The handle is no part of the state, so setting it renders nothing. The popovers appear with
  // the state change that clears `firstDeserializationOnMount`.
  const { drawingCanvas } = screen;
  const { contentDimensions } = state;
  if (!drawingCanvas || !contentDimensions || state.firstDeserializationOnMount) return null;
  return (
    <>
      {state.shapePickerShown && (
        <ShapePicker
          contentDimensions={contentDimensions}
          shapeStylePreset={state.shapeStylePreset}
          onPickShape={drawingCanvas.onPickShape}
          onCancel={(hasPickedShape) => {
            // Selecting waits for the picker to close and is skipped if nothing was picked, which
            // leaves the selection as it was.
            if (hasPickedShape) drawingCanvas.selectLastShape();
            closePopover(screen, { shapePickerShown: false });
          }}
        />
      )}
      {state.backgroundPickerShown && (
        <BackgroundPicker
          contentDimensions={contentDimensions}
          onChangeBackground={drawingCanvas.setBackgroundColor}
          onCancel={() => closePopover(screen, { backgroundPickerShown: false })}
        />
      )}
      {state.linkAdderShown && (
        <AddLinkPopover
          contentDimensions={contentDimensions}
          onAddLink={drawingCanvas.onAddLink}
          onCancel={() => closeLinkAdder(screen)}
        />
      )}
    </>
  );
}
