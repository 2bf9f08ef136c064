import type { CSSProperties } from 'react';
import { Box } from '../webapp/kit/box';
import { useVideoJs, type VideoJsProps } from './use_video_js';

export interface ConfigurableVideoProps extends Omit<VideoJsProps, 'innerRef'> {
  /** Other options make another player: keep the object while nothing changes. */
  playerOptions: object;
  style?: CSSProperties;
}

/** The web app's form of `Video`, whose options may change. */
export function ConfigurableVideo({ playerOptions, style, ...props }: ConfigurableVideoProps) {
  return <Box ref={useVideoJs(playerOptions, props)} style={style} />;
}
