/*
 * Shows the page drawer and connects it to the operations on pages. The list, the current page and
 * the counter are read from the drawing at each render, while thumbnails, the open menu and the
 * drag come from the state. Shortcuts, present only with their feature flag, use the same
 * callbacks as the drawer, so a key and a button take the same path.
 */
import { useMemo } from 'react';
import { Hotkeys } from '../../../library/input/hotkeys';
import { StyleSheet } from '../../../library/style/discrete';
import { View } from '../../../library/views/view';
import { MultipageNav } from '../drawer/multipage_nav';
import { leavePage, turnToPage } from '../pages/leave_page';
import {
  addPage,
  confirmDeleteCurrentPage,
  duplicateCurrentPage,
  reorderPages,
} from '../pages/page_operations';
import { showPageSettings } from '../pages/page_settings';
import type { ToolScreen } from '../tool_screen';
import type { ScreenPartProps } from './screen_part';

const styles = StyleSheet.create({ landmark: { flexDirection: 'row' } });

const createCallbacks = (screen: ToolScreen) => ({
  // Adding a page is handed to `leavePage` as an operation instead of being called here, so that
  // `leavePage` decides when it runs. Duplicating does the same.
  onAddPage: () => leavePage(screen, () => addPage(screen)),
  onSelectPage: (pageId: string) => turnToPage(screen, pageId),
  onReorderPages: (pageIdList: readonly string[]) => reorderPages(screen, pageIdList),
  onDuplicateCurrentPage: () => leavePage(screen, () => duplicateCurrentPage(screen)),
  onDeleteCurrentPage: () => confirmDeleteCurrentPage(screen),
  onShowPageSettings: () => showPageSettings(screen),
  // The id is null when no page is being dragged; hiding or showing the tools resets it too.
  setSortingPageId: (sortingPageId: string | null) => screen.setState({ sortingPageId }),
  toggleViewMultipageNav: () =>
    screen.setState({ isMultipageNavOpen: !screen.state.isMultipageNavOpen }),
  // The open menu and the disabled canvas belong together: opening sets both flags and closing
  // clears both. Setting only one would leave the canvas dead without a menu, or live beneath it.
  onOpenPageContextMenu: () =>
    screen.setState({ isPageContextMenuOpen: true, isCanvasDisabled: true }),
  onClosePageContextMenu: () =>
    screen.setState({ isPageContextMenuOpen: false, isCanvasDisabled: false }),
});

/** The page drawer and its keys. The screen has to be initialized. */
export function PageNavigation({ screen, state, toolProps }: ScreenPartProps) {
  const callbacks = useMemo(() => createCallbacks(screen), [screen]);
  // The drawing is read from the screen because `state.drawingState` may still be undefined. Its
  // page index starts at 0, so the counter adds 1: index 2 of five pages reads 3/5.
  const { drawing } = screen;
  return (
    <View accessibilityRole="navigation" accessibilityLabel="Pages" style={styles.landmark}>
      {toolProps.featureFlags?.enableToolKeyboardShortcuts && (
        <>
          <Hotkeys keyName="ctrl+m" onKeyDown={callbacks.onAddPage} />
          <Hotkeys
            keyName="ctrl+shift+d,cmd+shift+d"
            preventDefault
            onKeyDown={callbacks.onDuplicateCurrentPage}
          />
        </>
      )}
      <MultipageNav
        {...callbacks}
        pageIdList={drawing.pageIdList()}
        currentPageId={drawing.currentPageId()}
        pageIdToThumbnailUrl={state.pageIdToThumbnailUrl}
        multipageButtonText={`${drawing.currentPageIndex() + 1}/${drawing.numPages()}`}
        isMultipageNavOpen={state.isMultipageNavOpen}
        isPageContextMenuOpen={state.isPageContextMenuOpen}
        sortingPageId={state.sortingPageId}
        hasPromptTemplate={Boolean(
          toolProps.prompt?.template_item_id || toolProps.prompt?.template_item,
        )}
        itemId={toolProps.item?.item_id}
      />
    </View>
  );
}
