import { type RefObject, useEffect, useEffectEvent, useRef, useState } from 'react';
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
  /** Told of a failure whose page the reader waits for. One ahead of them concerns nobody yet. */
  onFailureInView?(failure: RequestState): void;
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
  onFailureInView,
}: LoadMoreSentinelProps) {
  const sentinel = useRef<HTMLDivElement>(null);
  const load = useEffectEvent(loadMore);
  const tell = useEffectEvent((failure: RequestState) => onFailureInView?.(failure));
  // The store keeps old failures. Whoever opens the list anew asks anew.
  const [earlierError] = useState(requestState.error);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new page is a reason to look again
  useEffect(() => {
    if (!sentinel.current || requestState.isLoading) return;
    // After a failure only who comes to the end asks again, or a server that is down is asked without end.
    const hasFailed = Boolean(requestState.error) && requestState.error !== earlierError;
    const rootMargin = hasFailed ? '0px' : MARGIN_AHEAD;
    let isArmed = !hasFailed;
    const observer = new IntersectionObserver((entries) => {
      if (!entries[entries.length - 1]?.isIntersecting) isArmed = true;
      else if (isArmed) load();
      else tell(requestState);
    }, scrollerRef && { root: scrollerRef.current, rootMargin });
    observer.observe(sentinel.current);
    return () => observer.disconnect();
  }, [loadedCount, requestState, scrollerRef, earlierError]);

  return (
    <div ref={sentinel} style={{ display: 'grid', placeItems: 'center', height: SENTINEL_HEIGHT }}>
      {requestState.isLoading && <CircularProgress size={SPINNER_SIZE} />}
    </div>
  );
}
