/*
 * Lets a view or an image report its measured area. One hook holds the element, measures it after
 * renders and window changes, and passes on only areas that differ from the last one. The view can
 * also draw its children from that area, which takes a second render once the first measurement is
 * in.
 */
import {
  type ReactNode,
  type Ref,
  type RefObject,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import type { ImageProps } from '../primitives/image';
import { type MeasuredDimensions, measureSoon } from '../primitives/measure';
import type { ComponentHandle } from '../primitives/page_element';
import type { ViewProps } from '../primitives/view';
import { Dimensions } from './dimensions';
import { Image } from './image';
import { View } from './view';

export interface MeasuredHandle extends ComponentHandle {
  /** Measures again: for changes that neither a render nor the window tells of. */
  measure(): void;
}

interface MeasuringProps {
  ref?: Ref<MeasuredHandle>;
  onMeasure?: (dimensions: MeasuredDimensions) => void;
}

/** Measures the element at first, after every render and when the window has changed, and reports changes. */
function useMeasurements({ ref, onMeasure }: MeasuringProps): RefObject<HTMLDivElement | null> {
  const element = useRef<HTMLDivElement>(null);
  const last = useRef<MeasuredDimensions>(null);
  // An effect event, so it calls the `onMeasure` of the latest render while `measure` itself stays
  // the same.
  const report = useEffectEvent((dimensions: MeasuredDimensions) => {
    // This ends the circle: a report may set state, the render that follows measures again, and an
    // equal area stops here.
    if (last.current && isSame(last.current, dimensions)) return;
    last.current = dimensions;
    onMeasure?.(dimensions);
  });
  // Made once for each component. Dimensions finds a subscription by its function and refuses the
  // same one twice, so it has to be stable here and distinct from that of other components.
  const [measure] = useState(() => () => measureSoon(element, (measured) => report(measured)));

  useImperativeHandle(ref, () => ({ measure, getNode: () => element.current }), [measure]);
  // No dependency list, so it runs after every render of the component.
  useLayoutEffect(measure);
  useEffect(() => {
    Dimensions.addEventListener('change', measure);
    return () => Dimensions.removeEventListener('change', measure);
  }, [measure]);
  return element;
}

function isSame(one: MeasuredDimensions, other: MeasuredDimensions): boolean {
  // Compares by value, since two measurements may be separate objects.
  return (Object.keys(one) as (keyof MeasuredDimensions)[]).every((key) => one[key] === other[key]);
}

export interface MeasuredViewProps extends MeasuringProps, Omit<ViewProps, 'children' | 'ref'> {
  /** A function is first called when the size is known. */
  children?: ReactNode | ((dimensions: MeasuredDimensions) => ReactNode);
}

export function MeasuredView({ ref, onMeasure, children, ...props }: MeasuredViewProps) {
  const [dimensions, setDimensions] = useState<MeasuredDimensions | null>(null);
  const drawsBySize = typeof children === 'function';
  const element = useMeasurements({
    ref,
    onMeasure(measured) {
      // Plain children do not depend on the size, so they are spared the extra render.
      if (drawsBySize) setDimensions(measured);
      onMeasure?.(measured);
    },
  });
  // Until the first measurement `dimensions` is null, and a children function is not called; the
  // view itself is there to be measured.
  return (
    <View {...props} ref={element}>
      {drawsBySize ? dimensions && children(dimensions) : children}
    </View>
  );
}

export function MeasuredImage({
  ref,
  onMeasure,
  ...props
}: MeasuringProps & Omit<ImageProps, 'ref'>) {
  return <Image {...props} ref={useMeasurements({ ref, onMeasure })} />;
}
