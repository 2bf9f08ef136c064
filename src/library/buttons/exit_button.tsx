import { Images } from '../pictures/images';
import type { StyleValue } from '../primitives/style';
import { ImageButton, type ImageButtonProps } from './image_button';
import type { ForegroundMotif } from './nav_bar_button_styles';
import { NavBarButtonStyles } from './nav_bar_button_styles';

export interface ExitButtonProps extends Pick<ImageButtonProps, 'onPress' | 'isDisabled'> {
  foregroundMotif?: ForegroundMotif;
  icon?: 'trash' | 'x';
  /** Lies under the hover and press looks; `baseStyle` stays on top of them. */
  style?: StyleValue;
  baseStyle?: StyleValue;
  iconStyle?: StyleValue;
}

export function ExitButton({
  onPress,
  isDisabled,
  foregroundMotif,
  icon,
  style,
  baseStyle,
  iconStyle = NavBarButtonStyles.icon,
}: ExitButtonProps) {
  const isLight = foregroundMotif === 'light';
  const cross = isLight ? Images.Icons.x_white : Images.Icons.x_black;
  const bin = isLight ? Images.Icons.delete_white : Images.Icons.delete_black;
  const restingStyle = isLight ? NavBarButtonStyles.defaultLight : NavBarButtonStyles.default;
  return (
    <ImageButton
      testID=":exit-button"
      accessibilityLabel="Exit"
      onPress={onPress}
      isDisabled={isDisabled}
      imageSrc={icon === 'trash' ? bin : cross}
      imageDisabledSrc={icon === 'trash' ? bin : Images.Icons.x_disabled}
      imageProps={{ resizeMode: 'contain', style: iconStyle }}
      style={[isDisabled ? NavBarButtonStyles.disabled : restingStyle, style, baseStyle]}
      hoverStyle={[isLight ? NavBarButtonStyles.hoverLight : NavBarButtonStyles.hover, baseStyle]}
      activeStyle={[
        isLight ? NavBarButtonStyles.activeLight : NavBarButtonStyles.active,
        baseStyle,
      ]}
    />
  );
}
