import { createContext, use } from 'react';
import type { MediaPlayer } from './create_html_media_hook';

/** The element that the controls below a player belong to. */
export const MediaPlayerContext = createContext<MediaPlayer | null>(null);

export function useMediaPlayer(): MediaPlayer {
  const player = use(MediaPlayerContext);
  if (!player) throw new Error('Media controls work inside a player only.');
  return player;
}
