import type { ToolScreen } from '../tool_screen';

/**
 * Runs what may bring another page on screen: at once, or when the files that were chosen for this
 * page have landed on it.
 */
export async function afterImport(
  screen: ToolScreen,
  operation: () => void | Promise<void>,
): Promise<void> {
  const { drawingCanvas } = screen;
  if (screen.state.isLeavingPage) return;
  if (drawingCanvas?.isImporting()) {
    screen.setState({ isLeavingPage: true });
    while (drawingCanvas.isImporting()) await drawingCanvas.whenImported();
    screen.setState({ isLeavingPage: false });
    if (screen.drawingCanvas !== drawingCanvas) return;
  }
  await operation();
}
