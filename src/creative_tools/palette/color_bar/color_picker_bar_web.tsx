import { type KeyboardEvent, memo, useMemo, useRef, useState } from 'react';
import { KEEP_LABEL_FOCUSED } from '../../../canvas/engine/labels/keep_label_focused';
import { clamp } from '../../../library/clamp';
import { TouchableView, type TouchableViewProps } from '../../../library/input/touchable_view';
import type { Gesture } from '../../../library/primitives/pan_tracker';
import type { StyleValue } from '../../../library/primitives/style';
import { Colors } from '../../../library/style/colors';
import { StyleSheet } from '../../../library/style/discrete';
import { View } from '../../../library/views/view';
import { colorAt, colorNameAt, findRow, GRADIENT_IMAGE } from './gradient_rows';

const COLOR_INDICATOR_DIAMETER = 40;
/** The bar takes touches this far above and below the gradient. */
const COLOR_PICKER_VERTICAL_TOUCH_PADDING = 20;
const COLOR_PICKER_MARGIN_OFFSET =
  COLOR_INDICATOR_DIAMETER / 2 - COLOR_PICKER_VERTICAL_TOUCH_PADDING;

/** Key presses from one end of the bar to the other. */
const KEY_STEPS = 40;
const KEY_DIRECTIONS: Record<string, number> = {
  ArrowUp: -1,
  ArrowRight: -1,
  ArrowDown: 1,
  ArrowLeft: 1,
};

const styles = StyleSheet.create({
  container: { flex: 1, marginVertical: COLOR_PICKER_MARGIN_OFFSET },
  disc: {
    alignSelf: 'center',
    borderColor: Colors.lightGray,
    borderRadius: 100,
    borderWidth: 2,
    cursor: 'pointer',
    // A padding's percentage is one of the width, which keeps the disc round.
    paddingBottom: 'calc(100% - 13px)',
    position: 'absolute',
    shadowColor: Colors.transparentBlack30,
    shadowRadius: 3,
    width: 'calc(100% - 9px)',
    zIndex: 1,
    small: { marginRight: 6 },
    medium: { marginRight: 4 },
  },
  bar: {
    alignItems: 'center',
    cursor: 'pointer',
    flex: 1,
    marginLeft: 4,
    overflow: 'hidden',
    paddingRight: 9,
    paddingVertical: COLOR_PICKER_VERTICAL_TOUCH_PADDING,
  },
  gradient: {
    backgroundImage: GRADIENT_IMAGE,
    borderRadius: 100,
    flex: 1,
    // Without it the bar seems to break where it is white.
    shadowColor: Colors.transparentBlack30,
    shadowRadius: 2,
    width: '75%',
  },
});

export interface ColorPickerBarProps {
  color?: string;
  style?: StyleValue;
  /** For every move of a finger and every arrow key. */
  onPreviewColor: (color: string) => void;
  /** The finger was lifted. The colour is that of the last preview. */
  onSelectColor: TouchableViewProps['onTouchEnd'];
  /** With an event, the touch was taken away. Without one, the arrow key that previewed was let go. */
  onCancel: (event?: TouchEvent | MouseEvent, gesture?: Gesture) => void;
}

/** A vertical gradient to pick a colour from, with a disc on the current one. To keyboards it is a slider. */
export const ColorPickerBar = memo(function ColorPickerBar({
  color = Colors.black,
  style,
  onPreviewColor,
  onSelectColor,
  onCancel,
}: ColorPickerBarProps) {
  const gradient = useRef<HTMLDivElement>(null);
  const isStepping = useRef(false);
  const [height, setHeight] = useState(0);
  // Several rows have the same colour: the disc stays on the one that was picked.
  const [picked, setPicked] = useState<{ y: number; color: string; height: number }>();
  const selectorY = useMemo(
    () => (picked?.color === color && picked.height === height ? picked.y : findRow(color, height)),
    [picked, color, height],
  );

  const pick = (wantedY: number) => {
    if (height === 0) return;
    const y = clamp(wantedY, 0, height - 1);
    const pickedColor = colorAt(y, height);
    setPicked({ y, color: pickedColor, height });
    onPreviewColor(pickedColor);
  };
  const follow = (_event: Event, { y0, dy }: Gesture) => {
    const top = (gradient.current?.getBoundingClientRect().top ?? 0) + window.scrollY;
    pick(y0 + dy - top);
  };
  const step = (event: KeyboardEvent) => {
    const direction = KEY_DIRECTIONS[event.key];
    if (!direction || selectorY === undefined) return;
    // Elsewhere in the tool the arrow keys turn pages and move objects.
    event.nativeEvent.stopImmediatePropagation();
    event.preventDefault();
    isStepping.current = true;
    pick(selectorY + (direction * height) / KEY_STEPS);
  };
  // However long a key is held, it chooses one colour.
  const endSteps = () => {
    if (isStepping.current) onCancel();
    isStepping.current = false;
  };
  const touchable = {
    ...KEEP_LABEL_FOCUSED,
    accessibilityLabel: 'Color Selector',
    onTouchStart: follow,
    onTouchMove: follow,
    onTouchEnd: onSelectColor,
    onTouchCancel: onCancel,
  };

  return (
    <View style={[styles.container, style]}>
      {selectorY !== undefined && (
        <TouchableView
          {...touchable}
          testID=":color-selector"
          accessibilityRole="adjustable"
          focusable
          aria-orientation="vertical"
          aria-valuemin={0}
          aria-valuemax={100}
          aria-valuenow={100 - Math.floor((100 * selectorY) / height)}
          aria-valuetext={colorNameAt(selectorY, height)}
          aria-live="assertive"
          aria-relevant="text"
          onKeyDown={step}
          onKeyUp={endSteps}
          onBlur={endSteps}
          style={[
            styles.disc,
            { backgroundColor: color, top: selectorY - COLOR_PICKER_MARGIN_OFFSET },
          ]}
        />
      )}
      <TouchableView
        {...touchable}
        testID=":color-bar"
        style={styles.bar}
        onLayout={(bar) =>
          setHeight(Math.max(0, bar.height - 2 * COLOR_PICKER_VERTICAL_TOUCH_PADDING))
        }
      >
        <View ref={gradient} style={styles.gradient} />
      </TouchableView>
    </View>
  );
});
