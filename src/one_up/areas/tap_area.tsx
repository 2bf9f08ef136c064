import { type ReactNode, useEffect, useRef } from 'react';
import type { PressEvent } from '../../library/primitives/press_tracker';
import { usePress } from '../../library/primitives/use_press';
import { StyleSheet } from '../../library/style/discrete';
import { View } from '../../library/views/view';
import { useClickOrDoubleClick } from '../../media/element/hooks';

/** How long a tap waits for a second one, in milliseconds. */
const DOUBLE_TAP_MS = 500;

interface TapAreaProps {
  accessibilityLabel: string;
  /** Whether taps count now. The content stays the same element all the same. */
  isButton: boolean;
  onPress?: (event: PressEvent) => void;
  onDoubleTap?: () => void;
  /** Something else that a tap ends first, and does nothing more. */
  endOther?: () => void;
  children: ReactNode;
}

/** A picture that tells single taps, a little late, from double ones. A mouse is answered at once. */
export function TapArea({
  accessibilityLabel,
  isButton,
  onPress,
  onDoubleTap,
  endOther,
  children,
}: TapAreaProps) {
  /** As it was when the finger came down: to lift it may end a video, or close what a link shows. */
  const atStart = useRef({ isButton, endOther });
  const tap = useClickOrDoubleClick({
    onClick: (event) => onPress?.(event),
    onDoubleClick: () => onDoubleTap?.(),
    timeout: DOUBLE_TAP_MS,
  });
  // A tap that still waits is not told once a swipe has begun or its page is gone.
  const { cancel } = tap;
  useEffect(() => {
    if (!isButton) cancel();
  }, [isButton, cancel]);
  const listeners = usePress({
    isDisabled: !onPress,
    onPressIn() {
      atStart.current = { isButton, endOther };
    },
    onPress(event) {
      if (!atStart.current.isButton) return;
      if (event.pressedBy === 'mouse') onPress?.(event);
      else if (atStart.current.endOther) atStart.current.endOther();
      else tap(event);
    },
  });
  const button = {
    testID: ':open-item-modal',
    accessibilityRole: 'button',
    accessibilityLabel,
    focusable: true,
    className: 'orvane-pressable',
    // Only a mouse gets this far: the browser makes no clicks of these taps.
    onDoubleClick: () => onDoubleTap?.(),
  } as const;
  return (
    <View
      {...listeners}
      {...(isButton && onPress && button)}
      onTouchCancelCapture={cancel}
      style={StyleSheet.absoluteFill}
    >
      {children}
    </View>
  );
}
