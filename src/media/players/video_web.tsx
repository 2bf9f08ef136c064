import { useState } from 'react';
import type { StyleValue } from '../../library/primitives/style';
import { View } from '../../library/views/view';
import { VideoJs } from './video_js';
import type { VideoJsProps } from './video_js_player';

export interface VideoProps extends VideoJsProps {
  style?: StyleValue;
  controls?: boolean;
  autoplay?: boolean;
  preload?: 'auto' | 'metadata' | 'none';
  /** Whatever else the player library takes as an option. It is read once. */
  [option: string]: unknown;
}

/** A video with the controls of the player library. */
export function Video({ style, ...props }: VideoProps) {
  const [options] = useState({ responsive: true, ...props });
  return (
    <View testID=":video" style={style}>
      <VideoJs options={options} {...props} />
    </View>
  );
}
