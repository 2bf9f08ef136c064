import { mdiPlayCircle } from '@mdi/js';
import { PathIcon } from '../../web_kit/path_icon';

/** Lies over the middle of a picture that stands for a video. */
export function PlayMark() {
  return (
    <PathIcon
      path={mdiPlayCircle}
      titleAccess="Video"
      sx={{
        position: 'absolute',
        inset: '15%',
        width: '70%',
        height: '70%',
        color: 'common.white',
        opacity: 0.8,
        // Most pages are white too.
        filter: 'drop-shadow(0 0 3px rgba(0, 0, 0, 0.6))',
      }}
    />
  );
}
