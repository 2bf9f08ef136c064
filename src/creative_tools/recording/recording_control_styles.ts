import type { ButtonProps } from '../../library/buttons/button';
import { BLINK } from '../../library/primitives/animations';
import { Colors } from '../../library/style/colors';
import { StyleSheet } from '../../library/style/discrete';
import type { ScreenRecordingState } from '../../services/containers/screen_recording_state_container';

export const AnimationStyles = StyleSheet.create({ blink: { ...BLINK } });

export const RecordingButtonStyles = StyleSheet.create({
  default: { backgroundColor: Colors.white },
  defaultPaused: { backgroundColor: Colors.lightRed },
  defaultRecording: { backgroundColor: Colors.red },
  hoverPaused: { backgroundColor: Colors.red },
  hoverRecording: { backgroundColor: Colors.darkRed },
  hoverDone: { backgroundColor: Colors.secondaryDark },
  activePaused: { backgroundColor: Colors.red },
  activeRecording: { backgroundColor: Colors.darkRed },
  activeDone: { backgroundColor: Colors.secondaryDark },
  disabled: { backgroundColor: Colors.lightGray, shadowRadius: 0 },
  disabledRecording: { backgroundColor: Colors.red },
});

type ButtonStyleProps = Pick<ButtonProps, 'style' | 'hoverStyle' | 'activeStyle' | 'disabledStyle'>;

/**
 * The props of a button that starts, pauses and resumes a recording. `own` is how it looks
 * while nothing records; its `style` stays underneath in every state.
 */
export function recordingButtonProps(
  state: ScreenRecordingState,
  own: Omit<ButtonStyleProps, 'disabledStyle'>,
): ButtonStyleProps & { isDisabled: boolean } {
  const styles = RecordingButtonStyles;
  const common = { isDisabled: state.isStartingOrStopping(), disabledStyle: styles.disabled };
  if (state.isRecording()) {
    return {
      ...common,
      style: [own.style, styles.defaultRecording],
      hoverStyle: styles.hoverRecording,
      activeStyle: styles.activeRecording,
      disabledStyle: styles.disabledRecording,
    };
  }
  if (state.isPaused()) {
    return {
      ...common,
      style: [own.style, styles.defaultPaused],
      hoverStyle: styles.hoverPaused,
      activeStyle: styles.activePaused,
    };
  }
  return { ...common, ...own };
}

/**
 * A progress bar flashes while less than this is left of the time allowed.
 *
 * @public
 */
export const FLASH_WARNING_MS = 30_000;

/** The colours of the bar over a recording, and of the progress bar in it. */
export function recordingBarLook(
  state: ScreenRecordingState,
  elapsedTimeMs: number,
  maxTimeMs: number,
) {
  const restingColor = state.isPaused() ? Colors.lightRed : Colors.white;
  return {
    barColor: state.isRecording() ? Colors.red : restingColor,
    textColor: state.isRecording() ? Colors.white : Colors.black,
    foregroundMotif: state.isRecording() ? 'light' : 'dark',
    progress: state.isActive() ? elapsedTimeMs / maxTimeMs : 0,
    progressColor: state.isPaused() ? Colors.mediumGray : Colors.lightRed,
    isFlashing: !state.isPaused() && maxTimeMs - elapsedTimeMs < FLASH_WARNING_MS,
  } as const;
}

export type RecordingBarLook = ReturnType<typeof recordingBarLook>;

/** The props that give a `NavBar` that look. */
export const navBarProps = (look: RecordingBarLook) => ({
  color: look.barColor,
  progress: look.progress,
  progressColor: look.progressColor,
  progressBackgroundColor: look.barColor,
  isProgressBarFlashing: look.isFlashing,
});
