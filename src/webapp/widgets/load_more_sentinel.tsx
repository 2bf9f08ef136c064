import { type RefObject, useEffect, useEffectEvent, useRef } from 'react';
import type { RequestState } from '../../services/request_state';
import { CircularProgress } from '../../web_kit/circular_progress';

const SENTINEL_HEIGHT = 64;
const SPINNER_SIZE = 20;
/** So far ahead of the reader the next page is loaded. */
const MARGIN_AHEAD = '200%';

interface LoadMoreSentinelProps {
  /** How many entries the list has. */
  loadedCount: number;
  requestState: RequestState;
  loadMore(): void;
  /** With the list's scroller, the next page is loaded two screens before its end is in view. */
  scrollerRef?: RefObject<HTMLElement | null>;
}

/**
 * Stands at the end of an endless list while there is a next page, and loads it when in view. It is
 * observed again after each page, so loading goes on until the pane is full.
 */
export function LoadMoreSentinel({
  loadedCount,
  requestState,
  loadMore,
  scrollerRef,
}: LoadMoreSentinelProps) {
  const sentinel = useRef<HTMLDivElement>(null);
  const load = useEffectEvent(loadMore);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new page is a reason to look again
  useEffect(() => {
    if (!sentinel.current || requestState.isLoading) return;
    // After a failure the sentinel must first leave the view, or a server that is down is asked without end.
    let isArmed = !requestState.error;
    const observer = new IntersectionObserver((entries) => {
      if (!entries[entries.length - 1]?.isIntersecting) isArmed = true;
      else if (isArmed) load();
    }, scrollerRef && { root: scrollerRef.current, rootMargin: MARGIN_AHEAD });
    observer.observe(sentinel.current);
    return () => observer.disconnect();
  }, [loadedCount, requestState, scrollerRef]);

  return (
    <div ref={sentinel} style={{ display: 'grid', placeItems: 'center', height: SENTINEL_HEIGHT }}>
      {requestState.isLoading && <CircularProgress size={SPINNER_SIZE} />}
    </div>
  );
}
