import type { RefObject } from 'react';
import { clamp } from '../../library/clamp';

/** The modes of an element's text tracks. */
export const TEXT_TRACK_MODES = {
  DISABLED: 'disabled',
  SHOWING: 'showing',
  HIDDEN: 'hidden',
} as const;

/** What a player's controls can do. All times are in seconds. */
export interface MediaControls {
  /** Returns what the browser promises. A refusal is nobody's error. */
  play(): Promise<void> | undefined;
  pause(): void;
  seek(time: number): void;
  nudgeForward(): void;
  nudgeBackward(): void;
  volume(value: number): void;
  mute(): void;
  unmute(): void;
  /** Shows one of the element's text tracks, by its place, and no other. */
  showTextTrack(index: number): void;
  hideTextTracks(): void;
}

const NUDGE_SECONDS = 0.05;

/**
 * Rebuilt for each state of the element. Until a request to play is settled, or the element has a
 * new state, its controls neither play nor pause: one request would break off the other.
 */
export function createMediaControls(
  media: RefObject<HTMLMediaElement | null>,
  duration: number,
  onVolumeSet: (volume: number) => void,
): MediaControls {
  let isLocked = false;

  function seek(time: number) {
    const target = clamp(time, 0, duration);
    if (media.current && Number.isFinite(target)) media.current.currentTime = target;
  }
  const nudge = (by: number) => seek((media.current?.currentTime ?? 0) + by);

  function setMuted(muted: boolean) {
    if (media.current) media.current.muted = muted;
  }

  function showTextTrack(shown: number) {
    for (const [index, track] of [...(media.current?.textTracks ?? [])].entries()) {
      track.mode = index === shown ? TEXT_TRACK_MODES.SHOWING : TEXT_TRACK_MODES.HIDDEN;
    }
  }

  return {
    play() {
      if (isLocked) return undefined;
      const request = media.current?.play();
      const unlock = () => {
        isLocked = false;
      };
      isLocked = request !== undefined;
      request?.then(unlock, unlock);
      return request;
    },
    pause() {
      if (!isLocked) media.current?.pause();
    },
    seek,
    nudgeForward: () => nudge(NUDGE_SECONDS),
    nudgeBackward: () => nudge(-NUDGE_SECONDS),
    volume(value) {
      if (!media.current) return;
      const volume = clamp(value, 0, 1);
      media.current.volume = volume;
      onVolumeSet(volume);
    },
    mute: () => setMuted(true),
    unmute: () => setMuted(false),
    showTextTrack,
    hideTextTracks: () => showTextTrack(-1),
  };
}
