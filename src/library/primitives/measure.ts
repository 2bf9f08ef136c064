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

let requests: Request[] = [];

/**
 * Measures after the draw under way, when every reference of the page is in place, and still before
 * the browser paints: what the answers redraw is never seen at a stale size.
 */
export function measureSoon(ref: Request['ref'], answer: Request['answer']): void {
  if (requests.length === 0) queueMicrotask(answerRequests);
  requests.push({ ref, answer });
}

/** Reads every size before any answer redraws, so that the browser lays the page out once. */
function answerRequests(): void {
  const answers: (() => void)[] = [];
  for (const { ref, answer } of requests) {
    if (!ref.current) continue;
    const dimensions = measure(ref.current);
    answers.push(() => answer(dimensions));
  }
  requests = [];
  flushSync(() => {
    for (const answer of answers) answer();
  });
}
