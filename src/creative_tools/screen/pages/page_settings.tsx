import { loadDialog } from '../../../library/dialogs/load_dialog';
import { Modal } from '../../../library/dialogs/modal';
import type { ToolScreen } from '../tool_screen';

/** Each choice is applied to the current page at once, as an undo step. */
export async function showPageSettings(screen: ToolScreen): Promise<void> {
  const loaded = await loadDialog('Page Settings', import('../../palette/page_settings_modal'));
  if (!loaded) return;
  await Modal.appendToDOMWithPromise((resolve) => (
    <loaded.PageSettingsModal
      initialPageSettings={screen.drawing.currentFabricData().orvanePageSettings ?? {}}
      onChangePageSettings={(settings) => screen.view?.updatePageSettings({ ...settings })}
      removeModal={() => resolve()}
    />
  ));
}
