/*
 * Draws one dot for each stroke size of a pen, followed by an optional action button. The dots
 * hint at the stroke's thickness, but are scaled to fit buttons whose side depends on the size
 * class. It holds no state: the parent passes the current size and receives the chosen width.
 */
import { use } from 'react';
import { BasicButtonStyles } from '../../../library/buttons/basic_button_styles';
import { Button } from '../../../library/buttons/button';
import { ButtonSelect, ButtonSelectOption } from '../../../library/buttons/button_select';
import type { TestID } from '../../../library/primitives/attributes';
import { Colors } from '../../../library/style/colors';
import { DiscreteDimensionsContext, StyleSheet } from '../../../library/style/discrete';
import { square } from '../../../library/style/squares';
import { Text } from '../../../library/views/text';
import { View } from '../../../library/views/view';
import type { PenSize } from './pens';

/**
 * Plain numbers instead of style variants, because the dot's diameter is calculated from the side.
 */
const BUTTON_SIDE = { small: 40, medium: 60, large: 70 };
const BUTTON_MARGIN = 5;

/** Below this a size is shown nearly as it draws, from here on in proportion to the largest. */
const SMALLEST_SCALED_SIZE = 6;

/**
 * Turns a stroke width into the diameter of its dot, for a button with the given side.
 */
function dotDiameter(size: number, largest: number, side: number): number {
  // This check has to come first. The pencil's largest size is 5, and the next line would blow it
  // up to 50 on a 60 button; here it becomes 6, and the smallest, 1, becomes 2.
  if (size < SMALLEST_SCALED_SIZE) return size + 1;
  // With a side of 60 and a largest size of 65, size 20 gives 60 * 20 / 65, about 18.5, and 65
  // gives 60 - 10 = 50. The margin of 5 on each side equals the ring's padding of 3 plus its
  // border of 2, so the largest dot with its ring fills the button exactly.
  return size < largest ? (side * size) / largest : side - 2 * BUTTON_MARGIN;
}

const styles = StyleSheet.create({
  popover: {
    alignItems: 'center',
    backgroundColor: Colors.white,
    borderRadius: 100,
    flexDirection: 'row',
    padding: 4,
    shadowColor: Colors.darkGray,
    shadowRadius: 5,
  },
  // Beside a phone's open page drawer the dots move closer together.
  sizes: { flexShrink: 1 },
  option: {
    alignItems: 'center',
    borderRadius: 100,
    flexShrink: 1,
    justifyContent: 'center',
    minWidth: 'auto',
  },
  ring: { borderColor: Colors.transparent, borderRadius: 100, borderWidth: 2, padding: 3 },
  dot: { borderRadius: 100, boxShadow: `0 0 0 1px ${Colors.mediumGray}` },
  extraAction: {
    borderColor: Colors.transparent,
    borderRadius: 100,
    borderWidth: 2,
    justifyContent: 'center',
    marginHorizontal: BUTTON_MARGIN,
    paddingHorizontal: 12,
    shadowColor: Colors.darkGray,
    shadowRadius: 2,
    small: { height: 25, minWidth: 25, paddingHorizontal: 5 },
    medium: { height: 40, minWidth: 40 },
    large: { height: 50, minWidth: 50 },
  },
  extraActionText: {
    fontWeight: 'bold',
    textAlign: 'center',
    whiteSpace: 'nowrap',
    small: { fontSize: 12 },
    medium: { fontSize: 14 },
    large: { fontSize: 16 },
  },
});

export interface PenSizeSelectProps {
  sizes: readonly PenSize[];
  /**
   * Compared with the widths by strict equality. A size that is not in the list leaves every dot
   * without the mark of the current one.
   */
  size: number;
  onSizeChange: (size: number) => void;
  /** Of the dots. */
  color: string;
  /** A button after the sizes. */
  extraAction?: { text: string; testID: TestID; onPress: () => void };
}

/** A pen's sizes as dots in a pill. */
export function PenSizeSelect({
  sizes,
  size,
  onSizeChange,
  color,
  extraAction,
}: PenSizeSelectProps) {
  const sizeClass = use(DiscreteDimensionsContext).size;
  const side = DiscreteDimensionsContext.getBestVariantForSize(BUTTON_SIDE, sizeClass);
  // An empty list would give -Infinity, but then there is no dot to use it.
  const largest = Math.max(...sizes.map(({ width }) => width));
  return (
    <View style={styles.popover}>
      <ButtonSelect
        testID=":pen-size-select"
        accessibilityLabel="Pen size"
        value={size}
        onChange={onSizeChange}
        style={styles.sizes}
      >
        {sizes.map(({ name, width }) => (
          <ButtonSelectOption
            key={width}
            value={width}
            testID={`:${name}-pen`}
            accessibilityLabel={`${name} pen`}
            style={[styles.option, square(side)]}
          >
            {(status) => {
              // The current size stays marked, and any other dot is marked as long as its status
              // is not 'inactive'. The ring is always laid out with a transparent border, so the
              // mark only adds a shadow style to it.
              const isMarked = width === size || status !== 'inactive';
              const diameter = dotDiameter(width, largest, side);
              return (
                <View style={[styles.ring, isMarked && BasicButtonStyles.blueShadow]}>
                  <View style={[styles.dot, square(diameter), { backgroundColor: color }]} />
                </View>
              );
            }}
          </ButtonSelectOption>
        ))}
      </ButtonSelect>
      {extraAction && (
        <Button
          testID={extraAction.testID}
          onPress={extraAction.onPress}
          style={styles.extraAction}
          hoverStyle={BasicButtonStyles.blueShadow}
          activeStyle={BasicButtonStyles.blueShadow}
        >
          <Text style={styles.extraActionText}>{extraAction.text}</Text>
        </Button>
      )}
    </View>
  );
}
