/*
 * Puts press handling on a plain `View`. The press props go to `usePress`, and the listeners it
 * returns are spread after the caller's props, so nothing passed in can replace them. A disabled
 * control leaves the focus order and loses both its pressable class and its hit area.
 */
import type { EdgeInsets, PressHandlers, PressListeners } from './press_tracker';
import { usePress } from './use_press';
import { View, type ViewProps } from './view';

export interface PressableProps extends PressHandlers, Omit<ViewProps, keyof PressListeners> {}

/** A view that takes presses. It shows nothing of them itself. */
export function Pressable({
  onPress,
  onPressIn,
  onPressOut,
  onLongPress,
  isDisabled = false,
  hitSlop,
  focusable = true,
  className = '',
  children,
  ...props
}: PressableProps) {
  const listeners = usePress({
    onPress,
    onPressIn,
    onPressOut,
    onLongPress,
    isDisabled,
    hitSlop,
  });
  return (
    <View
      aria-disabled={isDisabled || undefined}
      {...props}
      {...listeners}
      focusable={focusable && !isDisabled}
      className={isDisabled ? className : `orvane-pressable ${className}`}
    >
      {hitSlop && !isDisabled && <HitArea {...hitSlop} />}
      {children}
    </View>
  );
}

function HitArea({ top = 0, right = 0, bottom = 0, left = 0 }: EdgeInsets) {
  // Negative offsets reach outward: a `hitSlop.top` of 10 becomes `top: -10`. As a child of the
  // view, the area bubbles its events to the view's listeners.
  const style = { top: -top, right: -right, bottom: -bottom, left: -left };
  return <div className="orvane-hit-area" style={style} />;
}
