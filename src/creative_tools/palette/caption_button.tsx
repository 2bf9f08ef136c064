/*
 * Renders the button that leads to a page's caption, and beside it a status message when there is
 * one. The touch flags from the parent decide whether the button stays in place or slides away,
 * and the caption data decides whether it wears the ring. The component holds no state: the parent
 * owns the message and is told of its fade-out through the callback.
 */
import { memo } from 'react';
import type { CaptionData } from '../../canvas/document/drawing_page';
import { BasicButtonStyles } from '../../library/buttons/basic_button_styles';
import { ButtonStyles } from '../../library/buttons/creative_tool_button_styles';
import { ImageButton } from '../../library/buttons/image_button';
import { Images } from '../../library/pictures/images';
import type { PressEvent } from '../../library/primitives/press_tracker';
import type { StyleValue } from '../../library/primitives/style';
import {
  type StatusMessage,
  TransientStatusMessage,
} from '../../library/status/transient_status_message';
import { StyleSheet } from '../../library/style/discrete';
import { SLIDE_OUT_MS, slideTo } from './slide';

export interface CaptionButtonProps {
  captionData?: CaptionData | null;
  /** From the `TouchTracker` around the button. */
  isTouched?: boolean;
  isTouchTarget?: boolean;
  onPress: (event: PressEvent) => void;
  style?: StyleValue;
  statusMessage?: StatusMessage | null;
  onFadeOutStatusMessage?: () => void;
}

/**
 * Both positions share one duration, so the button leaves and returns at the same pace.
 */
const styles = StyleSheet.create({
  inPlace: slideTo({}, SLIDE_OUT_MS),
  away: slideTo({ x: -30, y: 30 }, SLIDE_OUT_MS),
  status: { bottom: 35, marginBottom: 18, position: 'absolute' },
});

/** Opens the page's caption, and wears a ring while the page has one. */
export const CaptionButton = memo(function CaptionButton({
  captionData,
  isTouched = false,
  isTouchTarget = false,
  onPress,
  style,
  statusMessage,
  onFadeOutStatusMessage,
}: CaptionButtonProps) {
  // Being away also disables the button below. A touch aimed at the button itself (`isTouched` and
  // `isTouchTarget` both true) must therefore leave it in place, or its own press would be cut
  // off.
  const isAway = isTouched && !isTouchTarget;
  // Either kind of caption is enough. An empty text or a duration of 0 counts as none.
  const hasCaption = Boolean(captionData?.text || captionData?.audioCaptionDuration);
  return (
    <>
      <ImageButton
        testID=":add-caption"
        accessibilityLabel="Caption"
        imageSrc={Images.Icons.caption_tool_black}
        imageProps={{ resizeMode: 'contain', style: ButtonStyles.secondaryButtonIcon }}
        isDisabled={isAway}
        onPress={onPress}
        style={[
          ButtonStyles.secondaryButton,
          hasCaption && ButtonStyles.hasCaptionButton,
          isAway ? styles.away : styles.inPlace,
          style,
        ]}
        hoverStyle={BasicButtonStyles.hover}
        activeStyle={BasicButtonStyles.active}
        disabledStyle={ButtonStyles.topLevelButtonDisabled}
      />
      {statusMessage && (
        <TransientStatusMessage
          statusMessage={statusMessage}
          onFadeOutStatusMessage={onFadeOutStatusMessage}
          style={styles.status}
        />
      )}
    </>
  );
});
