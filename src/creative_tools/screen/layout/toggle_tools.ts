import type { ToolScreen } from '../tool_screen';

/** An open menu or a drag goes with the tools, and must not leave the canvas disabled. */
export function toggleTools(screen: ToolScreen): void {
  screen.setState({
    showAllTools: !screen.state.showAllTools,
    isCanvasDisabled: false,
    isPageContextMenuOpen: false,
    sortingPageId: null,
  });
}
