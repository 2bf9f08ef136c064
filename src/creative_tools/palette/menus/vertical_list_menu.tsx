/*
 * Draws a menu as a column of rows, each with an icon, a text and, for an entry with a submenu, an
 * arrow. Owners describe the entries, by hand or through `menuOption`, and the menu reports an
 * entry's action when its row is pressed or hovered over. It remembers neither a selection nor an
 * open submenu, so whatever follows is up to the owner.
 */
import type { MouseEvent } from 'react';
import { KEEP_LABEL_FOCUSED } from '../../../canvas/engine/labels/keep_label_focused';
import { BasicButtonStyles } from '../../../library/buttons/basic_button_styles';
import { Button } from '../../../library/buttons/button';
import { Images } from '../../../library/pictures/images';
import type { TestID } from '../../../library/primitives/attributes';
import type { ImageSource } from '../../../library/primitives/image';
import type { PressEvent } from '../../../library/primitives/press_tracker';
import type { StyleValue } from '../../../library/primitives/style';
import { Colors } from '../../../library/style/colors';
import { StyleSheet } from '../../../library/style/discrete';
import { square } from '../../../library/style/squares';
import { Image } from '../../../library/views/image';
import { ScrollView } from '../../../library/views/scroll_view';
import { Text } from '../../../library/views/text';
import { View } from '../../../library/views/view';
import { MENU_CARD } from './menu_styles';

/**
 * These two feed both the row styles and `MENU_ROW_HEIGHT`, which keeps the promised height and
 * the drawn one together. Small gives 13 + 2 * 10 = 33, and medium gives 20 + 2 * 17 = 54. The sum
 * counts only the icon and its margins, so it holds as long as nothing else in a row is taller.
 */
const DISCRETE_ICON_SIZE = { small: 13, medium: 20 };
const DISCRETE_ICON_VERTICAL_MARGIN = { small: 10, medium: 17 };

/** By size class, for owners that place a menu before it is rendered. */
export const MENU_ROW_HEIGHT = {
  small: DISCRETE_ICON_SIZE.small + 2 * DISCRETE_ICON_VERTICAL_MARGIN.small,
  medium: DISCRETE_ICON_SIZE.medium + 2 * DISCRETE_ICON_VERTICAL_MARGIN.medium,
};

/**
 * `action` is also the React key of the row, so two entries of one menu must not share it.
 */
export interface MenuOption<Action extends string = string> {
  action: Action;
  testId: TestID;
  text: string;
  accessibilityLabel: string;
  iconSrc: ImageSource;
  /**
   * Shown while the row is pressed as well as on hover.
   */
  iconSrcHover: ImageSource;
  /**
   * Only draws the arrow. Opening the submenu is left to the owner.
   */
  hasSubMenu?: boolean;
  isDisabled?: boolean;
}

/** An entry with one picture, which screen readers call by its text unless told otherwise. */
export function menuOption<Action extends string>(
  action: Action,
  testId: TestID,
  text: string,
  icon: ImageSource,
  more?: Pick<Partial<MenuOption>, 'accessibilityLabel' | 'hasSubMenu'>,
): MenuOption<Action> {
  // `more` is spread after this, so its `accessibilityLabel` replaces the text. An explicit
  // undefined in it would replace the text too.
  const look = { text, accessibilityLabel: text, iconSrc: icon, iconSrcHover: icon };
  return { action, testId, ...look, ...more };
}

export interface VerticalListMenuProps<Action extends string> {
  options: readonly MenuOption<Action>[];
  onSelectAction: (action: Action, event: PressEvent) => void;
  /** Called again and again while a mouse moves over an entry; never for a finger. */
  onMouseEnterFn?: (action: Action, event: MouseEvent<HTMLElement>) => void;
  style?: StyleValue;
  isScrollable?: boolean;
  /** With "drop_up" a scrollable menu opens above its parent. */
  dropMode?: string;
}

/**
 * The `overflow` of `menu` cuts the rows' white corners to the card's radius. In a scrolling menu,
 * 120 has room for three full small rows of 33, and 250 for four full medium rows of 54.
 */
const styles = StyleSheet.create({
  menu: { ...MENU_CARD, overflow: 'hidden' },
  scrollingMenu: { ...MENU_CARD, maxHeight: 250, small: { maxHeight: 120 } },
  dropUp: { bottom: '100%', top: 'auto' },
  // The card clips a focus ring that is drawn around the row.
  row: {
    alignItems: 'center',
    backgroundColor: Colors.white,
    flexDirection: 'row',
    outlineOffset: -2,
  },
  icon: {
    small: {
      ...square(DISCRETE_ICON_SIZE.small),
      marginHorizontal: 7,
      marginVertical: DISCRETE_ICON_VERTICAL_MARGIN.small,
    },
    medium: {
      ...square(DISCRETE_ICON_SIZE.medium),
      marginHorizontal: 10,
      marginVertical: DISCRETE_ICON_VERTICAL_MARGIN.medium,
    },
  },
  iconDisabled: { opacity: 0.5 },
  text: {
    flexGrow: 1,
    fontWeight: 'bold',
    whiteSpace: 'pre',
    small: { fontSize: 12, marginRight: 10 },
    medium: { fontSize: 14, marginRight: 20 },
  },
  textDisabled: { color: Colors.textDisabled },
  arrow: {
    marginRight: 5,
    small: { ...square(13), marginLeft: 15 },
    medium: { ...square(15), marginLeft: 20 },
    large: { ...square(20), marginLeft: 20 },
  },
});

/** A column of entries with picture and text, laid over its parent. */
export function VerticalListMenu<Action extends string>({
  options,
  onSelectAction,
  onMouseEnterFn,
  style,
  isScrollable = false,
  dropMode,
}: VerticalListMenuProps<Action>) {
  // Each row's handlers are bound to its own action. The hover handler is passed even when the
  // owner gave none, and then does nothing.
  const rows = options.map((option) => (
    <MenuRow
      key={option.action}
      option={option}
      onPress={(event) => onSelectAction(option.action, event)}
      onHoverOver={(event) => onMouseEnterFn?.(option.action, event)}
    />
  ));
  // `dropUp` comes after the owner's `style`, because its `top: 'auto'` has to override a `top`
  // given there. Without `isScrollable`, `dropMode` has no effect.
  return isScrollable ? (
    <ScrollView style={[styles.scrollingMenu, style, dropMode === 'drop_up' && styles.dropUp]}>
      {rows}
    </ScrollView>
  ) : (
    <View style={[styles.menu, style]}>{rows}</View>
  );
}

interface MenuRowProps {
  option: MenuOption;
  onPress: (event: PressEvent) => void;
  onHoverOver: (event: MouseEvent<HTMLElement>) => void;
}

/**
 * Apart from `option`, all props go straight to the `Button`, so a prop added to `MenuRowProps`
 * would reach it too unless it is taken out here.
 */
function MenuRow({ option, ...handlers }: MenuRowProps) {
  // An absent flag means enabled. A disabled row gets a faded icon and another text colour, but
  // its arrow stays as it is.
  const { isDisabled = false } = option;
  // The content is a function of the button's status, since the picture has to change along with
  // hover and press.
  return (
    <Button
      {...KEEP_LABEL_FOCUSED}
      {...handlers}
      testID={option.testId}
      accessibilityLabel={option.accessibilityLabel}
      isDisabled={isDisabled}
      style={styles.row}
      hoverStyle={BasicButtonStyles.hover}
      activeStyle={BasicButtonStyles.active}
    >
      {(status) => (
        <>
          <Image
            resizeMode="contain"
            source={
              status === 'hover' || status === 'active' ? option.iconSrcHover : option.iconSrc
            }
            style={[styles.icon, isDisabled && styles.iconDisabled]}
          />
          <Text style={[styles.text, isDisabled && styles.textDisabled]}>{option.text}</Text>
          {option.hasSubMenu && (
            <Image
              resizeMode="contain"
              source={Images.Icons.arrow_right_black}
              style={styles.arrow}
            />
          )}
        </>
      )}
    </Button>
  );
}
