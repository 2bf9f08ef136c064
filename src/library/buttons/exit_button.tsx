/*
 * Chooses pictures and navigation bar styles for a button that leaves a screen, by the motif and
 * the icon asked for, and leaves pressing and status to the image button. Without an icon it shows
 * a cross.
 */
import { Images } from '../pictures/images';
import type { StyleValue } from '../primitives/style';
import { StyleSheet } from '../style/discrete';
import { ImageButton, type ImageButtonProps } from './image_button';
import type { ForegroundMotif } from './nav_bar_button_styles';
import { NavBarButtonStyles } from './nav_bar_button_styles';

/**
 * The bin keeps its picture when disabled and is faded instead, whereas the cross changes to a
 * disabled picture.
 */
const styles = StyleSheet.create({ disabledBin: { opacity: 0.5 } });

export interface ExitButtonProps
  extends Pick<ImageButtonProps, 'onPress' | 'isDisabled'>,
    Partial<Pick<ImageButtonProps, 'testID' | 'accessibilityLabel'>> {
  foregroundMotif?: ForegroundMotif;
  icon?: 'trash' | 'x';
  /** Lies under the hover and press looks; `baseStyle` stays on top of them. */
  style?: StyleValue;
  /**
   * Has to be repeated in the hover and press styles, because those lie over everything in
   * `style`.
   */
  baseStyle?: StyleValue;
  iconStyle?: StyleValue;
}

export function ExitButton({
  testID = ':exit-button',
  accessibilityLabel = 'Exit',
  onPress,
  isDisabled,
  foregroundMotif,
  icon,
  style,
  baseStyle,
  iconStyle = NavBarButtonStyles.icon,
}: ExitButtonProps) {
  // Any other motif, or none, gets the black pictures and the default styles.
  const isLight = foregroundMotif === 'light';
  const cross = isLight ? Images.Icons.x_white : Images.Icons.x_black;
  const bin = isLight ? Images.Icons.delete_white : Images.Icons.delete_black;
  const restingStyle = isLight ? NavBarButtonStyles.defaultLight : NavBarButtonStyles.default;
  // The disabled look goes into `style`, not `disabledStyle`, which would lie over the caller's
  // `style` and `baseStyle`.
  return (
    <ImageButton
      testID={testID}
      accessibilityLabel={accessibilityLabel}
      onPress={onPress}
      isDisabled={isDisabled}
      imageSrc={icon === 'trash' ? bin : cross}
      imageDisabledSrc={icon === 'trash' ? bin : Images.Icons.x_disabled}
      imageProps={{
        resizeMode: 'contain',
        style: [iconStyle, isDisabled && icon === 'trash' && styles.disabledBin],
      }}
      style={[isDisabled ? NavBarButtonStyles.disabled : restingStyle, style, baseStyle]}
      hoverStyle={[isLight ? NavBarButtonStyles.hoverLight : NavBarButtonStyles.hover, baseStyle]}
      activeStyle={[
        isLight ? NavBarButtonStyles.activeLight : NavBarButtonStyles.active,
        baseStyle,
      ]}
    />
  );
}
