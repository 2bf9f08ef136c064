import type { RefObject } from 'react';
import { flushSync } from 'react-dom';

export interface MeasuredDimensions {
  /** Offset from the parent. */
  x: number;
  y: number;
  /** Size as laid out, before transforms. */
  width: number;
  height: number;
  /** Left and top edge in the page's viewport, after transforms. */
  pageX: number;
  pageY: number;
}

export function measure(element: HTMLElement): MeasuredDimensions {
  const { left, top } = element.getBoundingClientRect();
  return {
    x: element.offsetLeft,
    y: element.offsetTop,
    width: element.offsetWidth,
    height: element.offsetHeight,
    pageX: left,
    pageY: top,
  };
}

interface Request {
  ref: RefObject<HTMLElement | null>;
  answer: (dimensions: MeasuredDimensions) => void;
}

/** Callbacks may ask for more measurements. A layout that never comes to rest must not freeze the page. */
const MAX_ROUNDS_BEFORE_PAINT = 10;

let requests: Request[] = [];
/** The round whose results are being rendered, or 0. */
let currentRound = 0;

/**
 * Measures after the current render, when every reference of the page is in place, and still before
 * the browser paints: what the callbacks re-render is never seen at a stale size.
 */
export function measureSoon(ref: Request['ref'], answer: Request['answer']): void {
  if (requests.length === 0) {
    const round = currentRound + 1;
    if (round > MAX_ROUNDS_BEFORE_PAINT) requestAnimationFrame(() => flushRequests(1));
    else queueMicrotask(() => flushRequests(round));
  }
  requests.push({ ref, answer });
}

/** Reads every size before any callback re-renders, so that the browser lays the page out once. */
function flushRequests(round: number): void {
  const answers: (() => void)[] = [];
  for (const { ref, answer } of requests) {
    if (!ref.current) continue;
    const dimensions = measure(ref.current);
    answers.push(() => answer(dimensions));
  }
  requests = [];
  currentRound = round;
  try {
    flushSync(() => {
      for (const answer of answers) answer();
    });
  } finally {
    currentRound = 0;
  }
}
