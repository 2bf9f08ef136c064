import type { CSSProperties } from 'react';
import { Box } from '../../web_kit/box';
import { VideoJs } from './video_js';
import type { VideoJsProps } from './video_js_player';

export interface ConfigurableVideoProps extends Omit<VideoJsProps, 'innerRef'> {
  /** Other options make another player: keep the object while nothing changes. */
  playerOptions: object;
  style?: CSSProperties;
}

/** The web app's form of `Video`, whose options may change. */
export function ConfigurableVideo({ playerOptions, style, ...props }: ConfigurableVideoProps) {
  return (
    <Box style={style}>
      <VideoJs options={playerOptions} {...props} />
    </Box>
  );
}
