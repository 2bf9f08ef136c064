import type { ToolScreen } from '../tool_screen';
import type { ToolState } from '../tool_state';

/** The caption button makes way for a popover. */
export function openPopover(screen: ToolScreen, which: Partial<ToolState>): void {
  screen.setState({ ...which, isCaptionButtonVisible: false, isCanvasDisabled: false });
}

function closePopover(screen: ToolScreen, which: Partial<ToolState>): void {
  screen.setState({ ...which, isCaptionButtonVisible: true });
}

export function closeLinkAdder(screen: ToolScreen): void {
  closePopover(screen, { linkAdderShown: false, isAddingFullSizeLink: false });
}
