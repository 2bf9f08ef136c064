import { ImageButton } from '../../../library/buttons/image_button';
import { Images } from '../../../library/pictures/images';
import type { StyleValue } from '../../../library/primitives/style';
import { Colors } from '../../../library/style/colors';
import { StyleSheet } from '../../../library/style/discrete';

const square = (size: number) => ({ width: size, height: size });

const styles = StyleSheet.create({
  button: {
    alignItems: 'center',
    borderRadius: 100,
    justifyContent: 'center',
    small: square(30),
    medium: square(35),
    large: square(40),
  },
  icon: { small: square(20), medium: square(25), large: square(30) },
});

interface DismissButtonProps {
  onPress(): void;
  isDisabled?: boolean;
  /** For a dark ground. */
  foregroundMotif?: 'light';
  style?: StyleValue;
}

export function DismissButton({ onPress, isDisabled, foregroundMotif, style }: DismissButtonProps) {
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
