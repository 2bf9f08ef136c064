/*
 * Draws the messages and signs that lie over the page, straight from the props and state of the
 * surface. It keeps no state of its own, so it is up to date only when rendered again after a
 * change. Its single write is to clear the error pill, which other modules set through the
 * surface's state. Most of it lets presses through, so that drawing can go on beneath it.
 */
import { OutsideClickHandler } from '../../library/input/outside_click_handler';
import { ActivityIndicator } from '../../library/status/activity_indicator';
import { ErrorPill } from '../../library/status/error_pill';
import { Colors } from '../../library/style/colors';
import { StyleSheet } from '../../library/style/discrete';
import { square } from '../../library/style/squares';
import { Delayed } from '../../library/views/delayed';
import { View } from '../../library/views/view';
import type { SurfaceProps } from './drawing_canvas_props';
import type { Surface } from './surface';

const OFFLINE_MESSAGE = "You're offline. Trying to reconnect.";

/** Most pages load faster than this, in milliseconds, and need no spinner. */
const SPINNER_DELAY = 350;
const SWATCH_SIZE = 60;
const PILL_TOP = 18;

/**
 * The swatch stays mounted and is hidden by `faded`: it waits a second, then fades for another.
 * When the preview is wanted again the transition goes with that style, so the colour shows at
 * once.
 */
const styles = StyleSheet.create({
  centered: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  recordingFrame: { borderColor: Colors.red, borderWidth: 5 },
  swatch: {
    ...square(SWATCH_SIZE),
    borderColor: Colors.lightGray,
    borderRadius: SWATCH_SIZE,
    borderWidth: 3,
  },
  faded: {
    opacity: 0,
    transitionDelay: '1s',
    transitionDuration: '1s',
    transitionProperty: 'opacity',
  },
  pills: {
    alignItems: 'center',
    gap: PILL_TOP / 2,
    left: 0,
    position: 'absolute',
    right: 0,
    top: PILL_TOP,
    // Below the page drawer's button, which would cover the end of the text.
    small: { top: 50 },
  },
  pill: { maxWidth: '100%', position: 'relative', width: 'auto' },
});

/** What the surface shows without being a tool: spinner, recording frame, colour preview and pills. */
export function StatusLayer({ surface }: { surface: Surface }) {
  // An import, a loading video or a recording being saved shows the spinner at once. Opening a
  // page shows the same spinner, but only if it takes longer than the delay.
  const { props, state } = surface;
  const isRecording = props.screenRecordingState?.isActive();
  const isImporting =
    state.pendingImports > 0 || state.loadingVideos.length > 0 || props.isSavingRecording;
  const spinner = <ActivityIndicator size="large" pointerEvents="none" style={styles.centered} />;
  return (
    <>
      {isImporting
        ? spinner
        : state.isCanvasDeserializing && <Delayed delay={SPINNER_DELAY}>{spinner}</Delayed>}
      <View pointerEvents="none" style={[styles.centered, isRecording && styles.recordingFrame]}>
        <View
          testID=":color-preview"
          style={[
            styles.swatch,
            { backgroundColor: surface.pen.color },
            !state.showCenterPreview && styles.faded,
          ]}
        />
      </View>
      <View pointerEvents="box-none" style={styles.pills}>
        {shouldShowOffline(props) && (
          <ErrorPill error={OFFLINE_MESSAGE} containerStyle={styles.pill} />
        )}
        {state.errorPill && (
          <OutsideClickHandler
            accessibilityRole="alert"
            style={styles.pill}
            onOutsideClick={() => surface.setState({ errorPill: null })}
          >
            <ErrorPill error={state.errorPill} containerStyle={styles.pill} />
          </OutsideClickHandler>
        )}
      </View>
    </>
  );
}

/** A recording goes on without the network, and is not disturbed. */
function shouldShowOffline({ isOnline, screenRecordingState }: SurfaceProps): boolean {
  // Both comparisons are strict on purpose: if the host doesn't say whether it is online, or gives
  // no recording state, the values are undefined and no pill appears.
  return isOnline === false && screenRecordingState?.isOff() === true;
}
