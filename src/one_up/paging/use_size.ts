/*
 * Measures an element in a layout effect, and again whenever a ResizeObserver reports a change.
 * The result is undefined until the first measurement.
 */
import { type RefObject, useLayoutEffect, useState } from 'react';
import type { Size } from '../page/picture_fit';

/** The size of an element before transforms: known before the page is first painted. */
export function useSize(ref: RefObject<HTMLElement | null>): Size | undefined {
  const [size, setSize] = useState<Size>();
  useLayoutEffect(() => {
    const element = ref.current;
    if (!element) return;
    const measure = () => {
      const { clientWidth: width, clientHeight: height } = element;
      // Returning the last object for an equal size spares a render, for instance on the
      // observer's first report.
      setSize((last) =>
        last?.width === width && last.height === height ? last : { width, height },
      );
    };
    measure();
    const observer = new ResizeObserver(measure);
    observer.observe(element);
    return () => observer.disconnect();
  }, [ref]);
  return size;
}
