/*
 * Shows the time of a recording, an optional button to pause or resume it, and a button to finish
 * it. Everything is derived from the props and the current screen size on each render; presses
 * only call the owner's handlers, and the display changes when new props come back. The result is
 * a fragment, so the owner has to supply the row that lines the parts up.
 */
import { use } from 'react';
import type { ValueOf } from '../../basics/value_of';
import { ImageButton } from '../../library/buttons/image_button';
import { ImageTextButton } from '../../library/buttons/image_text_button';
import { secondsToTimeString } from '../../library/component_utils';
import { Images } from '../../library/pictures/images';
import type { StyleValue } from '../../library/primitives/style';
import { Colors } from '../../library/style/colors';
import { DiscreteDimensionsContext, StyleSheet } from '../../library/style/discrete';
import { squares } from '../../library/style/squares';
import { Spacer } from '../../library/views/spacer';
import { Text } from '../../library/views/text';
import type { ScreenRecordingState } from '../../services/containers/screen_recording_state_container';
import { AnimationStyles, RecordingButtonStyles } from './recording_control_styles';

export const Layout = { COMPACT: 'compact', EXPANDED: 'expanded' } as const;
export type Layout = ValueOf<typeof Layout>;

/**
 * Digits of equal width keep the time from shifting as it counts, and `pre` keeps the space that
 * ends 'Recording ' and 'Paused '.
 */
const styles = StyleSheet.create({
  text: {
    color: Colors.white,
    fontVariantNumeric: 'tabular-nums',
    fontWeight: 'bold',
    whiteSpace: 'pre',
    small: { fontSize: 12 },
    medium: { fontSize: 14 },
    large: { fontSize: 17 },
  },
  pauseButton: {
    alignItems: 'center',
    borderColor: Colors.border,
    borderRadius: 100,
    borderWidth: 1,
    justifyContent: 'center',
    ...squares({ small: 30, medium: 35, large: 40 }),
  },
  pauseIcon: squares({ small: 12, medium: 14, large: 16 }),
  doneButton: { backgroundColor: Colors.success, borderRadius: 100, padding: 5 },
  doneIcon: squares({ small: 20, medium: 25, large: 30 }),
  doneText: { paddingLeft: 4, paddingRight: 10 },
  hidden: { display: 'none' },
});

export interface RecordingControlsProps {
  /**
   * In seconds. A value that isn't finite is left out of the display.
   */
  elapsedTimeS: number;
  /** Without a limit only the elapsed time shows. */
  maxTimeS: number;
  /**
   * Only asked whether it is paused: any other state, starting and stopping included, reads as
   * 'Recording' and offers the pause button.
   */
  recordingState: ScreenRecordingState;
  /**
   * Called without arguments, as is `onPauseResume`: the press event is not passed on.
   */
  onDone: () => void;
  /** Without it there is no pause button. */
  onPauseResume?: () => void;
  /**
   * Goes to the state word and the time, listed after their own style. The "Done" label doesn't
   * take it and stays white on its button.
   */
  textStyles?: StyleValue;
  pauseBtnStyles?: StyleValue;
  /**
   * Expanded is only a wish, as a screen below the medium size is compact anyway.
   */
  layout?: Layout;
}

/** The time and the buttons of a running recording. They stand in their owner's row. */
export function RecordingControls({
  elapsedTimeS,
  maxTimeS,
  recordingState,
  onDone,
  onPauseResume,
  textStyles,
  pauseBtnStyles,
  layout = Layout.EXPANDED,
}: RecordingControlsProps) {
  const { size } = use(DiscreteDimensionsContext);
  // Compact hides the state word and the "Done" label and narrows the gaps, from 30 to 15 before
  // the pause button and from 20 to 15 before the finish button. The finish button keeps its icon
  // and its accessibility label.
  const isCompact =
    layout === Layout.COMPACT || !DiscreteDimensionsContext.isSizeOrLarger(size, 'medium');
  const isPaused = recordingState.isPaused();
  // Is `false` unless paused, which adds no style. The texts and the icon of the pause button
  // share it, so they blink together during a pause.
  const blink = isPaused && AnimationStyles.blink;
  const textStyle = [styles.text, textStyles, blink];
  // Drops an infinite limit before the times are joined: 5 and 60 give two times with a slash
  // between them, while 5 and `Infinity` give the elapsed time alone, without a slash.
  const times = [elapsedTimeS, maxTimeS].filter(Number.isFinite);
  return (
    <>
      {!isCompact && <Text style={textStyle}>{isPaused ? 'Paused ' : 'Recording '}</Text>}
      <Text style={textStyle}>{times.map(secondsToTimeString).join(' / ')}</Text>
      {onPauseResume && (
        <>
          <Spacer width={isCompact ? 15 : 30} />
          <ImageButton
            testID=":pause-voice-caption"
            accessibilityLabel={isPaused ? 'Resume voice recording' : 'Pause voice recording'}
            onPress={() => onPauseResume()}
            imageSrc={isPaused ? Images.Icons.microphone_black : Images.Icons.pause_white}
            imageHoverSrc={isPaused ? Images.Icons.microphone_white : Images.Icons.pause_white}
            imageProps={{ resizeMode: 'contain', style: [styles.pauseIcon, blink] }}
            style={[styles.pauseButton, pauseBtnStyles]}
            hoverStyle={RecordingButtonStyles.hoverRecording}
            activeStyle={RecordingButtonStyles.activeRecording}
          />
        </>
      )}
      <Spacer width={isCompact ? 15 : 20} flexShrink={1} />
      <ImageTextButton
        testID=":done-recording"
        accessibilityLabel="Finish Recording"
        onPress={() => onDone()}
        imageSrc={Images.Icons.check_white}
        imageProps={{ resizeMode: 'contain', style: styles.doneIcon }}
        text="Done"
        textColor={Colors.white}
        textProps={{ style: [styles.text, styles.doneText, isCompact && styles.hidden] }}
        style={styles.doneButton}
        hoverStyle={RecordingButtonStyles.hoverDone}
        activeStyle={RecordingButtonStyles.activeDone}
      />
    </>
  );
}
