/*
 * Tells the viewer why a video does not play, in a form that fits the space. The given size
 * decides between a pill with the text and a round button that opens the same text in an alert.
 */
import { BasicButtonStyles } from '../../library/buttons/basic_button_styles';
import { ImageButton } from '../../library/buttons/image_button';
import { Alert } from '../../library/dialogs/alert';
import { Images } from '../../library/pictures/images';
import { ErrorPill } from '../../library/status/error_pill';
import { Colors } from '../../library/style/colors';
import { StyleSheet } from '../../library/style/discrete';
import { squares } from '../../library/style/squares';
import { View } from '../../library/views/view';

export interface VideoErrorPillProps {
  /**
   * Chooses the text only, not its form.
   */
  isTranscoding: boolean;
  videoWidth: number;
  videoHeight: number;
}

const styles = StyleSheet.create({
  centre: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  button: {
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.white,
    borderRadius: 100,
    shadowColor: Colors.transparentBlack30,
    shadowRadius: 5,
    ...squares({ small: 31, medium: 34, large: 38 }),
  },
  picture: squares({ small: 15, medium: 18, large: 22 }),
});

/** Says why a video does not play: on the video, or behind a button where that is too small. */
export function VideoErrorPill({ isTranscoding, videoWidth, videoHeight }: VideoErrorPillProps) {
  const error = isTranscoding
    ? 'Video processing. Check back in a few minutes.'
    : 'Video not supported on this device or browser.';
  // Width alone decides: at 250 or less there is a button, however tall the video is.
  if (videoWidth > 250) {
    // A video of 300 by 200 gets the pill 10 below its top edge. At 300 by 150 the pill's
    // container is tied to both the top and the bottom edge instead.
    const place = videoHeight > 175 ? { top: 10 } : { top: 0, bottom: 0 };
    return <ErrorPill error={error} containerStyle={place} />;
  }
  // The outer view covers its whole parent, which puts the button in the middle.
  return (
    <View style={styles.centre}>
      <ImageButton
        testID=":show-video-error"
        accessibilityLabel="Show video error"
        imageSrc={Images.Icons.error_exclamation}
        imageProps={{ style: styles.picture }}
        style={styles.button}
        hoverStyle={BasicButtonStyles.blueShadow}
        activeStyle={BasicButtonStyles.blueShadow}
        // Nobody waits for the alert to be read.
        onPress={() => Alert.error(error).catch(() => {})}
      />
    </View>
  );
}
