import type { ReactNode } from 'react';
import type { PressEvent } from '../library/primitives/press_tracker';
import { StyleSheet } from '../library/primitives/style_sheet';
import { usePress } from '../library/primitives/use_press';
import { View } from '../library/view';
import { useClickOrDoubleClick } from '../media/hooks';

/** How long a tap waits for a second one, in milliseconds. */
const DOUBLE_TAP_MS = 500;

interface TapAreaProps {
  accessibilityLabel: string;
  /** Without it, the content is no button. It stays the same element all the same. */
  onPress: ((event: PressEvent) => void) | undefined;
  onDoubleTap?: () => void;
  /** Something else that a tap ends first, and does nothing more. */
  endOther?: () => void;
  children: ReactNode;
}

/** A picture that tells single taps, a little late, from double ones. A mouse is answered at once. */
export function TapArea({
  accessibilityLabel,
  onPress,
  onDoubleTap,
  endOther,
  children,
}: TapAreaProps) {
  const tap = useClickOrDoubleClick({
    onClick: (event) => onPress?.(event),
    onDoubleClick: () => onDoubleTap?.(),
    timeout: DOUBLE_TAP_MS,
  });
  const listeners = usePress({
    isDisabled: !onPress,
    onPress(event) {
      if (event.pressedBy === 'mouse') onPress?.(event);
      else if (endOther) endOther();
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
    <View {...listeners} {...(onPress && button)} style={StyleSheet.absoluteFill}>
      {children}
    </View>
  );
}
