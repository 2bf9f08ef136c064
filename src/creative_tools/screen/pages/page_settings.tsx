import { Modal } from '../../../library/dialogs/modal';
import type { ToolScreen } from '../tool_screen';

/** Each choice is applied to the current page at once, as an undo step. */
export async function showPageSettings(screen: ToolScreen): Promise<void> {
  const { PageSettingsModal } = await import('../../palette/page_settings_modal');
  await Modal.appendToDOMWithPromise((resolve) => (
    <PageSettingsModal
      initialPageSettings={screen.drawing.currentFabricData().orvanePageSettings ?? {}}
      onChangePageSettings={(settings) => screen.view?.updatePageSettings({ ...settings })}
      removeModal={() => resolve()}
    />
  ));
}
