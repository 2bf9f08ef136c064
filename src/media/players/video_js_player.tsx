import { useEffect, useEffectEvent, useRef } from 'react';
import videojs from 'video.js/core';
import 'video.js/dist/video-js.css';
import { getMimeTypeFromUrl } from '../../library/component_utils';
import { findDuration } from '../element/find_duration';
import { useAttempts } from './use_attempts';

export type LibraryPlayer = ReturnType<typeof videojs>;

export interface VideoSource {
  src: string;
  /** The MIME type. */
  type?: string;
}

export interface VideoJsProps {
  sources?: readonly VideoSource[];
  /** The address of the picture that stands there before the video plays. It changes with the sources only. */
  poster?: string | null;
  onReady?: (player: LibraryPlayer) => void;
  onPlaying?: () => void;
  onPause?: () => void;
  onEnded?: () => void;
  /** Gets the player when it is gone. */
  onUnmount?: (player: LibraryPlayer) => void;
  innerRef?: (video: HTMLVideoElement | null) => void;
}

const CLASS_NAMES =
  'video-js vjs-default-skin vjs-big-play-centered vjs-show-big-play-button-on-pause vjs-fill vjs-orvane';

/** A player that fills its parent. Other options make another one: keep the object while nothing changes. */
export default function VideoJsPlayer({
  options,
  sources = [],
  poster,
  ...callbacks
}: VideoJsProps & { options: object }) {
  const container = useRef<HTMLDivElement>(null);
  const player = useRef<LibraryPlayer>(null);
  const [attempt, noteFailure] = useAttempts();

  const start = useEffectEvent(() => {
    // A player that goes takes its element with it: each has one of its own.
    const video = document.createElement('video');
    video.className = CLASS_NAMES;
    container.current?.append(video);
    callbacks.innerRef?.(video);
    // The sources follow, as later ones do.
    const made = videojs(video, { ...options, sources: [] }, () => getReady(made, video));
    player.current = made;
  });
  const getReady = useEffectEvent((made: LibraryPlayer, video: HTMLVideoElement) => {
    answerTouches(made, video);
    made.on('error', noteFailure);
    video.addEventListener('durationchange', () => findDuration(video));
    made.on('playing', () => notify('onPlaying'));
    made.on('pause', () => notify('onPause'));
    made.on('ended', () => notify('onEnded'));
    callbacks.onReady?.(made);
  });
  const notify = useEffectEvent((name: 'onPlaying' | 'onPause' | 'onEnded') => callbacks[name]?.());
  const stop = useEffectEvent(() => {
    const gone = player.current;
    if (!gone) return;
    gone.dispose();
    callbacks.innerRef?.(null);
    callbacks.onUnmount?.(gone);
  });
  const load = useEffectEvent(() => {
    if (poster) player.current?.poster(poster);
    if (sources.length > 0) player.current?.src(sources.map(withType));
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: a player keeps the options it was made with.
  useEffect(() => {
    start();
    return () => stop();
  }, [options]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: equal sources in a new list are no change.
  useEffect(() => load(), [options, attempt, JSON.stringify(sources)]);
  return <div ref={container} style={{ height: '100%', width: '100%' }} />;
}

/**
 * Video.js plays nothing whose type it can't notify, such as an address without an extension.
 * Chromium refuses the type of ".mov" files, though it plays what they hold.
 */
function withType({ src, type = getMimeTypeFromUrl(src) ?? undefined }: VideoSource): VideoSource {
  return { src, type: !type || type === 'video/quicktime' ? 'video/mp4' : type };
}

function answerTouches(player: LibraryPlayer, video: HTMLVideoElement): void {
  player.on('touchstart', ({ target }: Event) => {
    // Hover looks would stick after a touch.
    player.addClass('vjs-no-hover');
    if (target !== video || !player.controls()) return;
    if (player.paused()) player.play()?.catch(() => {});
    else player.pause();
  });
  player.on(['touchend', 'touchcancel'], () => player.removeClass('vjs-no-hover'));
}
