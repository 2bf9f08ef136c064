import { type Ref, useEffect, useEffectEvent } from 'react';
import { type PrimitiveProps, toAttributes } from './attributes';
import { type MeasuredDimensions, measure } from './measure';
import { useSharedRef } from './page_element';
import './primitives.css';

export interface ViewProps extends PrimitiveProps {
  ref?: Ref<HTMLDivElement>;
  /** Told of the view's place and size when it is first laid out and whenever its size changes. */
  onLayout?: (dimensions: MeasuredDimensions) => void;
}

/** The box that everything is laid out with: a column that keeps its size. */
export function View({ onLayout, ref, ...props }: ViewProps) {
  const element = useSharedRef(ref);
  const report = useEffectEvent(() => {
    if (element.current) onLayout?.(measure(element.current));
  });
  const isObserved = onLayout !== undefined;
  useEffect(() => {
    if (!isObserved || !element.current) return;
    const observer = new ResizeObserver(() => report());
    observer.observe(element.current);
    return () => observer.disconnect();
  }, [element, isObserved]);
  return <div {...toAttributes('orvane-view', 'group', props)} ref={element} />;
}
