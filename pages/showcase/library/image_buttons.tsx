/*
 * Draws a row for each entry of LOOKS, with a large and a secondary image button in that look, and
 * below the rows a voice button whose face is a separate component. The rows share the same code
 * and differ only in the props spread from the entry. Presses are reported with the name of the
 * look, so it can be seen which looks still react.
 */
import { BasicButtonStyles } from '../../../src/library/buttons/basic_button_styles';
import { Button } from '../../../src/library/buttons/button';
import { ActionButton } from '../../../src/library/buttons/canvas_action_button';
import { ButtonStyles } from '../../../src/library/buttons/creative_tool_button_styles';
import { ImageButton } from '../../../src/library/buttons/image_button';
import { Images } from '../../../src/library/pictures/images';
import { Colors } from '../../../src/library/style/colors';
import { StyleSheet } from '../../../src/library/style/discrete';
import { Screen } from '../../../src/library/views/screen';
import { Text } from '../../../src/library/views/text';
import { View } from '../../../src/library/views/view';
import { report } from '../reports';

const styles = StyleSheet.create({
  page: { padding: 20, backgroundColor: Colors.backgroundGray },
  row: { alignItems: 'center', flexDirection: 'row', gap: 30 },
  note: { width: 180 },
});

/**
 * The entries are spread last onto both image buttons of a row. They are also told apart by
 * identity: the test look === LOOKS.disabled works because Object.entries hands out the same
 * objects, and it would fail for copies.
 */
const LOOKS = {
  plain: {},
  disabled: { isDisabled: true },
  'looks disabled': { looksDisabledButPressable: true },
};

/** The creative tool's round buttons, in each size class. */
export default function ImageButtonsShowcase() {
  // Only the disabled row gets the disabled style on its large button; the other two get the style
  // for looking disabled, which the plain row passes along without asking for that look. In the
  // voice button, Button owns the press and the status, and ActionButton merely draws it, with
  // "hover" and "active" turned into two booleans.
  return (
    <Screen style={styles.page}>
      {Object.entries(LOOKS).map(([name, look]) => (
        <View key={name} style={styles.row}>
          <Text style={styles.note}>{name}</Text>
          <ImageButton
            testID=":label-tool"
            accessibilityLabel={`Label, ${name}`}
            imageSrc={Images.Icons.label_tool_black}
            imageProps={{ style: ButtonStyles.topLevelButtonIcon }}
            style={[ButtonStyles.topLevelButton, ButtonStyles.topLevelButtonSize]}
            hoverStyle={BasicButtonStyles.hover}
            activeStyle={BasicButtonStyles.active}
            disabledStyle={
              look === LOOKS.disabled
                ? ButtonStyles.topLevelButtonDisabled
                : ButtonStyles.topLevelButtonLooksDisabledButPressable
            }
            onPress={() => report('label', name)}
            {...look}
          />
          <ImageButton
            testID=":caption"
            accessibilityLabel={`Caption, ${name}`}
            imageSrc={Images.Icons.caption_tool_black}
            imageProps={{ style: ButtonStyles.secondaryButtonIcon }}
            style={[ButtonStyles.secondaryButton, ButtonStyles.hasCaptionButton]}
            hoverStyle={BasicButtonStyles.blueShadow}
            disabledStyle={ButtonStyles.topLevelButtonDisabled}
            onPress={() => report('caption', name)}
            {...look}
          />
        </View>
      ))}
      <View style={{ height: 120 }}>
        <Button
          testID=":play-voice"
          accessibilityLabel="Play voice"
          onPress={() => report('voice')}
        >
          {(status) => (
            <ActionButton
              buttonSize={26}
              position={{ x: 100, y: 50 }}
              imageSrc={Images.Icons.audio_black}
              imageHoverSrc={Images.Icons.audio_black}
              isHovered={status === 'hover'}
              isActive={status === 'active'}
            />
          )}
        </Button>
      </View>
    </Screen>
  );
}
