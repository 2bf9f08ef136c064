/*
 * Draws the buttons for recording a voice and for uploading a file, side by side or stacked, and
 * passes each press to its owner. Only recording can be disabled; uploading stays open.
 */
import { KEEP_LABEL_FOCUSED } from '../../../canvas/engine/labels/keep_label_focused';
import { BasicButtonStyles } from '../../../library/buttons/basic_button_styles';
import { ImageTextButton } from '../../../library/buttons/image_text_button';
import { Images } from '../../../library/pictures/images';
import type { PressEvent } from '../../../library/primitives/press_tracker';
import { Colors } from '../../../library/style/colors';
import { StyleSheet } from '../../../library/style/discrete';
import { squares } from '../../../library/style/squares';
import { View } from '../../../library/views/view';
import { Layout } from '../recording_controls';

/**
 * A label never breaks, so when the row is too narrow a whole button moves to the next line. The
 * radius of 100 is more than a height of 44 can hold, so the browser reduces it to 22, which makes
 * the ends half circles.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  column: { gap: 8 },
  button: {
    borderColor: Colors.border,
    borderRadius: 100,
    borderWidth: 1,
    height: 44,
    paddingLeft: 12,
    paddingRight: 16,
  },
  icon: squares({ small: 20, medium: 22, large: 24 }),
  text: {
    fontWeight: 'bold',
    whiteSpace: 'nowrap',
    small: { fontSize: 14 },
    medium: { fontSize: 16 },
  },
});

/**
 * Spread first into both buttons, so that a button's own props win. `as const` keeps `contain` a
 * literal type where it would widen to string.
 */
const buttonProps = {
  ...KEEP_LABEL_FOCUSED,
  imageProps: { resizeMode: 'contain', style: styles.icon },
  textProps: { style: styles.text },
  textDisabledColor: Colors.textDisabled,
  spacerWidth: 8,
  style: styles.button,
  hoverStyle: BasicButtonStyles.hover,
  activeStyle: BasicButtonStyles.active,
} as const;

interface VoiceChoicesProps {
  layout: Layout;
  /**
   * `AudioCaption` makes it false during a screen recording and while the host is being asked for
   * a file.
   */
  canRecord: boolean;
  onRecord: () => void;
  /**
   * The event is passed on because `PickAudio` takes it as its first argument.
   */
  onUpload: (event: PressEvent) => void;
}

/** The two ways to a voice clip. */
export function VoiceChoices({ layout, canRecord, onRecord, onUpload }: VoiceChoicesProps) {
  // Layouts other than `COMPACT` get the row.
  return (
    <View style={layout === Layout.COMPACT ? styles.column : styles.row}>
      <ImageTextButton
        {...buttonProps}
        testID=":add-voice-caption"
        text="Record Voice"
        imageSrc={Images.Icons.microphone_black}
        imageDisabledSrc={Images.Icons.microphone_grey}
        isDisabled={!canRecord}
        onPress={onRecord}
      />
      <ImageTextButton
        {...buttonProps}
        testID=":upload-audio"
        text="Upload Audio"
        imageSrc={Images.Icons.photo_upload_black}
        onPress={onUpload}
      />
    </View>
  );
}
