/*
 * Plays one video in a box with its own controls, captions, loading indicator and error message.
 * The outer component only gives each address and attempt a key, so a change of either starts over
 * with fresh state. The inner one hands the element's events to its own handlers: a loaded video
 * ends the loading state, while an error, or a video without a picture, goes through one failure
 * path that logs, pauses and replaces the controls. Playback ends through exitPlayback, whether
 * the video is over or somebody presses outside.
 */
import { type Ref, type SyntheticEvent, useState, type VideoHTMLAttributes } from 'react';
import type { ButtonHandle } from '../../library/buttons/button';
import { OutsideClickHandler } from '../../library/input/outside_click_handler';
import type { StyleValue } from '../../library/primitives/style';
import { ActivityIndicator } from '../../library/status/activity_indicator';
import { Colors } from '../../library/style/colors';
import { StyleSheet } from '../../library/style/discrete';
import { Delayed } from '../../library/views/delayed';
import { useFeatureFlag } from '../../services/containers/feature_flags_container';
import { useLogging } from '../../services/containers/logging_container';
import { type CaptionTrack, showPreferredCaptions } from '../captions/caption_tracks';
import { getCanViewVideoCaptions } from '../captions/captions_mode';
import { leaveFullScreen } from '../controls/fullscreen';
import { VideoControls } from '../controls/video_controls';
import { findDuration } from '../element/find_duration';
import { useMediaPlayer } from '../element/media_player_context';
import { useAttempts } from './use_attempts';
import { VideoElementProvider } from './video_element_provider';
import { VideoErrorPill } from './video_error_pill';

type VideoEvent = SyntheticEvent<HTMLVideoElement>;

/**
 * These four are left out because the player sets them its own way: it needs both measures as
 * numbers and takes its own kind of style.
 */
type ElementProps = Omit<
  VideoHTMLAttributes<HTMLVideoElement>,
  'style' | 'width' | 'height' | 'children'
>;

export interface VideoPlayerProps extends ElementProps {
  /** Where the player stands, and how it is turned. */
  style?: StyleValue;
  src: string;
  width: number;
  height: number;
  /** How far the player is turned on the page, in degrees clockwise. */
  angle?: number;
  captions?: readonly CaptionTrack[];
  /** Whether the platform is still converting the video. */
  isTranscoding?: boolean;
  /** Goes into the log with an error. */
  logData?: Record<string, unknown>;
  /** Called when playback is to end, with the event that ends it. */
  exitPlayback: (event: { target: EventTarget | null }) => void;
  /**
   * Not called for a video that loads without a picture: that one goes to onError.
   */
  onLoadedData?: (event: VideoEvent) => void;
  /**
   * Called after the failure is logged and the video paused.
   */
  onError?: (event: VideoEvent) => void;
  videoRef?: Ref<HTMLVideoElement>;
  playPauseRegionRef?: Ref<ButtonHandle>;
}

const styles = StyleSheet.create({
  player: {
    position: 'absolute',
    backgroundColor: Colors.transparentBlack50,
    shadowColor: Colors.transparentBlack50,
    shadowRadius: 20,
  },
  loading: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});

/** A video in a box of its own over the page. Another address makes another player. */
export function VideoPlayer({ onError, ...props }: VideoPlayerProps) {
  // The attempt is part of the key below, so a new number mounts a new player: loading again,
  // without an error, its menu closed.
  const [attempt, noteFailure] = useAttempts();
  return (
    <PlayerOfOneVideo
      key={`${attempt} ${props.src}`}
      onError={(event) => {
        noteFailure();
        onError?.(event);
      }}
      {...props}
    />
  );
}

function PlayerOfOneVideo({
  style,
  width,
  height,
  angle = 0,
  captions = [],
  isTranscoding = false,
  logData,
  exitPlayback,
  onLoadedData,
  onError,
  playPauseRegionRef,
  ...props
}: VideoPlayerProps) {
  const logging = useLogging();
  const offersCaptions = getCanViewVideoCaptions(useFeatureFlag('video-captions-mode'));
  // Captions without an address are dropped, so the controls offer none when nothing can be
  // loaded.
  const shownCaptions = offersCaptions ? captions.filter(({ captionSrc }) => captionSrc) : [];
  const [isLoading, setIsLoading] = useState(true);
  const [hasError, setHasError] = useState(false);
  // The controls own the menu, but the handler for outside presses has to know of it, so its state
  // is kept here.
  const [isMenuOpen, setIsMenuOpen] = useState(false);

  // Reached from the element's error event and from finishLoading. In the second case the element
  // may have no error, and then the log goes without code and message: spreading null adds
  // nothing.
  function fail(event: VideoEvent) {
    const { error, currentTime, duration } = event.currentTarget;
    logging.error('Video player error', {
      ...logData,
      ...(error && { videoErrorCode: error.code, videoErrorMessage: error.message }),
      currentTime,
      duration,
      isTranscoding,
    });
    // A video whose picture can't be decoded would go on sounding.
    event.currentTarget.pause();
    // No loaded event need follow a failure, so the indicator would otherwise stay on top of the
    // message.
    setIsLoading(false);
    setHasError(true);
    // The menu goes with the controls, and doesn't say so.
    setIsMenuOpen(false);
    onError?.(event);
  }

  // A file can load and play its sound though the browser finds no picture in it. Its size is then
  // 0 by 0, and it counts as failed.
  function finishLoading(event: VideoEvent) {
    const { videoWidth, videoHeight } = event.currentTarget;
    if (!videoWidth || !videoHeight) {
      fail(event);
      return;
    }
    setIsLoading(false);
    onLoadedData?.(event);
  }

  return (
    <VideoElementProvider
      captions={shownCaptions}
      onError={fail}
      onLoadedMetadata={({ currentTarget }) => showPreferredCaptions(currentTarget)}
      onLoadedData={finishLoading}
      onDurationChange={({ currentTarget }) => findDuration(currentTarget)}
      onEnded={(event) => {
        // A video with loop set fires no ended event, so it plays until something else ends it.
        exitPlayback(event);
        leaveFullScreen(event.currentTarget);
      }}
      {...props}
    >
      <OutsideClickHandler
        style={[styles.player, { width, height }, style]}
        onOutsideClick={(event) => {
          // While the captions menu is open, a press outside belongs to the menu. Ending playback
          // here would take the player away from somebody who is choosing a language.
          if (!isMenuOpen) exitPlayback(event);
        }}
      >
        <MediaPlayer_Video />
        {!hasError && (
          <VideoControls
            {...{ width, height, angle, exitPlayback, playPauseRegionRef }}
            hasCaptions={shownCaptions.length > 0}
            onCaptionsMenuToggle={setIsMenuOpen}
          />
        )}
        {isLoading && (
          <Delayed delay={250}>
            <ActivityIndicator
              size={width > 160 ? 'large' : 'small'}
              style={styles.loading}
              pointerEvents="none"
            />
          </Delayed>
        )}
        {hasError && (
          <VideoErrorPill isTranscoding={isTranscoding} videoWidth={width} videoHeight={height} />
        )}
      </OutsideClickHandler>
    </VideoElementProvider>
  );
}

/**
 * A component of its own because the context comes from VideoElementProvider, which
 * PlayerOfOneVideo itself renders and so can't read from. It has to stay below that provider.
 */
function MediaPlayer_Video() {
  const [video] = useMediaPlayer();
  return video;
}
