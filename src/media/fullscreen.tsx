/*
 * Draws the button that takes a player's video to the full screen. A press goes to openFullScreen,
 * while a listener on the document follows what really happens, so the browser's own controls also
 * go away when the full screen is left by a key.
 */
import { useEffect } from 'react';
import { ImageButton } from '../library/image_button';
import { Images } from '../library/images';
import type { StyleValue } from '../library/primitives/style';
import { openFullScreen } from './full_screen';
import { useMediaPlayer } from './media_player_context';
import { PlayerButtonStyles } from './player_button_styles';

export function Fullscreen({ style }: { style?: StyleValue }) {
  const [, , , media] = useMediaPlayer();

  // Only the video itself is shown then, without the controls that are drawn over it.
  useEffect(() => {
    const showBrowserControls = () => {
      // Later renders leave this value alone, because React writes the controls attribute only
      // when its prop changes.
      if (media.current) media.current.controls = document.fullscreenElement === media.current;
    };
    document.addEventListener('fullscreenchange', showBrowserControls);
    return () => document.removeEventListener('fullscreenchange', showBrowserControls);
  }, [media]);

  return (
    <ImageButton
      testID=":fullscreen-video"
      accessibilityLabel="Open Video Fullscreen"
      imageSrc={Images.Icons.hide_tools_white}
      imageProps={{ style: PlayerButtonStyles.picture }}
      style={[PlayerButtonStyles.button, style]}
      hoverStyle={PlayerButtonStyles.hover}
      activeStyle={PlayerButtonStyles.active}
      onPress={() => openFullScreen(media.current)}
    />
  );
}
