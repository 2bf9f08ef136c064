import type { ToolScreen } from '../tool_screen';

/**
 * Hides all tools, or shows them again. An open menu or a drag ends with them, and the canvas that
 * it had disabled is enabled.
 */
export function toggleTools(screen: ToolScreen): void {
  screen.setState({
    showAllTools: !screen.state.showAllTools,
    isCanvasDisabled: false,
    isPageContextMenuOpen: false,
    sortingPageId: null,
  });
}
