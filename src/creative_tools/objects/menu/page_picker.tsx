/*
 * Shows the linked page's title, or a prompt, on a button that opens a list of pages. A smaller
 * button on top of it removes the link if there is one and otherwise opens the same list. Only
 * whether the list is open is kept here; the pages and the link come from the parent, which learns
 * of a choice or a removal through the callbacks.
 */
import { useState } from 'react';
import { KEEP_LABEL_FOCUSED } from '../../../canvas/engine/labels/keep_label_focused';
import { useBackKey } from '../../../library/back_key';
import { Button } from '../../../library/buttons/button';
import { ImageButton } from '../../../library/buttons/image_button';
import { OutsideClickHandler } from '../../../library/input/outside_click_handler';
import { Images } from '../../../library/pictures/images';
import { Colors } from '../../../library/style/colors';
import { StyleSheet } from '../../../library/style/discrete';
import { square } from '../../../library/style/squares';
import { Text } from '../../../library/views/text';
import { View } from '../../../library/views/view';
import { type MenuOption, VerticalListMenu } from '../../palette/menus/vertical_list_menu';
import { KeptInView } from '../kept_in_view';
import { type DropModes, PRESET_HITSLOP } from './menu_layout';

/** Of the picker, and of the text field above it. */
export const FIELD_WIDTH = { small: 150, medium: 250 };

/**
 * The icon button and its picture both take these sizes and so stay equal: 15 on small, 25 on
 * medium. Each call builds a new object, so the two styles share none.
 */
const iconSize = () => ({ small: square(15), medium: square(25) });

/**
 * The icon button is positioned absolutely, 10 from the right, so it takes no room from the wide
 * button and lies over its end. The list's "100%" values let it follow its surroundings instead of
 * repeating FIELD_WIDTH.
 */
const styles = StyleSheet.create({
  picker: {
    justifyContent: 'center',
    small: { width: FIELD_WIDTH.small },
    medium: { width: FIELD_WIDTH.medium },
  },
  button: {
    borderColor: Colors.lightGray,
    borderRadius: 6,
    borderWidth: 1,
    justifyContent: 'center',
    paddingLeft: 10,
    small: { height: 30 },
    medium: { height: 47 },
  },
  darkened: { borderColor: Colors.darkGray },
  iconButton: { position: 'absolute', right: 10, ...iconSize() },
  icon: { resizeMode: 'contain', ...iconSize() },
  list: { top: '100%', width: '100%' },
});

interface PagePickerProps {
  pages: MenuOption[];
  /** Of the page that the object is linked to. */
  linkedTitle?: string;
  dropMode: DropModes['dropVerticalMode'];
  /**
   * Gets the `action` of the chosen entry in `pages`, so each page needs an action that tells it
   * apart.
   */
  onChoose(action: string): void;
  /**
   * Called only while there is a `linkedTitle`; without one the same button opens the list.
   */
  onRemove(): void;
}

export function PagePicker({ pages, linkedTitle, dropMode, onChoose, onRemove }: PagePickerProps) {
  // Choosing a page leaves this as it is. The list goes away with a press outside, the back key,
  // or the picker itself being unmounted by the parent.
  const [isOpen, setIsOpen] = useState(false);
  const open = () => setIsOpen(true);
  const close = () => setIsOpen(false);
  // The hook runs on every render, as hooks must, and `isOpen` tells it when the back key is
  // wanted. While the list is closed the key is left to others.
  useBackKey(close, isOpen);
  return (
    <View style={styles.picker}>
      <Button
        {...KEEP_LABEL_FOCUSED}
        testID=":page-picker-button"
        accessibilityLabel="Link to a Specific Page"
        aria-expanded={isOpen}
        style={styles.button}
        hoverStyle={styles.darkened}
        activeStyle={styles.darkened}
        onPress={open}
      >
        <Text>{linkedTitle ?? 'Link to Page'}</Text>
      </Button>
      <ImageButton
        {...KEEP_LABEL_FOCUSED}
        testID=":remove-page-link-button"
        accessibilityLabel="Remove Page Link"
        imageSrc={linkedTitle ? Images.Icons.x_black : Images.Icons.arrow_down_black}
        imageProps={{ style: styles.icon }}
        hitSlop={PRESET_HITSLOP}
        style={styles.iconButton}
        onPress={linkedTitle ? onRemove : open}
      />
      {isOpen && (
        <OutsideClickHandler
          pointerEvents="box-none"
          style={StyleSheet.absoluteFill}
          onOutsideClick={close}
        >
          <KeptInView>
            <VerticalListMenu
              isScrollable
              options={pages}
              dropMode={dropMode}
              style={styles.list}
              onSelectAction={onChoose}
            />
          </KeptInView>
        </OutsideClickHandler>
      )}
    </View>
  );
}
