/*
 * Plays a clip and decides from its length whether a new file is accepted. The status starts as
 * `loading` and ends as `loaded` or `failed`. A player error, an unusable length and the end of
 * the waiting time all lead to `fail`, which hands a new file back through `onDelete` but keeps a
 * stored clip in the row with a message. A stored clip needs no known length to be shown.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { Environment } from '../../../bridge/environment';
import { ImageButton } from '../../../library/buttons/image_button';
import {
  NavBarButtonStyles,
  navBarButtonStyleProps,
} from '../../../library/buttons/nav_bar_button_styles';
import { Alert } from '../../../library/dialogs/alert';
import { Images } from '../../../library/pictures/images';
import { ActivityIndicator } from '../../../library/status/activity_indicator';
import { ErrorWithIcon } from '../../../library/status/error_with_icon';
import { StyleSheet } from '../../../library/style/discrete';
import { PopoutAudioPlayerStyle } from '../../../library/style/style_constants';
import { Delayed } from '../../../library/views/delayed';
import { View } from '../../../library/views/view';
import { AudioPlayer } from '../../../media/players/audio_player';

const AUDIO_PLAYER_NOT_SUPPORTED_ERROR = 'Audio not supported on this device or browser.';
/**
 * A clip that is read sooner shows no spinner, so a quick load doesn't flicker.
 */
const SPINNER_DELAY_MS = 250;

/** A new file that hasn't told its length by then is refused: its owner can't be closed meanwhile. */
const NEW_FILE_PATIENCE_MS = 60_000;

const styles = StyleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row', gap: 12 },
  hidden: { display: 'none' },
  // As wide as the player, so that the delete button stays where it is.
  loading: { width: PopoutAudioPlayerStyle.width },
  error: { flexShrink: 1, maxWidth: 240 },
});

interface VoicePlayerRowProps {
  audioUrl: string;
  /** A file that was just picked: if it can't be played it is refused, where a stored clip stays. */
  isNewFile: boolean;
  /**
   * Hides the player and the delete button. The player stays mounted, so it can still read the
   * clip's length.
   */
  isScreenRecording: boolean;
  /**
   * Called only with a finite length above zero; a stored clip without one is shown but not
   * reported.
   */
  onLoaded: (durationSeconds: number) => void;
  onDelete: () => void;
}

/** Plays one clip, and offers to delete it. */
export function VoicePlayerRow({
  audioUrl,
  isNewFile,
  isScreenRecording,
  onLoaded,
  onDelete,
}: VoicePlayerRowProps) {
  // It isn't reset when `audioUrl` changes, so the parent must give the row a new key for each
  // clip.
  const [status, setStatus] = useState<'loading' | 'loaded' | 'failed'>('loading');
  const failedTo = isNewFile ? 'attach new audio' : 'load existing audio';

  function fail() {
    if (!isNewFile) return setStatus('failed');
    void Alert.error(
      'Error Loading Audio File',
      "Sorry, we couldn't load your audio file. Please try again.",
    );
    // The status stays `loading` here: the owner is expected to take the row away by dropping the
    // clip.
    onDelete();
  }

  function readLength(audio: HTMLAudioElement) {
    const { duration } = audio;
    // The listener runs once, and `readLength` sets it again for as long as the length is
    // infinite. Where `isChrome` is false, a new file with an infinite length is refused below.
    if (isNewFile && duration === Number.POSITIVE_INFINITY && Environment.isChrome) {
      // Many recordings don't tell it. In this browser the player then looks for their end.
      audio.addEventListener('durationchange', () => readLength(audio), { once: true });
      return;
    }
    // A duration of 0.5 passes, while 0, NaN and infinity become undefined.
    const seconds = duration > 0 && Number.isFinite(duration) ? duration : undefined;
    if (isNewFile && !seconds) return fail();
    setStatus('loaded');
    if (seconds) onLoaded(seconds);
  }

  // Turns false once the length is read or the file no longer counts as new, and that clears the
  // timer.
  const isAwaited = isNewFile && status === 'loading';
  // Lets the timer call the latest `fail` without being a dependency, so a render doesn't start
  // the wait afresh.
  const giveUp = useEffectEvent(fail);
  useEffect(() => {
    if (!isAwaited) return;
    const timer = setTimeout(() => giveUp(), NEW_FILE_PATIENCE_MS);
    return () => clearTimeout(timer);
  }, [isAwaited]);

  // While loading, the player is hidden and not left out, since it has to be mounted to read the
  // clip. After a failure it is removed.
  return (
    <View style={styles.row}>
      {isScreenRecording && (
        <ErrorWithIcon error="Can't play audio while recording" style={styles.error} />
      )}
      {status === 'failed' && !isScreenRecording && (
        <ErrorWithIcon error={AUDIO_PLAYER_NOT_SUPPORTED_ERROR} style={styles.error} />
      )}
      {status !== 'failed' && (
        <AudioPlayer
          src={audioUrl}
          autoPlay={false}
          accessibilityLabel="Audio Caption"
          style={(status === 'loading' || isScreenRecording) && styles.hidden}
          logData={{ origin: `Canvas audio player failed to ${failedTo}` }}
          onLoadedMetadata={({ currentTarget }) => readLength(currentTarget)}
          onError={fail}
        />
      )}
      {status === 'loading' && !isScreenRecording && (
        <View style={styles.loading}>
          <Delayed delay={SPINNER_DELAY_MS}>
            <ActivityIndicator size="large" />
          </Delayed>
        </View>
      )}
      {!isScreenRecording && (
        <ImageButton
          testID=":delete-audio-caption"
          accessibilityLabel="Delete audio caption"
          onPress={() => onDelete()}
          imageSrc={Images.Icons.delete_black}
          imageProps={{ resizeMode: 'contain', style: NavBarButtonStyles.icon }}
          {...navBarButtonStyleProps('dark')}
        />
      )}
    </View>
  );
}
