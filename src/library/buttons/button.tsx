/*
 * Gives a pressable its looks. The button remembers whether it is pressed and hovered, and reduces
 * that and its two disabling props to one status at each render. The status picks the style that
 * lies over `style`, and goes to `children` if that is a function. Hover counts only while the
 * hover state shared by all mounted buttons allows it, which keeps the mouse events that follow a
 * touch from lighting a button up.
 */
import {
  type MouseEvent,
  type ReactNode,
  type Ref,
  useEffect,
  useImperativeHandle,
  useRef,
  useState,
} from 'react';
import { checkProps, LibraryPropTypes } from '../library_prop_types';
import type { TestID } from '../primitives/attributes';
import type { ComponentHandle } from '../primitives/page_element';
import type { PressEvent } from '../primitives/press_tracker';
import { type PressableProps, Pressable as PrimitivePressable } from '../primitives/pressable';
import type { StyleValue } from '../primitives/style';
import { Discrete, StyleSheet } from '../style/discrete';
import { isHoverEnabled, register, unregister } from './hover_state';

/** How a button looks. Where several apply, the first in this order counts. */
export type ButtonStatus =
  'disabled' | 'looksDisabledButPressable' | 'active' | 'hover' | 'inactive';

export interface ButtonHandle extends ComponentHandle {
  focus(): void;
}

type HoverHandler = (event: MouseEvent<HTMLElement>) => void;

type Replaced = 'ref' | 'children' | 'onMouseEnter' | 'onMouseOver' | 'onMouseLeave' | 'onLayout';

export interface ButtonProps extends Omit<PressableProps, Replaced> {
  ref?: Ref<ButtonHandle>;
  testID: TestID;
  /**
   * Has to be named even where there is nothing to call, so `undefined` is passed on purpose.
   */
  onPress: ((event: PressEvent) => void) | undefined;
  /** What to draw, for each status if it is a function. */
  children?: ReactNode | ((status: ButtonStatus) => ReactNode);
  /** The styles of a status lie over `style`, and need only what differs. */
  hoverStyle?: StyleValue;
  activeStyle?: StyleValue;
  disabledStyle?: StyleValue;
  /**
   * Borrows `disabledStyle` but does not disable the pressable, so presses still arrive.
   */
  looksDisabledButPressable?: boolean;
  onHoverStart?: HoverHandler;
  onHoverOver?: HoverHandler;
  onHoverEnd?: HoverHandler;
}

const Pressable = Discrete(PrimitivePressable);

const styles = StyleSheet.create({ base: { userSelect: 'none', WebkitUserSelect: 'none' } });

export function Button({
  ref,
  children,
  style,
  hoverStyle,
  activeStyle,
  disabledStyle,
  isDisabled = false,
  looksDisabledButPressable = false,
  onPressIn,
  onPressOut,
  onHoverStart,
  onHoverOver,
  onHoverEnd,
  accessibilityRole = 'button',
  ...props
}: ButtonProps) {
  if (import.meta.env.DEV) {
    // `testID` is left among the remaining props, so this check sees it and the pressable receives
    // it.
    checkProps('Button', props, { testID: LibraryPropTypes.testID.isRequired });
  }
  const element = useRef<HTMLDivElement>(null);
  const [isActive, setIsActive] = useState(false);
  const [isHovered, setIsHovered] = useState(false);
  // Both functions read the ref when they are called, so the handle can stay the same for the
  // button's whole life.
  useImperativeHandle(
    ref,
    () => ({ focus: () => element.current?.focus(), getNode: () => element.current }),
    [],
  );
  useEffect(() => {
    register();
    return unregister;
  }, []);

  const status = toStatus({ isDisabled, looksDisabledButPressable, isActive, isHovered });
  // Just one of these applies: a button that is hovered and pressed wears `activeStyle` without
  // `hoverStyle` beneath it.
  const statusStyle = {
    disabled: disabledStyle,
    looksDisabledButPressable: disabledStyle,
    active: activeStyle,
    hover: hoverStyle,
    inactive: null,
  }[status];

  // Serves both entering and moving over. A pointer that entered while hover was held back can
  // thus still light the button at a later `mouseover`.
  const enter = (event: MouseEvent<HTMLElement>, tell?: HoverHandler) => {
    if (!isHoverEnabled()) return;
    // Recorded for a disabled button too, so it shows hover at once if it is enabled under a
    // resting pointer. Only the caller is not told.
    setIsHovered(true);
    if (!isDisabled) tell?.(event);
  };
  return (
    <Pressable
      {...props}
      ref={element}
      accessibilityRole={accessibilityRole}
      isDisabled={isDisabled}
      style={[styles.base, style, statusStyle]}
      onPressIn={(event) => {
        setIsActive(true);
        onPressIn?.(event);
      }}
      onPressOut={(event) => {
        setIsActive(false);
        onPressOut?.(event);
      }}
      onMouseEnter={(event) => enter(event, onHoverStart)}
      onMouseOver={(event) => enter(event, onHoverOver)}
      onMouseLeave={(event) => {
        // Does not ask whether hover is enabled: a touch may have switched it off since the
        // pointer entered, and the look would stay.
        setIsHovered(false);
        if (!isDisabled) onHoverEnd?.(event);
      }}
    >
      {typeof children === 'function' ? children(status) : children}
    </Pressable>
  );
}

function toStatus(is: {
  isDisabled: boolean;
  looksDisabledButPressable: boolean;
  isActive: boolean;
  isHovered: boolean;
}): ButtonStatus {
  if (is.isDisabled) return 'disabled';
  if (is.looksDisabledButPressable) return 'looksDisabledButPressable';
  if (is.isActive) return 'active';
  return is.isHovered ? 'hover' : 'inactive';
}
