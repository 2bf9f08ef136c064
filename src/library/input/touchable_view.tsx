import type { ReactNode } from 'react';
import type { Gesture, PanListeners } from '../primitives/pan_tracker';
import { usePan } from '../primitives/use_pan';
import { MeasuredView, type MeasuredViewProps } from '../views/measured';
import { View } from '../views/view';

type GestureCallback = (event: TouchEvent | MouseEvent, gesture: Gesture) => void;

type Replaced =
  'ref' | 'children' | 'onTouchMove' | 'onTouchEnd' | 'onTouchCancel' | keyof PanListeners;

export interface TouchableViewProps extends Omit<MeasuredViewProps, Replaced> {
  onTouchStart: GestureCallback;
  onTouchMove: GestureCallback;
  /** `completed` is false for a gesture that was taken away, where nobody listens to `onTouchCancel`. */
  onTouchEnd: (event: TouchEvent | MouseEvent, gesture: Gesture, completed: boolean) => void;
  onTouchCancel?: GestureCallback;
  children?: ReactNode;
}

/** Follows a press that starts on it, wherever that is dragged. With `onMeasure` it measures itself too. */
export function TouchableView({
  onTouchStart,
  onTouchMove,
  onTouchEnd,
  onTouchCancel,
  onMeasure,
  className = '',
  ...props
}: TouchableViewProps) {
  const listeners = usePan({
    onStart: onTouchStart,
    onMove: onTouchMove,
    onRelease: (event, gesture) => onTouchEnd(event, gesture, true),
    onTakenAway: onTouchCancel ?? ((event, gesture) => onTouchEnd(event, gesture, false)),
  });
  const attributes = { ...props, ...listeners, className: `orvane-pan ${className}` };
  return onMeasure ? (
    <MeasuredView {...attributes} onMeasure={onMeasure} />
  ) : (
    <View {...attributes} />
  );
}
