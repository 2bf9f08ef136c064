import {
  type CSSProperties,
  type ReactNode,
  use,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { glide, place } from './glide';
import { SwipedContentContext } from './swipeable';

/** Between two pages, in pixels: seen only while one gives way to the other. */
const GAP = 16;

const STRIP: CSSProperties = { height: '100%', width: '100%', willChange: 'transform' };

const PAGE: CSSProperties = { position: 'absolute', top: 0, height: '100%', width: '100%' };

interface PageStripProps {
  index: number;
  count: number;
  /** Whether the pages beside the current one may be seen. */
  hasNeighbours: boolean;
  children: (index: number, isCurrent: boolean) => ReactNode;
}

/** How a single page follows a finger that has nowhere to go. */
const RELUCTANCE = 0.3;

const offsetOf = (position: number) => `calc(${position} * (100% + ${GAP}px))`;
const pageAt = (position: number, count: number) => ((position % count) + count) % count;

/**
 * Lays the pages side by side, without end in both directions. Only the current one and its neighbours
 * are there: each is ready to be seen before a finger has pulled it in.
 */
export function PageStrip({ index, count, hasNeighbours, children }: PageStripProps) {
  const strip = useRef<HTMLDivElement>(null);
  const swiped = use(SwipedContentContext);
  const [position, setPosition] = useState(index);

  if (count > 0 && pageAt(position, count) !== index) {
    setPosition(position + shortestWay(pageAt(position, count), index, count));
  }

  const shownAt = useRef(position);
  useLayoutEffect(() => {
    if (!strip.current) return;
    const move = Math.abs(position - shownAt.current) === 1 ? glide : place;
    shownAt.current = position;
    move(strip.current, `translateX(${offsetOf(-position)})`);
  }, [position]);

  useImperativeHandle(swiped, () => {
    const rest = `translateX(${offsetOf(-position)})`;
    const fallBack = () => strip.current && glide(strip.current, rest);
    return {
      follow(dx) {
        const seen = count > 1 ? dx : dx * RELUCTANCE;
        if (strip.current) place(strip.current, `${rest} translateX(${seen}px)`);
      },
      turn: (step) => (count > 1 ? setPosition(position + step) : fallBack()),
      fallBack,
    };
  }, [position, count]);

  const positions = swiped && count > 1 ? [position - 1, position, position + 1] : [position];
  return (
    <div ref={strip} style={STRIP}>
      {positions.map((each) => (
        <div
          key={each}
          style={{
            ...PAGE,
            left: offsetOf(each),
            visibility: each === position || hasNeighbours ? 'visible' : 'hidden',
          }}
        >
          {children(pageAt(each, count), each === position)}
        </div>
      ))}
    </div>
  );
}

/** Also over the ends: from the last page to the first is one step. */
function shortestWay(from: number, to: number, count: number): number {
  const forward = pageAt(to - from, count);
  return forward > count / 2 ? forward - count : forward;
}
