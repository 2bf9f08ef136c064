/*
 * Presets an image button as a green check. The hover, press and disabled styles change only the
 * background, as they lie over the round base style; when disabled, the circle vanishes and the
 * picture for that status remains.
 */
import { Images } from '../pictures/images';
import { Colors } from '../style/colors';
import { StyleSheet } from '../style/discrete';
import { squares } from '../style/squares';
import { ImageButton, type ImageButtonProps } from './image_button';

const styles = StyleSheet.create({
  greenCheck: { borderRadius: 100, backgroundColor: Colors.secondary },
  greenCheckHover: { backgroundColor: Colors.secondaryDark },
  greenCheckActive: { backgroundColor: Colors.secondaryDark },
  greenCheckDisabled: { backgroundColor: 'transparent' },
  greenCheckIcon: squares({ small: 30, medium: 35, large: 40 }),
});

export type DoneButtonProps = Partial<ImageButtonProps> &
  Pick<ImageButtonProps, 'onPress'> & { isDisabled: boolean };

/** The round green check that ends a screen's work. */
export function DoneButton({
  accessibilityLabel = 'Save and go to next screen',
  ...props
}: DoneButtonProps) {
  // The caller's props come last and replace a preset as a whole: a `style` passed in drops the
  // green circle unless it brings its own, and `imageProps` drops the icon's size.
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
