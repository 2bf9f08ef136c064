import { type RefObject, useEffect, useReducer } from 'react';
import { TEXT_TRACK_MODES } from '../element/media_controls';

const CHANGES = ['change', 'addtrack', 'removetrack'];

/** @public */
export const getTextTracks = (media: HTMLMediaElement | null): TextTrack[] => [
  ...(media?.textTracks ?? []),
];

/** @public */
export const getShownTextTrack = (media: HTMLMediaElement | null): TextTrack | undefined =>
  getTextTracks(media).find(({ mode }) => mode === TEXT_TRACK_MODES.SHOWING);

/** The text tracks of the element and the one that is shown; re-renders when either changes. */
export function useTextTracks(media: RefObject<HTMLMediaElement | null>) {
  const [, rerender] = useReducer((count: number) => count + 1, 0);
  useEffect(() => {
    const tracks = media.current?.textTracks;
    for (const name of CHANGES) tracks?.addEventListener(name, rerender);
    // The element wasn't there yet at the first render.
    rerender();
    return () => {
      for (const name of CHANGES) tracks?.removeEventListener(name, rerender);
    };
  }, [media]);
  return { tracks: getTextTracks(media.current), shownTrack: getShownTextTrack(media.current) };
}
