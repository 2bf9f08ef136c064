import { lazy, Suspense, use } from 'react';
import type { StyleValue } from '../../library/primitives/style';
import { View } from '../../library/views/view';
import { MediaPlayerContext } from '../element/media_player_context';
import type { CaptionReports } from './captions_button_inner';

/** Evaluated when a video first has captions: the web kit would slow down every start of the page. */
const CaptionsButtonInner = lazy(() => import('./captions_button_inner'));

export interface MediaPlayerCaptionsProps extends CaptionReports {
  style?: StyleValue;
}

/** Turns captions on and off, with a menu where there are several languages. */
export function MediaPlayerCaptions({ style, ...reports }: MediaPlayerCaptionsProps) {
  const player = use(MediaPlayerContext);
  if (!player) return null;
  return (
    <View style={style}>
      <Suspense>
        <CaptionsButtonInner player={player} {...reports} />
      </Suspense>
    </View>
  );
}
