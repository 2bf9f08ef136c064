/*
 * Lays out the main menu and the submenu that `mode` names. On a larger screen both stand side by
 * side and hovering over an entry switches the submenu; on a small one the submenu takes the
 * menu's place. Before an entry's action runs, its box is measured, and the submenu is placed from
 * that box. The mode itself belongs to the parent and is changed only through `setMode`.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { ObjectContextMenuMode } from '../../../canvas/view/selection/interaction_store';
import { OutsideClickHandler } from '../../../library/input/outside_click_handler';
import type { PressEvent } from '../../../library/primitives/press_tracker';
import { StyleSheet } from '../../../library/style/discrete';
import { type MenuOption, VerticalListMenu } from '../../palette/menus/vertical_list_menu';
import { KeptInView } from '../kept_in_view';
import {
  LOCK_MENU_OPTIONS,
  type ObjectMenuAction,
  ORDER_MENU_OPTIONS,
} from './context_menu_options';
import { SUBMENU_MODES } from './menu_actions';
import {
  type EntryBox,
  getMainMenuStyle,
  getSubmenuStyle,
  isSmallScreen,
  type MenuPlace,
} from './menu_layout';
import { type ObjectStyling, StyleSubmenu } from './style_submenu';

interface OpenMenusProps {
  mode: ObjectContextMenuMode;
  setMode(mode: ObjectContextMenuMode): void;
  options: MenuOption<ObjectMenuAction>[];
  /**
   * Serves the main menu and the order and lock submenus. Style choices go through
   * `styling.onChange` instead.
   */
  onObjectAction(action: ObjectMenuAction, event: PressEvent): void;
  styling: ObjectStyling;
  isFontLoading: boolean;
  place: MenuPlace;
}

/** The main menu and at most one submenu. A press beside them closes them, and reaches the canvas too. */
export function OpenMenus({
  mode,
  setMode,
  options,
  onObjectAction,
  styling,
  isFontLoading,
  place,
}: OpenMenusProps) {
  // An empty element in the layer's corner. Its position in the window is the origin for the boxes
  // measured below.
  const canvasCorner = useRef<HTMLDivElement>(null);
  // Until an entry is measured, a box without width at the menu's own place stands in, so a
  // submenu has a position from the first render.
  const [entry, setEntry] = useState<EntryBox>({ top: place.y, left: place.x, right: place.x });
  const isSmall = isSmallScreen(place.size);
  const mainStyle = getMainMenuStyle(place);
  const submenuStyle = getSubmenuStyle(place, entry);

  // When the phone is turned the main menu moves, and a submenu would stay behind.
  const closeSubmenu = useEffectEvent(() => setMode('open'));
  // Starts with the current size, so the effect's first run closes nothing. Without the
  // comparison, a menu mounted with a submenu open would fall back to 'open' at once.
  const shownSize = useRef(place.size);
  useEffect(() => {
    if (shownSize.current !== place.size) closeSubmenu();
    shownSize.current = place.size;
  }, [place.size]);

  // Turns window coordinates into the layer's. With the corner at x 100, y 50, an entry with top
  // 210, left 300 and right 460 is stored as top 160, left 200 and right 360.
  function placeSubmenuBeside(element: HTMLElement) {
    const { x = 0, y = 0 } = canvasCorner.current?.getBoundingClientRect() ?? {};
    const { top, left, right } = element.getBoundingClientRect();
    setEntry({ top: top - y, left: left - x, right: right - x });
  }

  return (
    <OutsideClickHandler
      pointerEvents="box-none"
      style={StyleSheet.absoluteFill}
      onOutsideClick={() => setMode('collapsed')}
      // The press that opened the menu may ask for the browser's own here.
      onContextMenu={(event) => event.preventDefault()}
    >
      <div ref={canvasCorner} />
      {(mode === 'open' || !isSmall) && (
        <KeptInView>
          <VerticalListMenu
            options={options}
            style={mainStyle}
            isScrollable={mainStyle.maxHeight !== undefined}
            onSelectAction={(action, event) => {
              // Measured before the action, which may change the mode: on a small screen the entry
              // is then gone, and the submenu needs its box for the first render.
              placeSubmenuBeside(event.target);
              onObjectAction(action, event);
            }}
            onMouseEnterFn={(action, event) => {
              // A submenu that replaced the menu under a passing mouse would bar the way to the entries below.
              if (isSmall) return;
              placeSubmenuBeside(event.currentTarget);
              // An entry without a submenu gives 'open', which closes the submenu of the entry
              // that the mouse was on before.
              setMode(SUBMENU_MODES[action] ?? 'open');
            }}
          />
        </KeptInView>
      )}
      {mode !== 'open' && (
        <KeptInView>
          {mode === 'style_open' ? (
            <StyleSubmenu {...styling} isFontLoading={isFontLoading} style={submenuStyle} />
          ) : (
            <VerticalListMenu<ObjectMenuAction>
              options={mode === 'order_open' ? ORDER_MENU_OPTIONS : LOCK_MENU_OPTIONS}
              style={submenuStyle}
              onSelectAction={onObjectAction}
            />
          )}
        </KeptInView>
      )}
    </OutsideClickHandler>
  );
}
