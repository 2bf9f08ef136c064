/**
 * Windowing for a list that grows from its bottom. Its scroller is a reversed column, whose scroll
 * position counts from the bottom: whatever is loaded or measured above the viewport moves nothing,
 * not even in a fling. Changes below the viewport are made up for by scroll anchoring.
 */

import { observeElementOffset, useVirtualizer } from '@tanstack/react-virtual';
import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { clamp } from '../../../../library/clamp';

const ESTIMATED_ROW_HEIGHT = 96;
/** Rendered on either side of the viewport: as far as a hard fling goes. */
const PRERENDERED_ROWS = 24;
/** So many a slow phone can add within a frame. */
const ROWS_IN_A_STEP = 2;
/** So few rows are all rendered, for the sake of screen readers and find-in-page. */
const MAX_UNWINDOWED_ROWS = 50;
/** Within so many pixels of the bottom, the list follows new rows. */
const FOLLOW_DISTANCE = 24;

type IndexRange = [first: number, last: number];

/** `rows` begins with the lowest. A rendered row gets `measureRow` as its ref and a `data-index`. */
export function useReversedWindow<Row extends { key: string }>(rows: Row[]) {
  const scrollerRef = useRef<HTMLElement>(null);
  const contentRef = useRef<HTMLDivElement>(null);
  const virtualizer = useVirtualizer<HTMLElement, HTMLElement>({
    count: rows.length,
    getScrollElement: () => scrollerRef.current,
    getItemKey: useCallback((index: number) => rows[index]?.key ?? index, [rows]),
    estimateSize: () => ESTIMATED_ROW_HEIGHT,
    measureElement: (row, entry) =>
      entry?.borderBoxSize?.[0]?.blockSize ?? row.getBoundingClientRect().height,
    // Too low rather than too high: what is missing is added before the first paint.
    initialRect: { width: window.innerWidth, height: window.innerHeight / 2 },
    observeElementOffset: (instance, report) =>
      observeElementOffset(instance, (scrollTop, isScrolling) => report(-scrollTop, isScrolling)),
    scrollToFn: () => {},
  });
  virtualizer.shouldAdjustScrollPositionOnItemSizeChange = () => false;

  useEffect(() => {
    const [scroller, content] = [scrollerRef.current, contentRef.current];
    return scroller && content ? anchorScroll(scroller, content) : undefined;
  }, []);

  const items = virtualizer.getVirtualItems();
  const [first, last] = useRenderedRange(
    [items[0]?.index ?? 0, items[items.length - 1]?.index ?? 0],
    rows,
    (virtualizer.scrollOffset ?? 0) <= FOLLOW_DISTANCE,
  );
  const shown = useMemo(
    () =>
      rows
        .slice(first, last + 1)
        .map((row, offset) => ({ row, index: first + offset }))
        .reverse(),
    [rows, first, last],
  );
  const { measurementsCache: places } = virtualizer;
  return {
    scrollerRef,
    contentRef,
    measureRow: virtualizer.measureElement,
    /** From top to bottom. */
    shown,
    spaceAbove: virtualizer.getTotalSize() - (places[last]?.end ?? 0),
    spaceBelow: places[first]?.start ?? 0,
    scrollToBottom: () => scrollerRef.current?.scrollTo({ top: 0 }),
  };
}

/**
 * The rows in view, and around them those that are ready for a fling. They come and go a few in each
 * frame: so a fling stays smooth also where it outruns them, and typing waits for nothing.
 */
function useRenderedRange(
  view: IndexRange,
  rows: { key: string }[],
  isFollowing: boolean,
): IndexRange {
  const count = rows.length;
  const [ready, setReady] = useState({ rows, first: view[0], last: view[1] });
  // Rows that arrive below move up those that are being read. These stay rendered, and the view is out of
  // date until the scroll position has followed them.
  const isMoved = rows !== ready.rows && !isFollowing;
  const oldestKey = ready.rows[ready.last]?.key;
  const placeOfOldest = isMoved ? rows.findIndex(({ key }) => key === oldestKey) : -1;
  const reach = Math.max(ready.last, placeOfOldest);
  const step = isMoved ? 0 : ROWS_IN_A_STEP;

  const isApart = view[0] > reach || view[1] < ready.first;
  const [first, last] = isApart ? view : [ready.first, Math.min(reach, count - 1)];

  const isWindowed = count > MAX_UNWINDOWED_ROWS;
  const targetFirst = isWindowed ? Math.max(0, view[0] - PRERENDERED_ROWS) : 0;
  const targetLast = isWindowed ? Math.min(view[1] + PRERENDERED_ROWS, count - 1) : count - 1;
  const nextFirst = clamp(targetFirst, first - step, first + step);
  const nextLast = clamp(targetLast, last - step, last + step);
  useEffect(() => {
    const frame = requestAnimationFrame(() => setReady({ rows, first: nextFirst, last: nextLast }));
    return () => cancelAnimationFrame(frame);
  }, [rows, nextFirst, nextLast]);
  return [first, last];
}

/** Keeps the row that is being read in its place. Not every web view does that by itself. */
function anchorScroll(scroller: HTMLElement, content: HTMLElement): () => void {
  let anchor: { row: Element; height: number } | undefined;
  const heightOf = (row: Element) =>
    content.getBoundingClientRect().bottom - row.getBoundingClientRect().bottom;
  const isAtBottom = () => -scroller.scrollTop <= FOLLOW_DISTANCE;

  function settle(): void {
    if (anchor?.row.isConnected && !isAtBottom()) {
      const moved = heightOf(anchor.row) - anchor.height;
      if (Math.abs(moved) >= 1) scroller.scrollTop -= moved;
    }
    const viewport = scroller.getBoundingClientRect();
    const isInView = (row: Element) => {
      const { top, bottom } = row.getBoundingClientRect();
      return bottom > viewport.top && top < viewport.bottom;
    };
    const row =
      anchor && isInView(anchor.row)
        ? anchor.row
        : [...content.querySelectorAll(':scope > [data-index]')].find(isInView);
    anchor = row && { row, height: heightOf(row) };
  }

  const observer = new ResizeObserver(settle);
  observer.observe(content);
  scroller.addEventListener('scroll', settle, { passive: true });
  return () => {
    observer.disconnect();
    scroller.removeEventListener('scroll', settle);
  };
}
