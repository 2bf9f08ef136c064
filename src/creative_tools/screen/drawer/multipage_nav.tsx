/*
 * Lays out the page drawer: a list of thumbnails, the button that slides it in and out, and the
 * menu for the current page. Whether drawer and menu are open, and which page is current or
 * dragged, comes from the props; kept here are the menu's anchor, the focus ring's state and the
 * elements to focus. A press on a thumbnail's footer is measured by `openMenu` and reported to the
 * parent, whose answer in `isPageContextMenuOpen` shows the menu. When the current page or the
 * page list changes, the focus moves to the current page.
 */
import { memo, use, useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import type { ButtonHandle } from '../../../library/buttons/button';
import type { ImageSource } from '../../../library/primitives/image';
import type { PressEvent } from '../../../library/primitives/press_tracker';
import { Colors } from '../../../library/style/colors';
import { DiscreteDimensionsContext, StyleSheet } from '../../../library/style/discrete';
import { View } from '../../../library/views/view';
import { slideTo } from '../../palette/slide';
import { AddPageButton } from './add_page_button';
import { drawerLayoutFor, PAGE_DRAWER_TRANSITION_DURATION } from './drawer_layout';
import { type MenuAnchor, type PageAction, PageActionsMenu } from './page_actions_menu';
import { PageDrawerButton } from './page_drawer_button';
import { PageList } from './page_list';
import { PageThumbnail } from './page_thumbnail';

/** Beside the drawer, for its button. */
const BUTTON_ROOM = 150;

/**
 * When closing, `visibility` waits until the slide is over. The open style has no delay, so the
 * content is visible from the start of the slide in.
 */
const styles = StyleSheet.create({
  // Cuts off the closed drawer, which the page could else be scrolled to.
  window: {
    alignItems: 'flex-end',
    bottom: 0,
    overflow: 'clip',
    position: 'absolute',
    right: 0,
    top: 0,
  },
  sliding: { flex: 1 },
  content: {
    backgroundColor: Colors.backgroundGray,
    flex: 1,
    shadowColor: Colors.transparentBlack30,
    shadowRadius: 4,
    transitionProperty: 'visibility',
  },
  // Out of the way of the Tab key and of screen readers, once it is out of sight.
  contentClosed: { transitionDelay: `${PAGE_DRAWER_TRANSITION_DURATION}ms`, visibility: 'hidden' },
});

export interface MultipageNavProps {
  pageIdList: readonly string[];
  pageIdToThumbnailUrl: Readonly<Record<string, ImageSource>>;
  currentPageId?: string | null;
  /** The page that is being dragged. */
  sortingPageId?: string | null;
  /** What the closed drawer's button says: "3/7". */
  multipageButtonText: string;
  isMultipageNavOpen: boolean;
  isPageContextMenuOpen: boolean;
  /** The pages came from an activity's template. */
  hasPromptTemplate?: boolean;
  /** For the log. */
  itemId?: string | null;
  onAddPage: () => void;
  onSelectPage: (pageId: string) => void;
  onReorderPages: (pageIdList: string[]) => void;
  onDuplicateCurrentPage: () => void;
  onDeleteCurrentPage: () => void;
  onShowPageSettings: () => void;
  setSortingPageId: (pageId: string | null) => void;
  toggleViewMultipageNav: () => void;
  onOpenPageContextMenu: () => void;
  onClosePageContextMenu: () => void;
}

/**
 * The drawer of page thumbnails at the right edge, for a row that it fills in height. It takes or gives up its
 * room at once and slides over it, so the canvas beside it is laid out only once.
 */
export const MultipageNav = memo(function MultipageNav(props: MultipageNavProps) {
  const { pageIdList, currentPageId, sortingPageId, onSelectPage, onOpenPageContextMenu } = props;
  const { isMultipageNavOpen: isOpen, isPageContextMenuOpen: isMenuOpen } = props;
  const { width, rowHeight } = drawerLayoutFor(use(DiscreteDimensionsContext).size);
  const root = useRef<HTMLDivElement>(null);
  const drawerButton = useRef<ButtonHandle>(null);
  const currentPageButton = useRef<ButtonHandle>(null);
  const [menuAnchor, setMenuAnchor] = useState<MenuAnchor>();
  // To a finger, a ring around what a script focused looks like a second selection.
  const [hidesFocusRing, setHidesFocusRing] = useState(true);

  // With the drawer closed, or without a current page in the list, the focus goes to the drawer's
  // button instead. `preventScroll` leaves the scrolling to `PageList`, which centres the page
  // itself.
  const focusCurrentPage = () => {
    const button = (isOpen && currentPageButton.current) || drawerButton.current;
    button?.getNode()?.focus({ preventScroll: true });
  };
  // Current page and order in one string: with b current in a, b it is "b,a,b", and deleting a
  // makes it "b,b". Selecting, adding, deleting and reordering thus change it.
  useOnChange([currentPageId, ...pageIdList].join(), focusCurrentPage);

  const openMenu = useCallback(
    ({ target, pressedBy }: PressEvent) => {
      // The menu is placed from the drawer's top, not the window's: with the drawer at 60 and the
      // footer from 200 to 220, the anchor runs from 140 to 160.
      if (!root.current) return;
      const drawer = root.current.getBoundingClientRect();
      const footer = target.getBoundingClientRect();
      setMenuAnchor({
        top: footer.top - drawer.top,
        bottom: footer.bottom - drawer.top,
        drawerHeight: drawer.height,
        isOpenedByKey: pressedBy === 'key',
      });
      onOpenPageContextMenu();
    },
    [onOpenPageContextMenu],
  );
  // Gives the focus back only after opening by key, since `PageActionsMenu` takes the focus only
  // then.
  const closeMenu = () => {
    if (menuAnchor?.isOpenedByKey) focusCurrentPage();
    props.onClosePageContextMenu();
  };
  const operations: Record<PageAction, () => void> = {
    showPageSettings: props.onShowPageSettings,
    duplicate: props.onDuplicateCurrentPage,
    delete: props.onDeleteCurrentPage,
  };

  // The ref goes to the current page's thumbnail alone, so `currentPageButton` follows the
  // selection. During a drag the mark moves to the dragged page, and afterwards falls back to the
  // current one.
  const renderPage = (pageId: string, index: number) => (
    <PageThumbnail
      ref={pageId === currentPageId ? currentPageButton : undefined}
      pageId={pageId}
      index={index}
      imageUrl={props.pageIdToThumbnailUrl[pageId]}
      itemId={props.itemId}
      isCurrent={pageId === currentPageId}
      isMarked={pageId === (sortingPageId ?? currentPageId)}
      isDragged={pageId === sortingPageId}
      isMenuOpen={isMenuOpen}
      onSelect={onSelectPage}
      onOpenMenu={openMenu}
    />
  );

  // The outer width jumps between 0 and `width`, while the inner window keeps its size. With a
  // width of 100 the window is 250 wide; closed, the content is shifted 100 to the right and cut
  // off, and the button stays in the strip of 150. `box-none` lets presses in that strip through
  // to what lies beneath.
  return (
    <View
      ref={root}
      className={hidesFocusRing ? 'orvane-hidden-focus' : undefined}
      onKeyUpCapture={() => setHidesFocusRing(false)}
      style={{ width: isOpen ? width : 0 }}
    >
      <View pointerEvents="box-none" style={[styles.window, { width: width + BUTTON_ROOM }]}>
        <View
          style={[
            styles.sliding,
            { width },
            slideTo({ x: isOpen ? 0 : width }, PAGE_DRAWER_TRANSITION_DURATION),
          ]}
        >
          <View style={[styles.content, !isOpen && styles.contentClosed]}>
            <PageList
              {...{ pageIdList, currentPageId, sortingPageId, rowHeight, renderPage, onSelectPage }}
              isSortingDisabled={isMenuOpen}
              setSortingPageId={props.setSortingPageId}
              onReorderPages={props.onReorderPages}
            />
            <AddPageButton onPress={props.onAddPage} />
          </View>
          {pageIdList.length > 0 && (
            <PageDrawerButton
              ref={drawerButton}
              buttonText={props.multipageButtonText}
              isOpen={isOpen}
              onPress={props.toggleViewMultipageNav}
            />
          )}
        </View>
      </View>
      {isMenuOpen && menuAnchor && (
        <PageActionsMenu
          anchor={menuAnchor}
          pageCount={pageIdList.length}
          hasPromptTemplate={props.hasPromptTemplate ?? false}
          onSelectAction={(action) => {
            operations[action]();
            closeMenu();
          }}
          onDismiss={closeMenu}
        />
      )}
    </View>
  );
});

/** Like an effect on the value, but not at mounting. */
function useOnChange(value: string, onChange: () => void): void {
  // Starts as the first value, so the effect finds no difference at mounting.
  const last = useRef(value);
  // Calls the `onChange` of the latest render, though the effect depends on the value alone. When
  // it runs, the refs already point to the new elements.
  const tell = useEffectEvent(onChange);
  useEffect(() => {
    if (last.current !== value) tell();
    last.current = value;
  }, [value]);
}
