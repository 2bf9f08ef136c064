/*
 * A round close button for light and dark grounds, whose size and icon grow together in three
 * steps.
 */
import { ImageButton } from '../../../library/buttons/image_button';
import { Images } from '../../../library/pictures/images';
import type { StyleValue } from '../../../library/primitives/style';
import { Colors } from '../../../library/style/colors';
import { StyleSheet } from '../../../library/style/discrete';
import { squares } from '../../../library/style/squares';

/**
 * The icon is 10 smaller than the button at each step, which leaves a rim of 5 on every side for
 * the hover ground.
 */
const styles = StyleSheet.create({
  button: {
    alignItems: 'center',
    borderRadius: 100,
    justifyContent: 'center',
    ...squares({ small: 30, medium: 35, large: 40 }),
  },
  icon: squares({ small: 20, medium: 25, large: 30 }),
});

interface DismissButtonProps {
  onPress(): void;
  isDisabled?: boolean;
  /** For a dark ground. */
  foregroundMotif?: 'light';
  /**
   * Comes after the button's own styles, so it can override them.
   */
  style?: StyleValue;
}

export function DismissButton({ onPress, isDisabled, foregroundMotif, style }: DismissButtonProps) {
  // On a light ground the icon is black at rest and turns white over the darkened hover ground. On
  // a dark one it is white in both states, and just the ground changes.
  const isLight = foregroundMotif === 'light';
  return (
    <ImageButton
      testID=":dismiss-button"
      accessibilityLabel="Dismiss"
      isDisabled={isDisabled}
      imageSrc={isLight ? Images.Icons.x_white : Images.Icons.x_black}
      imageHoverSrc={Images.Icons.x_white}
      imageDisabledSrc={Images.Icons.x_disabled}
      imageProps={{ resizeMode: 'contain', style: styles.icon }}
      style={[styles.button, style]}
      hoverStyle={{
        backgroundColor: isLight ? Colors.transparentWhite20 : Colors.transparentBlack20,
      }}
      activeStyle={{
        backgroundColor: isLight ? Colors.transparentWhite30 : Colors.transparentBlack30,
      }}
      onPress={onPress}
    />
  );
}
