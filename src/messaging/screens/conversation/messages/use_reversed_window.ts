/**
 * Windowing for a list that grows from its bottom. Its scroller is a reversed column, whose scroll
 * position counts from the bottom: whatever is loaded or measured above the viewport moves nothing,
 * not even in a fling. Changes below the viewport are made up for by scroll anchoring.
 */

import {
  defaultRangeExtractor,
  observeElementOffset,
  type Range,
  useVirtualizer,
} from '@tanstack/react-virtual';
import { useCallback, useEffect, useRef } from 'react';

const ESTIMATED_ROW_HEIGHT = 96;
const OVERSCAN_ROWS = 4;
/** So few rows are all rendered, for the sake of screen readers and find-in-page. */
const MOST_ROWS_UNWINDOWED = 50;
/** Within so many pixels of the bottom, the list follows new rows. */
const FOLLOW_DISTANCE = 24;

const extractRange = (range: Range) =>
  range.count <= MOST_ROWS_UNWINDOWED
    ? Array.from({ length: range.count }, (_, index) => index)
    : defaultRangeExtractor(range);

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
    overscan: OVERSCAN_ROWS,
    rangeExtractor: extractRange,
    initialRect: { width: window.innerWidth, height: window.innerHeight },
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
  return {
    scrollerRef,
    contentRef,
    measureRow: virtualizer.measureElement,
    /** From top to bottom. */
    shown: items.flatMap(({ index }) => (rows[index] ? { row: rows[index], index } : [])).reverse(),
    spaceAbove: virtualizer.getTotalSize() - (items[items.length - 1]?.end ?? 0),
    spaceBelow: items[0]?.start ?? 0,
    scrollToBottom: () => scrollerRef.current?.scrollTo({ top: 0 }),
  };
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
    const { top } = scroller.getBoundingClientRect();
    const row = [...content.querySelectorAll(':scope > [data-index]')].find(
      (candidate) => candidate.getBoundingClientRect().bottom > top,
    );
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
