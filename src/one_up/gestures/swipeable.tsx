import {
  createContext,
  type ReactNode,
  type RefObject,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import type { StyleValue } from '../../library/primitives/style';
import { View } from '../../library/views/view';
import { type SwipedContent, SwipeGestures } from './swipe_gestures';
import { trackGesture } from './track_gesture';

/** Where what lies in a `Swipeable` leaves word of itself if it wants to move with the finger. */
export const SwipedContentContext = createContext<RefObject<SwipedContent | null> | null>(null);

interface SwipeableProps {
  swipeFns: { onSwipedLeft: () => void; onSwipedRight: () => void };
  isSwipeDisabled?: boolean;
  enableMouseSwipe?: boolean;
  style?: StyleValue;
  children: ReactNode;
}

/** The browser still scrolls the page up and down. */
const SIDEWAYS_IS_OURS = { touchAction: 'pan-y' } as const;

/** Reports every finger that swipes sideways over its content. */
export function Swipeable({
  swipeFns,
  isSwipeDisabled = false,
  enableMouseSwipe = false,
  style,
  children,
}: SwipeableProps) {
  const frame = useRef<HTMLDivElement>(null);
  const [gestures] = useState(() => new SwipeGestures());
  useLayoutEffect(() => {
    gestures.isEnabled = !isSwipeDisabled;
    gestures.takesMouse = enableMouseSwipe;
    gestures.onSwipe = (step) => {
      if (step === 1) swipeFns.onSwipedLeft();
      else swipeFns.onSwipedRight();
    };
  });
  useEffect(() => (frame.current ? trackGesture(frame.current, gestures) : undefined), [gestures]);
  return (
    <SwipedContentContext value={gestures.content}>
      <View ref={frame} style={[SIDEWAYS_IS_OURS, style]}>
        {children}
      </View>
    </SwipedContentContext>
  );
}
