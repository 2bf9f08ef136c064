/*
 * Writes the player's current time as text, from the same context that the other controls read.
 */
import { secondsToTimeString } from '../../library/component_utils';
import type { StyleValue } from '../../library/primitives/style';
import { Text } from '../../library/views/text';
import { useMediaPlayer } from '../element/media_player_context';

export interface TimeIndicatorProps {
  style?: StyleValue;
  /**
   * Adds the whole length after a slash; left out, only the elapsed time is shown.
   */
  showTotalTime?: boolean;
}

export function TimeIndicator({ style, showTotalTime = false }: TimeIndicatorProps) {
  const [, { time, duration }] = useMediaPlayer();
  const elapsed = secondsToTimeString(time);
  return (
    <Text selectable={false} style={style}>
      {showTotalTime ? `${elapsed} / ${secondsToTimeString(duration)}` : elapsed}
    </Text>
  );
}
