/*
 * Draws the button that opens the menu of the selected object, at the place worked out by
 * `getObjectContextMenuPosition`. It keeps no state: the caller decides what a press does and
 * whether the button takes focus, and receives its element through `buttonRef`. The props that
 * keep a label focused are spread first, so a prop of the same name from the caller wins over
 * them.
 */
import { KEEP_LABEL_FOCUSED } from '../../../canvas/engine/labels/keep_label_focused';
import type { ButtonRef } from '../../../canvas/view/keyboard/focus_order';
import { BasicButtonStyles } from '../../../library/buttons/basic_button_styles';
import type { ButtonProps } from '../../../library/buttons/button';
import { ButtonStyles } from '../../../library/buttons/creative_tool_button_styles';
import { ImageButton } from '../../../library/buttons/image_button';
import { Images } from '../../../library/pictures/images';
import { StyleSheet } from '../../../library/style/discrete';
import { squares } from '../../../library/style/squares';
import { keepElementIn } from '../button_element';
import type { ContextMenuPosition } from './context_menu_position';
import { PRESET_HITSLOP } from './menu_layout';

const styles = StyleSheet.create({
  dots: { resizeMode: 'contain', ...squares({ small: 12, medium: 14, large: 18 }) },
});

interface MoreOptionsButtonProps extends Pick<ButtonProps, 'onPress' | 'focusable'> {
  position: ContextMenuPosition;
  buttonRef: ButtonRef;
}

/** The collapsed menu: three dots that run along a side of the object. */
export function MoreOptionsButton({ position, buttonRef, ...props }: MoreOptionsButtonProps) {
  // A position beside no side has no angle, and its dots stay level. Otherwise only the image is
  // turned, by radians, while the button around it stays upright.
  const { x, y, angle = 0 } = position;
  return (
    <ImageButton
      {...KEEP_LABEL_FOCUSED}
      {...props}
      ref={keepElementIn(buttonRef)}
      testID=":context-menu-collapsed"
      accessibilityLabel="More Options"
      imageSrc={Images.Icons.three_dots_black}
      imageProps={{ style: [styles.dots, { transform: [{ rotate: `${angle}rad` }] }] }}
      hitSlop={PRESET_HITSLOP}
      style={[ButtonStyles.objectButton, { left: x, top: y }]}
      hoverStyle={BasicButtonStyles.hover}
      activeStyle={BasicButtonStyles.active}
    />
  );
}
