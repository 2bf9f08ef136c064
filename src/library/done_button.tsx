/*
 * Dresses ImageButton as a green check, with pictures, styles and a test ID of its own. The
 * caller's props are spread last, so each one replaces the default of the same name and isn't
 * merged with it: a `style` from outside drops the green background and the rounding.
 */
import { Colors } from './colors';
import { StyleSheet } from './discrete';
import { ImageButton, type ImageButtonProps } from './image_button';
import { Images } from './images';

const styles = StyleSheet.create({
  greenCheck: { borderRadius: 100, backgroundColor: Colors.secondary },
  greenCheckHover: { backgroundColor: Colors.secondaryDark },
  greenCheckActive: { backgroundColor: Colors.secondaryDark },
  greenCheckDisabled: { backgroundColor: 'transparent' },
  greenCheckIcon: {
    small: { width: 30, height: 30 },
    medium: { width: 35, height: 35 },
    large: { width: 40, height: 40 },
  },
});

/**
 * Everything is optional except `onPress`, which keeps the type it has in ImageButtonProps, and
 * `isDisabled`, which must be given.
 */
export type DoneButtonProps = Partial<ImageButtonProps> &
  Pick<ImageButtonProps, 'onPress'> & { isDisabled: boolean };

/** The round green check that ends a screen's work. */
export function DoneButton({
  accessibilityLabel = 'Save and go to next screen',
  ...props
}: DoneButtonProps) {
  return (
    <ImageButton
      testID=":green-check"
      accessibilityLabel={accessibilityLabel}
      imageSrc={Images.Icons.check_white}
      imageDisabledSrc={Images.Icons.check_disabled}
      imageProps={{ style: styles.greenCheckIcon }}
      style={styles.greenCheck}
      hoverStyle={styles.greenCheckHover}
      activeStyle={styles.greenCheckActive}
      disabledStyle={styles.greenCheckDisabled}
      {...props}
    />
  );
}
