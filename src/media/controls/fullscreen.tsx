import { useEffect } from 'react';
import { ImageButton } from '../../library/buttons/image_button';
import { Images } from '../../library/pictures/images';
import { listen } from '../../library/primitives/listen';
import type { StyleValue } from '../../library/primitives/style';
import { useMediaPlayer } from '../element/media_player_context';
import { PlayerButtonStyles } from './player_button_styles';

/** The full screen that only a video has, in browsers that have none for pages. */
interface WebkitVideo {
  webkitDisplayingFullscreen?: boolean;
  webkitEnterFullscreen?: () => void;
  webkitExitFullscreen?: () => void;
}

export function openFullScreen(video: (HTMLMediaElement & WebkitVideo) | null): void {
  // A browser may refuse: then the video stays where it is.
  if (document.fullscreenEnabled) video?.requestFullscreen().catch(() => {});
  else video?.webkitEnterFullscreen?.();
}

export function leaveFullScreen(video: HTMLMediaElement & WebkitVideo): void {
  if (document.fullscreenElement) document.exitFullscreen().catch(() => {});
  else if (video.webkitDisplayingFullscreen) video.webkitExitFullscreen?.();
}

export function Fullscreen({ style }: { style?: StyleValue }) {
  const [, , , media] = useMediaPlayer();

  // Only the video itself is shown then, without the controls that are drawn over it.
  useEffect(() => {
    const showBrowserControls = () => {
      if (media.current) media.current.controls = document.fullscreenElement === media.current;
    };
    return listen(document, { fullscreenchange: showBrowserControls });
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
