/*
 * Lays the controls over a video inside one HidingControlContainer, which shows and fades them
 * together. The controls find the player through its context, so mainly sizes, the angle and
 * callbacks pass through here. The order of the elements matters: the region that plays and pauses
 * covers the whole box, and the buttons come after it so that they lie on top and get their own
 * presses. A choice of captions is stored for later videos by rememberCaptionLanguage.
 */
import type { Ref } from 'react';
import type { ButtonHandle } from '../../library/buttons/button';
import { ImageButton } from '../../library/buttons/image_button';
import { Images } from '../../library/pictures/images';
import { Colors } from '../../library/style/colors';
import { StyleSheet } from '../../library/style/discrete';
import { View } from '../../library/views/view';
import { rememberCaptionLanguage } from '../captions/caption_tracks';
import { MediaPlayerCaptions } from '../captions/media_player_captions';
import { Fullscreen } from './fullscreen';
import { HidingControlContainer } from './hiding_control_container';
import { PlayPause } from './play_pause';
import { PlayPauseRegion } from './play_pause_region';
import { PlayerButtonStyles } from './player_button_styles';
import { Scrubber } from './scrubber';
import { TimeIndicator } from './time_indicator';
import { Volume } from './volume';

/**
 * From the right edge, full screen, volume and captions stand 35 apart: a button of 30 and a gap
 * of 5. Captions come innermost, so leaving them out opens no hole in the row.
 */
const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    bottom: 0,
    left: 0,
    right: 0,
    height: 65,
    backgroundImage: `linear-gradient(to top, ${Colors.trueBlack}, ${Colors.transparent})`,
  },
  exit: {
    ...PlayerButtonStyles.button,
    position: 'absolute',
    top: 5,
    left: 5,
    backgroundColor: Colors.transparentBlack30,
  },
  exitPressed: { backgroundColor: Colors.transparentBlack50 },
  exitPicture: { height: 20, width: 20, resizeMode: 'contain' },
  playPause: { position: 'absolute', bottom: 20, left: 5 },
  time: { position: 'absolute', bottom: 25, left: 45, color: Colors.white, fontWeight: 'bold' },
  captions: { position: 'absolute', bottom: 20, right: 75 },
  volume: { position: 'absolute', bottom: 20, right: 40 },
  fullscreen: { position: 'absolute', bottom: 20, right: 5 },
});

interface VideoControlsProps {
  width: number;
  height: number;
  /**
   * Handed on to the scrubber, which needs it to follow a finger on a turned player.
   */
  angle: number;
  /**
   * While false, the captions control isn't rendered, so its lazily imported button isn't loaded
   * on its account.
   */
  hasCaptions: boolean;
  onCaptionsMenuToggle: (isOpen: boolean) => void;
  exitPlayback: (event: { target: EventTarget | null }) => void;
  playPauseRegionRef?: Ref<ButtonHandle>;
}

/** What lies over a video: as many controls as its box has room for. */
export function VideoControls({
  width,
  height,
  angle,
  hasCaptions,
  onCaptionsMenuToggle,
  exitPlayback,
  playPauseRegionRef,
}: VideoControlsProps) {
  // The limits are exclusive: a width of 160 shows neither time nor volume, 200 shows both but no
  // total time, and 221 adds the total. Play, full screen and the scrubber are there at any size.
  // The scrubber keeps 10 free on both sides, so in a width of 320 it runs from 10 to 310.
  return (
    <HidingControlContainer>
      <View style={styles.bar} />
      <PlayPauseRegion ref={playPauseRegionRef} />
      {height > 120 && (
        <ImageButton
          testID=":exit-video-playback"
          accessibilityLabel="Exit video playback"
          imageSrc={Images.Icons.x_white}
          imageProps={{ style: styles.exitPicture }}
          style={styles.exit}
          hoverStyle={styles.exitPressed}
          activeStyle={styles.exitPressed}
          onPress={exitPlayback}
        />
      )}
      <PlayPause
        inverted
        style={[PlayerButtonStyles.button, styles.playPause]}
        hoverStyle={PlayerButtonStyles.hover}
        activeStyle={PlayerButtonStyles.active}
      />
      {width > 160 && <TimeIndicator style={styles.time} showTotalTime={width > 220} />}
      {hasCaptions && (
        <MediaPlayerCaptions
          style={styles.captions}
          onChoose={rememberCaptionLanguage}
          onMenuToggle={onCaptionsMenuToggle}
        />
      )}
      {width > 160 && <Volume style={styles.volume} />}
      <Fullscreen style={styles.fullscreen} />
      <Scrubber
        angle={angle}
        style={{ position: 'absolute', top: height - 15, left: 10, width: width - 20 }}
      />
    </HidingControlContainer>
  );
}
