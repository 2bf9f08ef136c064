/*
 * Covers the page with a modal that shows a falling number and then a closing message. `Countdown`
 * keeps the number and calls the render function with it, so the overlay holds no state of its
 * own. It doesn't close itself either: the caller has to take it away on `onComplete` or
 * `onCancel`. If it stays mounted after the complete button is pressed, the count runs on and
 * calls `onComplete` again at its end.
 */
import type { ReactNode } from 'react';
import { Button } from '../buttons/button';
import { ImageButton } from '../buttons/image_button';
import { NavBarButtonStyles } from '../buttons/nav_bar_button_styles';
import { Images } from '../pictures/images';
import { Colors } from '../style/colors';
import { StyleSheet } from '../style/discrete';
import { Text } from '../views/text';
import { View } from '../views/view';
import { Countdown } from './countdown';
import { Modal } from './modal';

/**
 * `text` and `graphic` have the same width in each size (320, 500 and 680), so change them
 * together to keep both in one column.
 */
const styles = StyleSheet.create({
  text: {
    color: Colors.white,
    fontWeight: 'bold',
    marginTop: 20,
    textAlign: 'center',
    small: { fontSize: 20, width: 320 },
    medium: { fontSize: 28, width: 500 },
    large: { fontSize: 36, width: 680 },
  },
  textSecondary: {
    color: Colors.white,
    fontWeight: 'bold',
    textAlign: 'center',
    small: { fontSize: 12 },
    medium: { fontSize: 18 },
    large: { fontSize: 24 },
  },
  container: { alignItems: 'center', alignSelf: 'stretch' },
  graphic: {
    flex: 1,
    flexDirection: 'row',
    justifyContent: 'center',
    paddingHorizontal: 5,
    small: { width: 320 },
    medium: { width: 500 },
    large: { width: 680 },
  },
  backdrop: { backgroundColor: Colors.transparentBlack70 },
  cancelButton: { left: 40, position: 'relative', top: 40 },
  cancelButtonHover: { backgroundColor: Colors.transparentWhite30, borderColor: Colors.white },
  cancelButtonActive: { backgroundColor: Colors.transparentWhite50, borderColor: Colors.white },
  completeButton: {
    backgroundColor: Colors.primary,
    borderRadius: 10,
    marginHorizontal: 'auto',
    marginTop: 20,
    paddingHorizontal: 50,
    paddingVertical: 10,
  },
  completeButtonPressed: { backgroundColor: Colors.primaryDark },
});

export interface CountdownOverlayProps {
  /**
   * Read at the first render only; a later change doesn't restart the count. With 3, the numbers
   * 3, 2 and 1 and then the closing message stand for a second each, so `onComplete` comes after
   * about four seconds.
   */
  seconds: number;
  /** Called when the count has ended, and by the button that doesn't wait for that. */
  onComplete: () => void;
  /** Without it the countdown can't be given up. */
  onCancel?: () => void;
  /** Stands before the number. In both messages a backslash and an "n" break the line. */
  countdownMessage?: string;
  /**
   * Takes the place of message and number while the count is at zero.
   */
  countdownCompleteMessage?: string;
  /**
   * Only for looking at: it is drawn with `pointerEvents="none"`, so a control inside it would get
   * no presses unless it sets that anew.
   */
  graphic?: ReactNode;
  /** Without it there is no such button. */
  completeButtonTitle?: string;
}

/** Counts down in large letters over the darkened page. */
export function CountdownOverlay({
  seconds,
  onComplete,
  onCancel,
  countdownMessage = '',
  countdownCompleteMessage = 'GO!',
  graphic,
  completeButtonTitle,
}: CountdownOverlayProps) {
  // Is undefined without `onCancel`, and then the modal gets no Escape handler either. As part of
  // the backdrop it lies outside `Countdown` and isn't created anew with each second.
  const cancelButton = onCancel && (
    <ImageButton
      testID=":cancel-countdown-button"
      accessibilityLabel="Exit"
      imageSrc={Images.Icons.x_white}
      imageProps={{ resizeMode: 'contain', style: NavBarButtonStyles.icon }}
      onPress={onCancel}
      style={[NavBarButtonStyles.defaultLight, styles.cancelButton]}
      hoverStyle={[NavBarButtonStyles.hoverLight, styles.cancelButtonHover]}
      activeStyle={[NavBarButtonStyles.activeLight, styles.cancelButtonActive]}
    />
  );
  // The container lets presses through but not for its children, while graphic and text let them
  // through altogether. That leaves the complete button as the one part of the content that
  // catches them.
  return (
    <Modal onEscape={onCancel} backdropStyle={styles.backdrop} backdropContent={cancelButton}>
      <Countdown seconds={seconds} onZero={onComplete}>
        {(second) => (
          // In a low window the content reaches up to the cancel button, which must stay within reach.
          <View pointerEvents="box-none" style={styles.container}>
            {graphic && (
              <View pointerEvents="none" style={styles.graphic}>
                {graphic}
              </View>
            )}
            <Text pointerEvents="none" style={styles.text}>
              {withLineBreaks(second > 0 ? countdownMessage + second : countdownCompleteMessage)}
            </Text>
            {completeButtonTitle && (
              <Button
                testID=":complete-countdown-button"
                accessibilityLabel={completeButtonTitle}
                onPress={onComplete}
                style={styles.completeButton}
                hoverStyle={styles.completeButtonPressed}
                activeStyle={styles.completeButtonPressed}
              >
                <Text style={styles.textSecondary}>{completeButtonTitle}</Text>
              </Button>
            )}
          </View>
        )}
      </Countdown>
    </Modal>
  );
}

/**
 * Replaces the two characters, backslash and "n", by one real line break, and leaves real line
 * breaks alone. A message of "Ready" and those two characters puts the number on a second line. It
 * may stand below the component because it is called only during rendering, when the module has
 * been evaluated.
 */
const withLineBreaks = (message: string) => message.replaceAll('\\n', '\n');
