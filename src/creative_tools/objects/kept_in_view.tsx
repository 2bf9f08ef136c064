import { type ReactNode, useLayoutEffect, useRef } from 'react';
import { clamp } from '../../library/clamp';

/** Between a box and the edge that it would have crossed. */
const EDGE_GAP = 4;

/** Moves its one child, an absolutely placed box, just so far that nothing cuts it off. */
export function KeptInView({ children }: { children: ReactNode }) {
  const holder = useRef<HTMLDivElement>(null);
  useKeptInView(() => holder.current?.firstElementChild);
  return (
    <div ref={holder} style={{ display: 'contents' }}>
      {children}
    </div>
  );
}

/** The same for a box that is rendered elsewhere. It is moved by its margins, so it must have none of its own. */
export function useKeptInView(getBox: () => Element | null | undefined): void {
  useLayoutEffect(() => {
    const box = getBox();
    if (!(box instanceof HTMLElement)) return;
    shiftIntoView(box);
    const observer = new ResizeObserver(() => shiftIntoView(box));
    observer.observe(box);
    return () => observer.disconnect();
  });
}

function shiftIntoView(box: HTMLElement): void {
  box.style.margin = '0';
  const { left, top, width, height } = box.getBoundingClientRect();
  const area = visibleAreaAround(box);
  const x = clamp(left, area.left + EDGE_GAP, area.right - EDGE_GAP - width) - left;
  const bottom = Math.min(area.bottom, window.innerHeight - coveredHeight());
  const y = clamp(top, area.top + EDGE_GAP, bottom - EDGE_GAP - height) - top;
  // Opposite margins move a box whichever of its edges it is placed by.
  box.style.margin = `${y}px ${-x}px ${-y}px ${x}px`;
}

/** A page that the phone's keyboard lies over sets this much aside, for all that is scrolled into view. */
function coveredHeight(): number {
  return Number.parseFloat(getComputedStyle(document.documentElement).scrollPaddingBottom) || 0;
}

/** The nearest ancestor that clips, or the window. */
function visibleAreaAround(box: HTMLElement): DOMRect {
  for (let outer = box.parentElement; outer; outer = outer.parentElement) {
    const { overflowX, position } = getComputedStyle(outer);
    if (overflowX !== 'visible' || position === 'fixed') return outer.getBoundingClientRect();
  }
  return new DOMRect(0, 0, window.innerWidth, window.innerHeight);
}
