/*
 * Renders the nav bar's button for saving the drawing as a draft, an icon with a short label. It
 * keeps no state: the press handler, the disabled flag and extra styles come from the parent and
 * go on to ImageTextButton.
 */
import { ImageTextButton } from '../../../library/buttons/image_text_button';
import {
  NavBarButtonStyles,
  navBarButtonStyleProps,
} from '../../../library/buttons/nav_bar_button_styles';
import { Images } from '../../../library/pictures/images';
import type { PressEvent } from '../../../library/primitives/press_tracker';
import type { StyleValue } from '../../../library/primitives/style';
import { Colors } from '../../../library/style/colors';
import { StyleSheet } from '../../../library/style/discrete';

/**
 * Makes room for the label in medium and large. In small the label is hidden, so the button there
 * gets a margin and no pill padding.
 */
const pill = { paddingLeft: 5, paddingRight: 15, width: 'auto' };

const styles = StyleSheet.create({
  button: {
    small: { marginRight: 20 },
    medium: { ...pill, marginRight: 10 },
    large: { ...pill, marginRight: 40 },
  },
  text: {
    fontWeight: 'bold',
    marginLeft: 10,
    small: { display: 'none' },
    medium: { fontSize: 14 },
    large: { fontSize: 16 },
  },
});

export interface SaveAsDraftButtonProps {
  /**
   * May be undefined but not left out, so each caller has to state that it has no handler.
   */
  onSaveDraft: ((event: PressEvent) => void) | undefined;
  isDisabled?: boolean;
  buttonStyles?: StyleValue;
}

export function SaveAsDraftButton({
  onSaveDraft,
  isDisabled,
  buttonStyles,
}: SaveAsDraftButtonProps) {
  return (
    <ImageTextButton
      {...navBarButtonStyleProps('dark', [styles.button, buttonStyles])}
      testID=":explicit-save-drafts-button"
      accessibilityLabel="Save As Draft"
      isDisabled={isDisabled}
      onPress={onSaveDraft}
      imageSrc={Images.Icons.drafts_black}
      imageDisabledSrc={Images.Icons.drafts_grey}
      imageProps={{ resizeMode: 'contain', style: NavBarButtonStyles.icon }}
      text="Draft"
      textColor={Colors.draft}
      textDisabledColor={Colors.mediumGray}
      textProps={{ numberOfLines: 1, style: styles.text }}
    />
  );
}
