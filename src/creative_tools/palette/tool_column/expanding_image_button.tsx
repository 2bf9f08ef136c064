/*
 * Swaps a single button for a row of options and back. One state value says whether the row is
 * open and what kind of press opened it. The row can end in two ways: an option is chosen, which
 * runs that option's handler, or the user leaves by an outside press, the back key or a loss of
 * focus, which runs `onOutsideClick`. Both ways reset the state, which unmounts the row and
 * cancels its pending focus check.
 */
import {
  Children,
  cloneElement,
  isValidElement,
  type ReactNode,
  useEffect,
  useRef,
  useState,
} from 'react';
import { useBackKey } from '../../../library/back_key';
import { ImageButton, type ImageButtonProps } from '../../../library/buttons/image_button';
import { OutsideClickHandler } from '../../../library/input/outside_click_handler';
import { checkProps } from '../../../library/library_prop_types';
import type { PressEvent } from '../../../library/primitives/press_tracker';
import type { StyleValue } from '../../../library/primitives/style';
import { View } from '../../../library/views/view';
import { nameOfComponent } from '../../../services/containers/component_name';
import { swallowTap } from '../swallow_tap';

/** What the menu needs of its children. It gives them `autofocus`. */
export interface ExpandedOptionProps {
  onPress: (event: PressEvent) => void;
  /**
   * Any value set by the caller is overwritten: true for the first option, false for the others.
   */
  autofocus?: boolean;
}

export interface ExpandingImageButtonProps extends Omit<ImageButtonProps, 'onPress'> {
  /** Lies over `style` while the options show. */
  expandedStyle?: StyleValue;
  onImageButtonClick?: (event: PressEvent) => void;
  /** It closed without a choice: by a press elsewhere, or because the focus left. */
  onOutsideClick?: () => void;
  children: ReactNode;
}

/** A button that opens in place into a row of options, until one is chosen or the user turns elsewhere. */
export function ExpandingImageButton({
  expandedStyle,
  onImageButtonClick,
  onOutsideClick,
  children,
  ...button
}: ExpandingImageButtonProps) {
  if (import.meta.env.DEV) {
    // Runs in development only. A bad child is reported there, and the menu still renders.
    checkProps('ExpandingImageButton', { children }, { children: checkOptions });
  }
  // Null means closed. The kind of press is kept because the row hides its focus ring after a
  // touch.
  const [openedBy, setOpenedBy] = useState<PressEvent['pressedBy'] | null>(null);

  if (!openedBy) {
    const open = (event: PressEvent) => {
      setOpenedBy(event.pressedBy);
      onImageButtonClick?.(event);
    };
    return <ImageButton {...button} onPress={open} />;
  }

  // `toArray` flattens the children and gives them keys; the filter drops text and numbers, which
  // cannot be cloned.
  const options = Children.toArray(children).filter(isValidElement<ExpandedOptionProps>);
  return (
    <OpenRow
      style={[button.style, expandedStyle]}
      hidesFocusRing={openedBy === 'touch'}
      onLeave={() => {
        setOpenedBy(null);
        onOutsideClick?.();
      }}
    >
      {options.map((option, index) =>
        cloneElement(option, {
          autofocus: index === 0,
          // Closes the menu before the option's own handler runs. `onOutsideClick` is not called
          // here, so a choice is never reported as leaving.
          onPress: (event) => {
            setOpenedBy(null);
            option.props.onPress(event);
          },
        }),
      )}
    </OpenRow>
  );
}

interface OpenRowProps {
  style: StyleValue;
  /** To a finger, a ring around the first option looks like a choice already made. */
  hidesFocusRing: boolean;
  onLeave: () => void;
  children: ReactNode;
}

function OpenRow({ style, hidesFocusRing, onLeave, children }: OpenRowProps) {
  const row = useRef<HTMLDivElement>(null);
  const focusCheck = useRef<number>(undefined);
  // A choice removes the row, and the focus with it. Without this, a check still waiting could
  // report that as leaving.
  useEffect(() => () => clearTimeout(focusCheck.current), []);
  useBackKey(onLeave);

  // While the event is told, nothing has the focus yet.
  const checkFocusSoon = () => {
    // Several blurs in quick succession end in one check.
    clearTimeout(focusCheck.current);
    focusCheck.current = window.setTimeout(() => {
      // Moving from one option to the next keeps the focus inside, so the row stays. The
      // comparison with false also skips the case where the ref is already empty, which gives
      // undefined.
      if (row.current?.contains(document.activeElement) === false) onLeave();
    });
  };
  // The tap is swallowed first, while its event can still be cancelled and before `onLeave` lets
  // the canvas take input again.
  const leaveByPress = (event: Event) => {
    swallowTap(event);
    onLeave();
  };
  return (
    <OutsideClickHandler onOutsideClick={leaveByPress}>
      <View
        ref={row}
        style={style}
        className={hidesFocusRing ? 'orvane-hidden-focus' : undefined}
        onBlur={checkFocusSoon}
      >
        {children}
      </View>
    </OutsideClickHandler>
  );
}

/**
 * Returns the error instead of throwing it, and null when all is well.
 */
function checkOptions({ children }: { [name: string]: ReactNode }): Error | null {
  const invalid = 'Invalid child supplied to ExpandingImageButton. ExpandingImageButton';
  // Flattens one level, so a lone child and a plain list are treated alike. From `[a, [b]]` the
  // inner array remains and is rejected.
  for (const child of [children].flat()) {
    if (Array.isArray(child)) {
      return new Error(
        `${invalid} should be passed a single array of children, but was given an array containing an array.`,
      );
    }
    // Only elements are checked; null, false or text passes, as rendering drops it anyway.
    if (isValidElement<ExpandedOptionProps>(child) && typeof child.props.onPress !== 'function') {
      return new Error(
        `${invalid} must have an array of elements with an \`onPress\` function as children, but got ${nameOfComponent(child.type)}`,
      );
    }
  }
  return null;
}
