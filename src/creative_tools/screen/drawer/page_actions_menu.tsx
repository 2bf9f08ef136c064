/*
 * Shows the actions for the current page beside the footer that was pressed. The account, two
 * feature flags and the page count decide which options appear; their number gives the menu's
 * height, from which `menuTop` finds its place. A choice is reported to the parent, while Escape,
 * the back key and a press outside call `onDismiss`; the menu doesn't close itself.
 */
import { use, useEffect, useRef } from 'react';
import { useBackKey } from '../../../library/back_key';
import { useHotkey } from '../../../library/input/hotkeys';
import { OutsideClickHandler } from '../../../library/input/outside_click_handler';
import { Images } from '../../../library/pictures/images';
import { DiscreteDimensionsContext } from '../../../library/style/discrete';
import { View } from '../../../library/views/view';
import { useAccount } from '../../../services/containers/account_container';
import { useFeatureFlag } from '../../../services/containers/feature_flags_container';
import {
  MENU_ROW_HEIGHT,
  type MenuOption,
  menuOption,
  VerticalListMenu,
} from '../../palette/menus/vertical_list_menu';
import { swallowTap } from '../../palette/swallow_tap';
import { drawerLayoutFor } from './drawer_layout';

export type PageAction = 'showPageSettings' | 'duplicate' | 'delete';

const GAP_TO_FOOTER = 5;

const menuOptions = {
  showPageSettings: menuOption(
    'showPageSettings',
    ':page-settings-button',
    'Page Settings',
    Images.Icons.gear_fill_black_small,
  ),
  duplicate: menuOption(
    'duplicate',
    ':page-duplicate-button',
    'Duplicate Page',
    Images.Icons.duplicate_black,
  ),
  delete: menuOption('delete', ':page-delete-button', 'Delete Page', Images.Icons.delete_black),
};

/** The footer that was pressed, measured from the drawer's top. */
export interface MenuAnchor {
  top: number;
  bottom: number;
  drawerHeight: number;
  isOpenedByKey: boolean;
}

/** Below the footer where it fits, else above, but never under the navigation bar. */
function menuTop({ top, bottom, drawerHeight }: MenuAnchor, menuHeight: number): number {
  // In a drawer 600 high with a menu of 100, a footer from 140 to 160 puts the menu at 165. One
  // from 540 to 560 would need 665, so the menu goes above, at 540 - 5 - 100 = 435.
  const below = bottom + GAP_TO_FOOTER;
  if (below + menuHeight <= drawerHeight) return below;
  // A menu taller than the room above starts at 0 and may cover the footer.
  return Math.max(0, top - GAP_TO_FOOTER - menuHeight);
}

export interface PageActionsMenuProps {
  anchor: MenuAnchor;
  pageCount: number;
  hasPromptTemplate: boolean;
  onSelectAction: (action: PageAction) => void;
  onDismiss: () => void;
}

/** What can be done with the current page. */
export function PageActionsMenu({
  anchor,
  pageCount,
  hasPromptTemplate,
  onSelectAction,
  onDismiss,
}: PageActionsMenuProps) {
  const { size } = use(DiscreteDimensionsContext);
  const [account] = useAccount();
  const hasSettings = useFeatureFlag('canvas-aspect-ratio-behavior') === 'editable';
  const protectsActivities = useFeatureFlag('prevent-students-deleting-activity-pages');
  const isProtected = protectsActivities && hasPromptTemplate && account?.currentRole === 'student';
  // Delete Page is left out when a single page remains, and for a student on protected template
  // pages.
  const options: MenuOption<PageAction>[] = [
    ...(hasSettings ? [menuOptions.showPageSettings] : []),
    menuOptions.duplicate,
    ...(pageCount > 1 && !isProtected ? [menuOptions.delete] : []),
  ];

  const menu = useRef<HTMLDivElement>(null);
  useHotkey('Escape', onDismiss);
  useBackKey(onDismiss);
  // After opening by key the first option takes the focus, so the keyboard can go on from there.
  useEffect(() => {
    if (anchor.isOpenedByKey) menu.current?.querySelector<HTMLElement>('[role=button]')?.focus();
  }, [anchor]);

  // The height is reckoned, not measured, so the place is known at the first render. It fits only
  // while the list draws its rows this high.
  const rowHeight = DiscreteDimensionsContext.getBestVariantForSize(MENU_ROW_HEIGHT, size);
  const top = menuTop(anchor, options.length * rowHeight);
  return (
    <OutsideClickHandler
      style={{ position: 'absolute', right: drawerLayoutFor(size).margin, top }}
      onOutsideClick={(event) => {
        swallowTap(event);
        onDismiss();
      }}
    >
      <View ref={menu}>
        <VerticalListMenu options={options} onSelectAction={onSelectAction} style={{ right: 0 }} />
      </View>
    </OutsideClickHandler>
  );
}
