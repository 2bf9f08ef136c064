import type { Ref } from 'react';
import { Button, type ButtonHandle } from '../library/button';
import { StyleSheet } from '../library/discrete';
import { openFullScreen } from './fullscreen';
import { useClickOrDoubleClick } from './hooks';
import { useMediaPlayer } from './media_player_context';

/** The whole picture as a button: one press plays or pauses, two open the full screen. */
export function PlayPauseRegion({ ref }: { ref?: Ref<ButtonHandle> }) {
  const [, { paused }, { play, pause }, media] = useMediaPlayer();
  const onPress = useClickOrDoubleClick({
    onClick: paused ? play : pause,
    onDoubleClick: () => openFullScreen(media.current),
  });
  return (
    <Button
      ref={ref}
      testID=":play-pause-region-media"
      accessibilityLabel={paused ? 'Play' : 'Pause'}
      style={StyleSheet.absoluteFill}
      onPress={onPress}
    />
  );
}
