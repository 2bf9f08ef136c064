/*
 * Opens a countdown in a modal at the press of a button and reports how it ended.
 */
import { Button } from '../../../src/library/buttons/button';
import { CountdownOverlay } from '../../../src/library/dialogs/countdown_overlay';
import { Modal } from '../../../src/library/dialogs/modal';
import { Images } from '../../../src/library/pictures/images';
import { FlexImage } from '../../../src/library/views/flex_image';
import { Text } from '../../../src/library/views/text';
import { View } from '../../../src/library/views/view';
import { report } from '../reports';

/**
 * The overlay's two callbacks settle one promise: true when the countdown is completed, false when
 * it is cancelled. Cancelling therefore doesn't reject, and a caller has to look at the value.
 */
const countDown = () =>
  Modal.appendToDOMWithPromise<boolean>((resolve) => (
    <CountdownOverlay
      seconds={3}
      countdownMessage="Record your screen and voice in... "
      countdownCompleteMessage="Record your screen and voice in... GO!"
      completeButtonTitle="Start Recording"
      graphic={
        <FlexImage
          aspectRatio={3.140625}
          resizeMode="contain"
          source={Images.Graphics.draw_plus_voice}
          style={{ flex: 1 }}
        />
      }
      onComplete={() => resolve(true)}
      onCancel={() => resolve(false)}
    />
  ));

export default function CountdownOverlayShowcase() {
  return (
    <View style={{ padding: 20 }}>
      <Button
        testID=":count-down"
        onPress={() => {
          // Both endings arrive here, so the report reads "record" with true or with false.
          countDown().then((isComplete) => report('record', isComplete));
        }}
      >
        <Text>Count down</Text>
      </Button>
    </View>
  );
}
