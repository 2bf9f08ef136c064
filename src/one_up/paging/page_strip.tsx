import {
  type CSSProperties,
  type ReactNode,
  startTransition,
  use,
  useDeferredValue,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { currentTransform, glide, place } from '../gestures/glide';
import { SwipedContentContext } from '../gestures/swipeable';
import type { Size } from '../page/picture_fit';
import { useSize } from './use_size';

/** Between two pages, in pixels: seen only while one gives way to the other. */
const GAP = 16;

const STRIP: CSSProperties = { height: '100%', width: '100%', willChange: 'transform' };

const PAGE: CSSProperties = { position: 'absolute', top: 0, height: '100%', width: '100%' };

/** How a single page follows a finger that has nowhere to go. */
const RUBBER_BAND = 0.3;

interface PageStripProps {
  index: number;
  count: number;
  /** Whether the pages beside the current one may be seen. */
  hasNeighbours: boolean;
  children: (page: { index: number; isCurrent: boolean; view: Size }) => ReactNode;
}

const pageAt = (position: number, count: number) => ((position % count) + count) % count;

/**
 * Lays the pages side by side, without end in both directions. Only the current one and its neighbours
 * are there: each is ready to be seen before a finger has pulled it in.
 */
export function PageStrip({ index, count, hasNeighbours, children }: PageStripProps) {
  const strip = useRef<HTMLDivElement>(null);
  const view = useSize(strip);
  const swiped = use(SwipedContentContext);
  /** Another object after each turn, even one that leads back before it was rendered. */
  const [target, setTarget] = useState({ position: index });
  const { position } = target;
  // The current page comes first, also in time.
  const isCurrentRendered = useDeferredValue(view !== undefined, false);

  if (pageAt(position, count) !== index) {
    setTarget({ position: position + shortestWay(pageAt(position, count), index, count) });
  }

  const stride = (view?.width ?? 0) + GAP;
  /** What the strip shows or is gliding to: a swipe is ahead of the pages that React renders for it. */
  const shown = useRef({ position, stride });
  useLayoutEffect(() => {
    const { position } = target;
    const last = shown.current;
    shown.current = { position, stride };
    if (!strip.current || (position === last.position && stride === last.stride)) return;
    const isNextPage = Math.abs(position - last.position) === 1 && stride === last.stride;
    (isNextPage ? glide : place)(strip.current, shift(-position * stride));
  }, [target, stride]);

  useImperativeHandle(swiped, () => {
    let heldAt = 0;
    const glideTo = (next: number) => {
      shown.current.position = next;
      if (strip.current) glide(strip.current, shift(-next * stride));
    };
    return {
      hold() {
        if (strip.current) heldAt = currentTransform(strip.current).e;
      },
      follow(dx) {
        if (strip.current)
          place(strip.current, shift(heldAt + (count > 1 ? dx : dx * RUBBER_BAND)));
      },
      turn(step) {
        const next = shown.current.position + (count > 1 ? step : 0);
        glideTo(next);
        startTransition(() => setTarget({ position: next }));
      },
      snapBack: () => glideTo(shown.current.position),
    };
  }, [stride, count]);

  const reach = swiped && count > 1 && isCurrentRendered ? 1 : 0;
  const positions = [position - 1, position, position + 1].slice(1 - reach, 2 + reach);
  return (
    <div ref={strip} style={STRIP}>
      {view &&
        positions.map((each) => {
          const isCurrent = each === position;
          const visibility = isCurrent || hasNeighbours ? 'visible' : 'hidden';
          return (
            <div
              key={each}
              aria-hidden={!isCurrent}
              style={{ ...PAGE, left: each * stride, visibility }}
            >
              {children({ index: pageAt(each, count), isCurrent, view })}
            </div>
          );
        })}
    </div>
  );
}

const shift = (x: number) => `translateX(${x}px)`;

/** Also over the ends: from the last page to the first is one step. */
function shortestWay(from: number, to: number, count: number): number {
  const forward = pageAt(to - from, count);
  return forward > count / 2 ? forward - count : forward;
}
