/*
 * Puts the caption button into the bottom left corner, within a tracker that notices touches well
 * beyond the button. The caption and its status are read at render time, while the callbacks look
 * up the host's handlers only when they run.
 */
import { useCallback } from 'react';
import { TO_THE_EDGE } from '../../../library/input/hit_slop';
import { TouchTracker } from '../../../library/input/touch_tracker';
import { StyleSheet } from '../../../library/style/discrete';
import { View } from '../../../library/views/view';
import { CaptionButton } from '../../palette/caption_button';
import type { Surface } from '../surface';

/**
 * Reach of the tracker to the right and upwards; to the left and downwards it goes on to the edge.
 */
const NEAR_CAPTION_BUTTON = 30;

const styles = StyleSheet.create({
  corner: { bottom: 0, left: 0, padding: 10, position: 'absolute' },
  // The status message stands above the button, and is wider.
  withRoomForStatus: { marginBottom: 25, marginRight: 200, marginTop: 50 },
});

export function PageCaptionButton({ surface }: { surface: Surface }) {
  const { captionData, captionStatusMessage } = surface.props;
  // Both callbacks keep their identity while the surface stays the same, and still call the
  // handler that the props hold at that moment.
  const onPress = useCallback(() => surface.props.onAddCaption(), [surface]);
  const onFadeOutStatusMessage = useCallback(
    () => surface.props.handleFadeOutCaptionStatusMessage?.(),
    [surface],
  );
  return (
    <TouchTracker
      style={styles.corner}
      hitSlopBottom={TO_THE_EDGE}
      hitSlopLeft={TO_THE_EDGE}
      hitSlopRight={NEAR_CAPTION_BUTTON}
      hitSlopTop={NEAR_CAPTION_BUTTON}
    >
      {(isTouched, isTouchTarget) => (
        <View pointerEvents="box-none" style={styles.withRoomForStatus}>
          <CaptionButton
            {...{ isTouched, isTouchTarget, captionData, onPress, onFadeOutStatusMessage }}
            statusMessage={captionStatusMessage}
          />
        </View>
      )}
    </TouchTracker>
  );
}
