/*
 * Plays one voice recording in a small frame and shows a spinner, an error or the controls,
 * depending on how far loading has come. AudioPlayer picks the key, PlayerOfOneRecording keeps the
 * loading and error state for that key, and AudioElementProvider puts the audio element and its
 * state into the context for the controls. A failure travels outwards from the element to
 * useAttempts, which later raises the attempt number, and the new key then starts everything
 * afresh.
 */
import { type AudioHTMLAttributes, type ReactNode, type SyntheticEvent, useState } from 'react';
import { useHotkey } from '../../library/input/hotkeys';
import { OutsideClickHandler } from '../../library/input/outside_click_handler';
import type { StyleValue } from '../../library/primitives/style';
import { ActivityIndicator } from '../../library/status/activity_indicator';
import { ErrorWithIcon } from '../../library/status/error_with_icon';
import { Colors } from '../../library/style/colors';
import { StyleSheet } from '../../library/style/discrete';
import { PopoutAudioPlayerStyle } from '../../library/style/style_constants';
import { Delayed } from '../../library/views/delayed';
import { View } from '../../library/views/view';
import { useLogging } from '../../services/containers/logging_container';
import { useNetworkConnection } from '../../services/containers/network_connection_container';
import { PlayPause } from '../controls/play_pause';
import { Scrubber } from '../controls/scrubber';
import { TimeIndicator } from '../controls/time_indicator';
import { findDuration } from '../element/find_duration';
import { useAudioElement } from '../element/hooks';
import { MediaPlayerContext } from '../element/media_player_context';
import { useAttempts } from './use_attempts';

type AudioEvent = SyntheticEvent<HTMLAudioElement>;

/**
 * Style is left out because this player takes the library's style values, and children because it
 * fills itself.
 */
export interface AudioPlayerProps
  extends Omit<AudioHTMLAttributes<HTMLAudioElement>, 'style' | 'children'> {
  style?: StyleValue;
  /**
   * May be empty: then the player says that the recording is missing.
   */
  src: string;
  /** Goes into the log with an error. */
  logData?: Record<string, unknown>;
  /** Called when the pointer leaves the player. */
  onHoverEnd?: () => void;
  /** Without it nobody watches for presses outside the player. */
  onOutsideClick?: (event: Event) => void;
  /** Called at the end of the recording, on Escape, and for a press beside an error. */
  onExit?: () => void;
  /**
   * Called before the failure is written to the log.
   */
  onError?: (event: AudioEvent) => void;
  accessibilityLabel?: string;
}

/**
 * The button takes 35 of the row's width, 25 and a margin of 5 on both sides, and the column takes
 * all but 55, which leaves 20 free. The spinner's box is 35 high like the controls, so the player
 * keeps its height when they take over.
 */
const styles = StyleSheet.create({
  player: {
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.white,
    borderRadius: 100,
    paddingVertical: 3,
    shadowColor: Colors.transparentBlack30,
    shadowRadius: 5,
    width: PopoutAudioPlayerStyle.width,
  },
  failed: { small: { width: 160 }, medium: { width: 180 }, large: { width: 200 } },
  error: { medium: { fontSize: 10 }, large: { fontSize: 12 } },
  loading: { alignItems: 'center', justifyContent: 'center', height: 35, width: '100%' },
  controls: { flexDirection: 'row', width: '100%' },
  playPause: { borderRadius: 100, height: 25, margin: 5, width: 25 },
  playPausePressed: { backgroundColor: Colors.lightGray },
  column: { gap: 6, height: 35, width: 'calc(100% - 55px)' },
  time: { color: Colors.black, whiteSpace: 'nowrap' },
});

/** A small player for voice recordings. Another address makes another player. */
export function AudioPlayer({ onError, ...props }: AudioPlayerProps) {
  const [attempt, noteFailure] = useAttempts();
  return (
    <PlayerOfOneRecording
      key={`${attempt} ${props.src}`}
      onError={(event) => {
        // This sets only a ref and renders nothing, so the error stays on view until a retry
        // changes the key.
        noteFailure();
        onError?.(event);
      }}
      {...props}
    />
  );
}

function PlayerOfOneRecording({
  style,
  logData,
  onHoverEnd,
  onOutsideClick,
  onExit,
  onError,
  accessibilityLabel = 'Audio Player',
  ...props
}: AudioPlayerProps) {
  const logging = useLogging();
  const [isOnline] = useNetworkConnection();
  // Ends with the first change of duration or with an error. A new key sets it back to true.
  const [isLoading, setIsLoading] = useState(true);
  // An empty address counts as failed from the first render, without waiting for an event of the
  // element.
  const [hasError, setHasError] = useState(!props.src);
  useHotkey('Escape', onExit);

  function fail(event: AudioEvent) {
    setIsLoading(false);
    setHasError(true);
    onError?.(event);
    const { error, currentTime, duration } = event.currentTarget;
    // Later entries win, so logData can't replace the position, the duration or the connection
    // state. Without an error object on the element, its code and message are left out.
    logging.error('Voice player error', {
      ...logData,
      ...(error && { errorCode: error.code, errorMessage: error.message }),
      currentTime,
      duration,
      isOnline,
    });
  }

  const frame = {
    style: [styles.player, style, hasError && styles.failed],
    onMouseLeave: onHoverEnd,
  };
  // The audio element is rendered beside all three views, as it has to load while the spinner
  // shows. The caller's props come last, so autoPlay={false} beats the default here.
  const content = (
    <AudioElementProvider
      autoPlay
      aria-label={accessibilityLabel}
      onDurationChange={({ currentTarget }) => {
        // For a recording of unknown length in Chrome this moves the position, which brings a
        // further change of duration. The second call then returns to the start.
        findDuration(currentTarget);
        setIsLoading(false);
      }}
      onError={fail}
      onEnded={onExit}
      {...props}
    >
      {hasError ? (
        <AudioError error={describeFailure(props.src, isOnline)} onExit={onExit} />
      ) : isLoading ? (
        <View style={styles.loading}>
          <Delayed delay={250}>
            <ActivityIndicator size="large" />
          </Delayed>
        </View>
      ) : (
        <AudioControls />
      )}
    </AudioElementProvider>
  );
  // The two wrappers are different components, so giving or dropping onOutsideClick midway would
  // make React build the audio element anew.
  return onOutsideClick ? (
    <OutsideClickHandler {...frame} onOutsideClick={onOutsideClick}>
      {content}
    </OutsideClickHandler>
  ) : (
    <View {...frame}>{content}</View>
  );
}

/**
 * A component of its own, because the hook's result has to be offered above the controls that read
 * it.
 */
function AudioElementProvider({
  children,
  ...props
}: AudioHTMLAttributes<HTMLAudioElement> & { children: ReactNode }) {
  const player = useAudioElement(props);
  // The hook only makes the element. It loads and plays as part of the page because it is rendered
  // here.
  const [audio] = player;
  return (
    <MediaPlayerContext value={player}>
      {audio}
      {children}
    </MediaPlayerContext>
  );
}

function AudioControls() {
  return (
    <View style={styles.controls}>
      <PlayPause
        style={styles.playPause}
        hoverStyle={styles.playPausePressed}
        activeStyle={styles.playPausePressed}
      />
      <View style={styles.column}>
        <TimeIndicator showTotalTime style={styles.time} />
        <Scrubber progressColor={Colors.black} height={4} />
      </View>
    </View>
  );
}

function describeFailure(src: string, isOnline?: boolean): string {
  // Checked first, so a missing address is named even while offline.
  if (!src) return 'This recording is missing.';
  // An unknown connection state counts as online: only false blames the network.
  return isOnline === false
    ? 'Cannot load audio. Check your internet connection.'
    : 'Audio not supported on this device or browser.';
}

function AudioError({ error, onExit }: { error: string; onExit?: () => void }) {
  // Mounted only while an error shows, so a press elsewhere closes a failed player, while a
  // working one leaves such presses to onOutsideClick.
  return (
    <OutsideClickHandler onOutsideClick={() => onExit?.()}>
      <ErrorWithIcon error={error} textStyle={styles.error} />
    </OutsideClickHandler>
  );
}
