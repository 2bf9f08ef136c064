/*
 * Fills its container with a button that drives the player from the context, where paused decides
 * both its label and what a single press does.
 */
import type { Ref } from 'react';
import { Button, type ButtonHandle } from '../../library/buttons/button';
import { StyleSheet } from '../../library/style/discrete';
import { useClickOrDoubleClick } from '../element/hooks';
import { useMediaPlayer } from '../element/media_player_context';
import { openFullScreen } from './fullscreen';

/** The whole picture as a button: one press plays or pauses, two open the full screen. */
export function PlayPauseRegion({ ref }: { ref?: Ref<ButtonHandle> }) {
  const [, { paused }, { play, pause }, media] = useMediaPlayer();
  const onPress = useClickOrDoubleClick({
    onClick: paused ? play : pause,
    // The element is looked up at the press, since the ref may be empty during a render.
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
