/*
 * Draws the button for adding a page, with its icon above its text, and leaves the adding to the
 * caller.
 */
import { memo } from 'react';
import { BasicButtonStyles } from '../../../library/buttons/basic_button_styles';
import { ImageTextButton } from '../../../library/buttons/image_text_button';
import { Images } from '../../../library/pictures/images';
import { Colors } from '../../../library/style/colors';
import { StyleSheet } from '../../../library/style/discrete';
import { square } from '../../../library/style/squares';

/**
 * The `small` and `medium` keys are variants by size class: the icon has 27 or 33, and the text is
 * hidden at `small`, where the accessibility label still names the button.
 */
const styles = StyleSheet.create({
  button: {
    backgroundColor: Colors.white,
    flexDirection: 'column',
    outlineOffset: -2,
    padding: 10,
    shadowColor: Colors.darkGray,
    shadowRadius: 2,
  },
  icon: { small: square(27), medium: square(33) },
  text: { fontSize: 13, fontWeight: 'bold', marginTop: 6, small: { display: 'none' } },
});

/**
 * `memo` skips rendering only while `onPress` is the same function, so a caller that passes a new
 * one each time gains nothing.
 */
export const AddPageButton = memo(function AddPageButton({ onPress }: { onPress: () => void }) {
  return (
    <ImageTextButton
      testID=":add-page"
      accessibilityLabel="Add page"
      imageSrc={Images.Icons.add_page_black}
      imageProps={{ resizeMode: 'contain', style: styles.icon }}
      text="Add Page"
      textProps={{ style: styles.text }}
      onPress={() => onPress()}
      style={styles.button}
      hoverStyle={BasicButtonStyles.hover}
      activeStyle={BasicButtonStyles.active}
    />
  );
});
