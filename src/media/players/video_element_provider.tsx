/*
 * Builds a video element with its source and caption tracks, lets useVideoElement follow it, and
 * shares the result through the context. The element is not placed here: a child has to take it
 * from the context and render it, or no video appears.
 */
import type { ReactNode, Ref, VideoHTMLAttributes } from 'react';
import { Images } from '../../library/pictures/images';
import type { CaptionTrack } from '../captions/caption_tracks';
import '../captions/captions.css';
import { getEnglishLanguageName } from '../captions/language_util';
import { useVideoElement } from '../element/hooks';
import { MediaPlayerContext } from '../element/media_player_context';

export interface VideoElementProps extends VideoHTMLAttributes<HTMLVideoElement> {
  src: string;
  captions: readonly CaptionTrack[];
  videoRef?: Ref<HTMLVideoElement>;
  children: ReactNode;
}

/** Makes the video element and offers it to the children, one of which renders it. */
export function VideoElementProvider({
  src,
  captions,
  videoRef,
  children,
  ...props
}: VideoElementProps) {
  // Props given by the caller replace the defaults above them. Captions without an address make no
  // track, so track places count only the rest: if the first of two has none, the second is track
  // 0. The addresses serve as keys and must differ.
  const player = useVideoElement(
    <video
      className="ov-captioned"
      playsInline
      // Caption files are read only from servers that allow it to every page.
      crossOrigin="anonymous"
      preload="auto"
      poster={Images.Icons.transparent_1x1}
      style={{ height: '100%', width: '100%' }}
      {...props}
    >
      <source src={src} type="video/mp4" />
      {captions.map(
        ({ languageCode, captionSrc }) =>
          captionSrc && (
            <track
              key={captionSrc}
              kind="captions"
              srcLang={languageCode}
              src={captionSrc}
              label={getEnglishLanguageName(languageCode) ?? languageCode}
            />
          ),
      )}
    </video>,
    videoRef,
  );
  return <MediaPlayerContext value={player}>{children}</MediaPlayerContext>;
}
