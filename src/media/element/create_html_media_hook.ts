import {
  cloneElement,
  createElement,
  isValidElement,
  type MediaHTMLAttributes,
  type ReactElement,
  type ReactEventHandler,
  type Ref,
  type RefAttributes,
  type RefObject,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
} from 'react';
import { useSharedRef } from '../../library/primitives/page_element';
import { useSetState } from '../../library/use_set_state';
import { createMediaControls, type MediaControls } from './media_controls';

export { TEXT_TRACK_MODES } from './media_controls';

export interface MediaTimeRange {
  start: number;
  end: number;
}

/** What an audio or video element says of itself. All times are in seconds. */
export interface MediaState {
  buffered: MediaTimeRange[];
  time: number;
  /** Infinite for a recording that doesn't know its end, not a number while nothing is known. */
  duration: number;
  paused: boolean;
  muted: boolean;
  volume: number;
}

export type MediaPlayer<Media extends HTMLMediaElement = HTMLMediaElement> = [
  /** To be rendered by the caller. */
  element: ReactElement,
  state: MediaState,
  controls: MediaControls,
  media: RefObject<Media | null>,
];

const INITIAL_STATE: MediaState = {
  buffered: [],
  time: 0,
  duration: 0,
  paused: true,
  muted: false,
  volume: 1,
};

/** What each event of the element changes. */
const STATE_OF_EVENT = {
  onPlay: () => ({ paused: false }),
  onPause: () => ({ paused: true }),
  onVolumeChange: ({ muted, volume }) => ({ muted, volume }),
  onDurationChange: ({ duration, buffered }) => ({ duration, buffered: toList(buffered) }),
  onTimeUpdate: ({ currentTime }) => ({ time: currentTime }),
  onProgress: ({ buffered }) => ({ buffered: toList(buffered) }),
} satisfies Record<string, (media: HTMLMediaElement) => Partial<MediaState>>;

function toList(ranges: TimeRanges): MediaTimeRange[] {
  const range = (_: unknown, index: number) => ({
    start: ranges.start(index),
    end: ranges.end(index),
  });
  return Array.from({ length: ranges.length }, range);
}

/** A removed element would load on, and keep one of the few connections that the server has for the page. */
function stopLoading(media: HTMLMediaElement): void {
  media.replaceChildren();
  media.removeAttribute('src');
  media.load();
}

type MediaProps<Media> = MediaHTMLAttributes<Media> & RefAttributes<Media>;

/** Makes a hook that follows an element of this kind. The hook takes the element or its props. */
export const createHtmlMediaHook =
  <Media extends HTMLMediaElement>(tag: 'audio' | 'video') =>
  (given: ReactElement<MediaProps<Media>> | MediaProps<Media>, externalRef?: Ref<Media>) =>
    useMediaElement(isValidElement(given) ? given : createElement(tag, given), externalRef);

function useMediaElement<Media extends HTMLMediaElement>(
  element: ReactElement<MediaProps<Media>>,
  externalRef?: Ref<Media>,
): MediaPlayer<Media> {
  const { props } = element;
  const media = useSharedRef(externalRef);
  const [state, setState] = useSetState(INITIAL_STATE);
  const controls = createMediaControls(media, state.duration, (volume) => setState({ volume }));

  const adopt = useEffectEvent(() => {
    if (!media.current) return;
    const { currentTime, paused, muted, volume } = media.current;
    setState({ time: currentTime, paused, muted, volume });
    if (props.autoPlay && paused) controls.play();
  });
  useLayoutEffect(() => {
    if (media.current) replayMissedEvents(media.current);
  }, [media]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the element restarts with a new source.
  useEffect(() => adopt(), [props.src, props.autoPlay]);

  useEffect(() => {
    const used = media.current;
    return () => {
      if (used && !used.isConnected) stopLoading(used);
    };
  }, [media]);

  const withCallerHandler =
    (name: keyof typeof STATE_OF_EVENT): ReactEventHandler<Media> =>
    (event) => {
      setState(STATE_OF_EVENT[name](event.currentTarget));
      props[name]?.(event);
    };
  const names = Object.keys(STATE_OF_EVENT) as (keyof typeof STATE_OF_EVENT)[];
  const handlers = Object.fromEntries(names.map((name) => [name, withCallerHandler(name)]));
  const additions = { controls: props.controls ?? false, ref: media, ...handlers };
  return [cloneElement(element, additions), state, controls, media];
}

/** An element loads from the moment it is made, but its events are missed until the page around it is mounted. */
function replayMissedEvents(media: HTMLMediaElement): void {
  const missed: [since: number, name: string][] = [
    [HTMLMediaElement.HAVE_METADATA, 'durationchange'],
    [HTMLMediaElement.HAVE_METADATA, 'loadedmetadata'],
    [HTMLMediaElement.HAVE_CURRENT_DATA, 'loadeddata'],
  ];
  for (const [since, name] of missed) {
    if (media.readyState >= since) media.dispatchEvent(new Event(name));
  }
  if (media.error) media.dispatchEvent(new Event('error'));
}
