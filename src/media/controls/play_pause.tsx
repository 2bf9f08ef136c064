/*
 * A button that plays a paused player and pauses a running one. Picture, label and action all
 * follow the same paused value from the player's context, so they change together and no state is
 * kept here.
 */
import { ImageButton, type ImageButtonProps } from '../../library/buttons/image_button';
import { Images } from '../../library/pictures/images';
import { StyleSheet } from '../../library/style/discrete';
import { useMediaPlayer } from '../element/media_player_context';

export interface PlayPauseProps
  extends Pick<ImageButtonProps, 'style' | 'hoverStyle' | 'activeStyle' | 'onFocus' | 'onBlur'> {
  /** For a dark background. */
  inverted?: boolean;
}

const styles = StyleSheet.create({
  button: { alignItems: 'center', justifyContent: 'center' },
  picture: { height: '50%', width: '50%', resizeMode: 'contain' },
});

/**
 * The style is taken out of the props because the one set after them would otherwise replace it.
 */
export function PlayPause({ inverted = false, style, ...props }: PlayPauseProps) {
  const [, { paused }, { play, pause }] = useMediaPlayer();
  // The picture shows what a press will do, not what the player is doing now.
  const playPicture = inverted ? Images.Icons.play_white : Images.Icons.play_black;
  const pausePicture = inverted ? Images.Icons.pause_white : Images.Icons.pause_black;
  return (
    <ImageButton
      {...props}
      testID=":play-pause-media"
      accessibilityLabel={paused ? 'Play' : 'Pause'}
      imageSrc={paused ? playPicture : pausePicture}
      imageProps={{ style: styles.picture }}
      style={[styles.button, style]}
      onPress={paused ? play : pause}
    />
  );
}
