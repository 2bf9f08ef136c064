/*
 * Draws a dialog with a title, a picture, a text and up to two buttons, and opens it from plain
 * code as a promise. `open` gives `Modal.appendToDOMWithPromise` a function that draws
 * `BaseGraphicModal` and passes the promise's `resolve` on as `removeModal`. The exit button, a
 * press outside, Escape and both dialog buttons end in that one callback. The promise therefore
 * tells that the dialog has closed, not how; a caller learns the choice from the `onPress` of its
 * buttons.
 */
import { Button } from '../buttons/button';
import { ExitButton } from '../buttons/exit_button';
import { ModalButtonStyles } from '../buttons/modal_button_styles';
import type { TestID } from '../primitives/attributes';
import type { ImageSource } from '../primitives/image';
import type { StyleValue } from '../primitives/style';
import { Colors } from '../style/colors';
import { StyleSheet } from '../style/discrete';
import { Image } from '../views/image';
import { Text } from '../views/text';
import { View } from '../views/view';
import { Modal } from './modal';

/** A margin that shrinks in a low window, so that the buttons stay in view. */
const roomUpTo = (pixels: number) => `clamp(4px, 20vh - 60px, ${pixels}px)`;

/**
 * The limits with `vh` give way step by step. In a window 400 pixels high, `roomUpTo(40)` gives 80
 * - 60 = 20 pixels and the picture may be 240 - 100 = 140 high. At 320 the margin reaches its
 * least, 4 pixels, and at 300 the picture its own, 80. From 500 up the margin has its full 40, and
 * from about 584 the picture its full 250.
 */
const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    backgroundColor: Colors.white,
    borderRadius: 8,
    justifyContent: 'center',
    padding: 12,
    shadowColor: Colors.transparentBlack50,
    shadowRadius: 50,
    width: '100%',
    large: { width: 600 },
  },
  header: { alignItems: 'center', flexDirection: 'row', width: '100%' },
  headerWithTitle: {
    small: { marginBottom: roomUpTo(40) },
    medium: { marginBottom: roomUpTo(60) },
  },
  // From "medium" up the cells stay as wide as each other, so that the title keeps to the middle.
  headerCell: { minWidth: 'min-content', medium: { flex: 1 }, small: { flexGrow: 0 } },
  title: {
    flexGrow: 1,
    fontWeight: 'bold',
    textAlign: 'center',
    xsmall: { fontSize: 18 },
    small: { fontSize: 20 },
    medium: { fontSize: 24 },
  },
  picture: { height: 250, maxHeight: 'max(80px, 60vh - 100px)', width: 250 },
  pictureUnderTitle: {
    small: { marginBottom: roomUpTo(30) },
    medium: { marginBottom: roomUpTo(50) },
  },
  titleUnderPicture: { marginBottom: roomUpTo(30) },
  body: {
    textAlign: 'center',
    small: { fontSize: 16, marginBottom: roomUpTo(30), marginHorizontal: 30 },
    medium: { fontSize: 20, marginBottom: roomUpTo(50), marginHorizontal: 50 },
  },
  buttons: {
    alignSelf: 'stretch',
    justifyContent: 'space-between',
    small: { flexDirection: 'column' },
    medium: { flexDirection: 'row', gap: 8 },
  },
  button: { flexShrink: 1, marginBottom: 8, marginHorizontal: 'auto', marginTop: 10, width: 265 },
  buttonIcon: {
    marginRight: 8,
    small: { height: 20, width: 20 },
    medium: { height: 25, width: 25 },
  },
  buttonText: {
    fontWeight: 'bold',
    textAlign: 'center',
    small: { fontSize: 16 },
    medium: { fontSize: 20 },
  },
});

export interface ButtonPropType {
  /** Runs before the dialog closes. */
  onPress: () => void;
  iconSource?: ImageSource;
  /**
   * An empty text is shown as "OK".
   */
  text: string;
  /**
   * When empty, the button gets `:ok-button`. Give at least one of two buttons an id of its own,
   * or both carry the same.
   */
  testID: TestID | '';
}

interface DialogButtonProps extends ButtonPropType {
  removeModal: () => void;
  /**
   * The colours of this kind of button, placed after the shared shape and layout.
   */
  style: StyleValue;
  hoverStyle: StyleValue;
  textStyle?: StyleValue;
}

function DialogButton({
  onPress,
  iconSource,
  text,
  testID,
  removeModal,
  style,
  hoverStyle,
  textStyle,
}: DialogButtonProps) {
  return (
    <Button
      testID={testID || ':ok-button'}
      onPress={() => {
        // Must come first, as documented for `onPress`. If it throws, the dialog stays open
        // because the next call isn't reached. A promise that it returns is not awaited, so the
        // dialog closes while such work still runs.
        onPress();
        removeModal();
      }}
      style={[ModalButtonStyles.button, styles.button, style]}
      hoverStyle={hoverStyle}
    >
      {iconSource && <Image resizeMode="contain" source={iconSource} style={styles.buttonIcon} />}
      <Text style={[styles.buttonText, textStyle]}>{text || 'OK'}</Text>
    </Button>
  );
}

export interface BaseGraphicModalProps {
  /**
   * Has to make the dialog go: the component keeps no open state and only reports that it should
   * close.
   */
  removeModal: () => void;
  title: string;
  /**
   * An empty value leaves the picture out, and the other parts move together.
   */
  imageSource: ImageSource;
  body: string;
  /** Gives the primary button the colours of a warning. */
  danger?: boolean;
  /**
   * With neither button the dialog can still be closed by the exit button, Escape or a press
   * outside.
   */
  primaryButton?: ButtonPropType;
  secondaryButton?: ButtonPropType;
  zIndexAboveHostModals?: boolean;
  /**
   * Moves the title out of the row of the exit button to a place between picture and text.
   */
  titleBelowImage?: boolean;
}

/** @public */
export function BaseGraphicModal({
  removeModal,
  title,
  imageSource,
  body,
  danger = false,
  primaryButton,
  secondaryButton,
  zIndexAboveHostModals,
  titleBelowImage = false,
}: BaseGraphicModalProps) {
  // One element for two possible places. In the header row it needs no margin, since the row has
  // one; under the picture it brings its own, and the picture drops the margin that it has
  // otherwise.
  const heading = (
    <Text style={[styles.title, titleBelowImage && styles.titleUnderPicture]}>{title}</Text>
  );
  // The empty second header cell balances the one with the exit button, which keeps the title in
  // the middle. The secondary button comes first in the document, so it stands above the primary
  // one where the buttons form a column.
  return (
    <Modal
      onOutsideClick={removeModal}
      onEscape={removeModal}
      zIndexAboveHostModals={zIndexAboveHostModals}
    >
      <View accessibilityRole="dialog" accessibilityLabel={title} aria-modal style={styles.card}>
        <View style={[styles.header, !titleBelowImage && styles.headerWithTitle]}>
          <View style={styles.headerCell}>
            <ExitButton onPress={removeModal} />
          </View>
          {!titleBelowImage && heading}
          <View style={styles.headerCell} />
        </View>
        {imageSource && (
          <Image
            resizeMode="contain"
            source={imageSource}
            style={[styles.picture, !titleBelowImage && styles.pictureUnderTitle]}
          />
        )}
        {titleBelowImage && heading}
        <Text style={styles.body}>{body}</Text>
        <View style={styles.buttons}>
          {secondaryButton && (
            <DialogButton
              {...secondaryButton}
              removeModal={removeModal}
              style={ModalButtonStyles.secondary}
              hoverStyle={ModalButtonStyles.secondaryHover}
            />
          )}
          {primaryButton && (
            <DialogButton
              {...primaryButton}
              removeModal={removeModal}
              style={danger ? ModalButtonStyles.danger : ModalButtonStyles.primary}
              hoverStyle={danger ? ModalButtonStyles.dangerHover : ModalButtonStyles.primaryHover}
              textStyle={ModalButtonStyles.text}
            />
          )}
        </View>
      </View>
    </Modal>
  );
}

/**
 * Takes `danger` first, so that both ways of opening share one list of parameters and differ in
 * the primary button's colours alone. `removeModal` calls `resolve` without an argument, which
 * keeps an event passed by a closing handler from becoming the result.
 */
const open =
  (danger: boolean) =>
  (
    title: string,
    imageSource: ImageSource,
    body: string,
    primaryButton?: ButtonPropType,
    secondaryButton?: ButtonPropType,
    zIndexAboveHostModals = false,
    titleBelowImage = false,
  ): Promise<void> =>
    Modal.appendToDOMWithPromise((resolve) => (
      <BaseGraphicModal
        {...{ title, imageSource, body, danger, primaryButton, secondaryButton }}
        {...{ zIndexAboveHostModals, titleBelowImage }}
        removeModal={() => resolve()}
      />
    ));

/** Opens a dialog with a picture. Both promises settle when it closes, whichever way that is. */
export const GraphicModal = { show: open(false), danger: open(true) };
