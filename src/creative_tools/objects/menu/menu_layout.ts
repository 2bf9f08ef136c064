/** Where the open menus would like to lie, in pixels of the canvas. `KeptInView` has the last word. */
import type { XY } from 'fabric';
import type { FreeCanvasDimensions } from '../../../canvas/view/canvas_view_props';
import { DiscreteButtonSizes } from '../../../library/buttons/creative_tool_button_styles';
import type { Style } from '../../../library/primitives/style';
import { Colors } from '../../../library/style/colors';
import { DiscreteDimensionsContext, type SizeName } from '../../../library/style/discrete';
import { MENU_ROW_HEIGHT } from '../../palette/menus/vertical_list_menu';

const { getBestVariantForSize: forSize, isSizeOrLarger } = DiscreteDimensionsContext;

/** What is assumed of the main menu before it is rendered. */
const MENU_WIDTH = 140;
const DISCRETE_SUBMENU_WIDTH = { small: 140, medium: 170, large: 205 };
const SUBMENU_GAP = 2;

export const PRESET_HITSLOP = { top: 10, right: 10, bottom: 10, left: 10 };

/** Over the status messages and the tool's controls. */
export const MENU_Z_INDEX = 1000;

export const EDITOR_SHADOW = { shadowColor: Colors.transparentBlack30, shadowRadius: 10 };

export interface DropModes {
  dropVerticalMode: 'drop_down' | 'drop_up' | 'drop_center';
  dropHorizontalMode: 'drop_right' | 'drop_left' | 'drop_center';
}

export interface MenuPlace extends XY {
  numEntries: number;
  size: SizeName;
  freeCanvasDimensions: FreeCanvasDimensions;
}

/** An entry of the main menu, beside which its submenu opens. */
export interface EntryBox {
  top: number;
  left: number;
  right: number;
}

/** There a submenu takes the place of the main menu. */
export const isSmallScreen = (size: SizeName) => !isSizeOrLarger(size, 'medium');

export function getDropModes({
  x,
  y,
  numEntries,
  size,
  freeCanvasDimensions: free,
}: MenuPlace): DropModes {
  const height = numEntries * forSize(MENU_ROW_HEIGHT, size);
  const submenuWidth = forSize(DISCRETE_SUBMENU_WIDTH, size);
  const width = isSmallScreen(size)
    ? Math.max(MENU_WIDTH, submenuWidth)
    : MENU_WIDTH + submenuWidth;

  const modes: DropModes = { dropVerticalMode: 'drop_center', dropHorizontalMode: 'drop_center' };
  if (y + height < free.y + free.height) modes.dropVerticalMode = 'drop_down';
  else if (y - height > free.y) modes.dropVerticalMode = 'drop_up';
  if (x + width < free.x + free.width) modes.dropHorizontalMode = 'drop_right';
  else if (x - width > free.x) modes.dropHorizontalMode = 'drop_left';
  return modes;
}

/** How much of a box lies before its anchor. */
const SHARE_BEFORE_ANCHOR = {
  drop_down: '0%',
  drop_right: '0%',
  drop_center: '-50%',
  drop_up: '-100%',
  drop_left: '-100%',
};

/** A menu that is taller than the free area gets a `maxHeight` that cuts an entry in half: that shows it scrolls. */
export function getMainMenuStyle(place: MenuPlace): Style {
  const { x, y, numEntries, size, freeCanvasDimensions } = place;
  const { dropVerticalMode, dropHorizontalMode } = getDropModes(place);
  const rowHeight = forSize(MENU_ROW_HEIGHT, size);
  const fittingRows = Math.floor(freeCanvasDimensions.height / rowHeight);
  const tops = {
    drop_down: y - forSize(DiscreteButtonSizes.OBJECT, size) / 2,
    drop_up: y,
    drop_center: '50%',
  };
  return {
    left: dropHorizontalMode === 'drop_center' ? '50%' : x,
    top: tops[dropVerticalMode],
    width: 'max-content',
    maxHeight: numEntries > fittingRows ? (Math.max(fittingRows, 2) - 0.5) * rowHeight : undefined,
    transform: [
      { translateX: SHARE_BEFORE_ANCHOR[dropHorizontalMode] },
      { translateY: SHARE_BEFORE_ANCHOR[dropVerticalMode] },
    ],
  };
}

export function getSubmenuStyle(place: MenuPlace, entry: EntryBox): Style {
  const { dropHorizontalMode } = getDropModes(place);
  const width = forSize(DISCRETE_SUBMENU_WIDTH, place.size);
  const lefts = isSmallScreen(place.size)
    ? {
        drop_right: entry.left,
        drop_left: entry.right - width,
        drop_center: `calc(50% - ${width / 2}px)`,
      }
    : {
        drop_right: entry.right + SUBMENU_GAP,
        drop_left: entry.left - SUBMENU_GAP - width,
        drop_center: entry.right + SUBMENU_GAP,
      };
  return { left: lefts[dropHorizontalMode], top: entry.top, width };
}

/** The link editor and the voice editor hang below the button. `origin` is the canvas's corner in their layer. */
export function getEditorStyle(place: MenuPlace, origin: XY = { x: 0, y: 0 }): Style {
  const isCentered = getDropModes(place).dropHorizontalMode === 'drop_center';
  return {
    position: 'absolute',
    left: isCentered ? '50%' : origin.x + place.x,
    top: origin.y + place.y,
    transform: [{ translateX: '-50%' }],
  };
}
