/*
 * Draws the sound button of a player. A press sets the muted flag of the media element, and the
 * icon and label follow once the element's volumechange event has brought the new value back
 * through the player context.
 */
import { ImageButton } from '../../library/buttons/image_button';
import { Images } from '../../library/pictures/images';
import type { StyleValue } from '../../library/primitives/style';
import { useMediaPlayer } from '../element/media_player_context';
import { PlayerButtonStyles } from './player_button_styles';

export function Volume({ style }: { style?: StyleValue }) {
  // Throws when no MediaPlayerContext stands above the button.
  const [, { muted }, { mute, unmute }] = useMediaPlayer();
  return (
    <ImageButton
      testID=":volume-media"
      accessibilityLabel={muted ? 'Turn volume on' : 'Turn volume off'}
      imageSrc={muted ? Images.Icons.volume_off_white : Images.Icons.volume_on_white}
      imageProps={{ style: PlayerButtonStyles.picture }}
      style={[PlayerButtonStyles.button, style]}
      hoverStyle={PlayerButtonStyles.hover}
      activeStyle={PlayerButtonStyles.active}
      onPress={muted ? unmute : mute}
    />
  );
}
