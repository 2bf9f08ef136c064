import { useState } from 'react';
import { usePageEvent } from '../../library/event_dispatcher';
import {
  type ActionKind,
  clickMapOf,
  type FeedItemPageRecord,
  findAction,
} from '../page/feed_item_record';
import { STOP_AUDIO_EVENT } from './stop_audio_event';

/** Names one action of a page. */
export type MediaKey = `${ActionKind} of area ${number}`;

export const getKey = (kind: ActionKind, areaIndex: number): MediaKey =>
  `${kind} of area ${areaIndex}`;

interface MediaState {
  /** The video or the voice whose player is there. There is never more than one. */
  activeKey?: MediaKey;
  /** The voice or the link that shows more of itself. */
  focusedKey?: MediaKey;
  /** Whether the keyboard follows into the player of a video. */
  takesFocus?: boolean;
}

export interface PageMedia extends MediaState {
  isVideoActive: boolean;
  change(change: MediaState): void;
  /** Ends what plays. What else is pointed at stays so. */
  stop(): void;
}

/**
 * What plays and what is pointed at on a page. It restarts whenever the page comes into view, with the
 * video that the opening tap hit if there is one.
 */
export function usePageMedia(
  page: FeedItemPageRecord,
  isCurrent: boolean,
  openingArea: number | undefined,
): PageMedia {
  const resetKey = `${page.item_page_id} ${isCurrent} ${openingArea}`;
  const opening = { resetKey, ...(isCurrent && openingState(page, openingArea)) };
  const [latest, setLatest] = useState<MediaState & { resetKey: string }>(opening);
  // What is left with its page must not begin by itself when somebody turns back.
  if (latest.resetKey !== resetKey) setLatest(opening);
  const { activeKey, focusedKey, takesFocus } = latest;
  const isVideoActive = activeKey?.startsWith('video') ?? false;

  const change = (update: MediaState) => setLatest((state) => ({ ...state, ...update }));
  const stop = () =>
    change({ activeKey: undefined, ...(focusedKey === activeKey && { focusedKey: undefined }) });
  usePageEvent(STOP_AUDIO_EVENT, () => {
    if (activeKey?.startsWith('audio')) stop();
  });
  return { activeKey, focusedKey, takesFocus, isVideoActive, change, stop };
}

function openingState(page: FeedItemPageRecord, areaIndex: number | undefined): MediaState {
  const area = areaIndex === undefined ? undefined : clickMapOf(page)[areaIndex];
  if (areaIndex === undefined || !area || !findAction(area, 'video')) return {};
  return { activeKey: getKey('video', areaIndex) };
}
