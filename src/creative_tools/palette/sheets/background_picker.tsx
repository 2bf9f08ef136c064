/*
 * Offers the page backgrounds as a grid of round buttons. The three background lists are flattened
 * once, when the module loads, into discs that already hold the arguments for the callback. The
 * sheet works out the cell size and hands it to the render function, and a press spreads the
 * disc's choice into `onChangeBackground`. No press calls `onCancel`, which is left to the sheet.
 */
import type { BackgroundChoice } from '../../../canvas/view/page/page_background';
import { BasicButtonStyles } from '../../../library/buttons/basic_button_styles';
import { Button } from '../../../library/buttons/button';
import type { TestID } from '../../../library/primitives/attributes';
import { Colors } from '../../../library/style/colors';
import { StyleSheet } from '../../../library/style/discrete';
import { Image } from '../../../library/views/image';
import { backgrounds } from './backgrounds';
import { type ContentDimensions, PickerSheet } from './picker_sheet';

const BORDER_WIDTH = 4;
/**
 * The width is set after the spread, so it wins over one in the shadow style and equals the
 * resting disc's border. The preview inside then keeps its size on hover.
 */
const lit = { ...BasicButtonStyles.blueShadow, borderWidth: BORDER_WIDTH };

const styles = StyleSheet.create({
  disc: { borderColor: Colors.border, borderRadius: 200, borderWidth: BORDER_WIDTH },
  hover: { ...lit, filter: 'brightness(98%)' },
  active: { ...lit, filter: 'brightness(96%)' },
  preview: { borderRadius: 200, flex: 1 },
});

interface Disc {
  testID: TestID;
  label: string;
  /**
   * The value comes first and its kind second, in the order that `onChangeBackground` takes them.
   */
  choice: BackgroundChoice;
  /**
   * Set for plain colours only; gradients and patterns show an `icon` instead, and their button
   * gets an undefined background colour.
   */
  color?: string;
  icon?: string;
}

/**
 * The order here is the order in the grid. Each `testID` is also the React key, so a colour value,
 * or a label within the gradients or the patterns, must not occur twice.
 */
const DISCS: Disc[] = [
  ...backgrounds.colors.map<Disc>(({ label, color }) => ({
    testID: `:object-background-button-color-${color}`,
    label,
    color,
    choice: [color, 'color'],
  })),
  ...backgrounds.gradients.map<Disc>(({ label, icon, gradient }) => ({
    testID: `:object-background-button-gradient-${label}`,
    label,
    icon,
    choice: [gradient, 'gradient'],
  })),
  ...backgrounds.patterns.map<Disc>(({ label, icon, pattern }) => ({
    testID: `:object-background-button-pattern-${label}`,
    label,
    icon,
    choice: [pattern, 'pattern'],
  })),
];

export interface BackgroundPickerProps {
  contentDimensions: ContentDimensions;
  onChangeBackground: (...choice: BackgroundChoice) => void;
  onCancel: () => void;
}

/** Colours, gradients and papers for the page. It stays open, so that one after another can be tried. */
export function BackgroundPicker({
  contentDimensions,
  onChangeBackground,
  onCancel,
}: BackgroundPickerProps) {
  return (
    <PickerSheet contentDimensions={contentDimensions} cellShare={0.64} onCancel={onCancel}>
      {(cellStyle) =>
        DISCS.map(({ testID, label, choice, color, icon }) => (
          <Button
            key={testID}
            testID={testID}
            accessibilityLabel={label}
            style={[styles.disc, cellStyle, { backgroundColor: color }]}
            hoverStyle={styles.hover}
            activeStyle={styles.active}
            onPress={() => onChangeBackground(...choice)}
          >
            {icon && <Image source={icon} style={styles.preview} />}
          </Button>
        ))
      }
    </PickerSheet>
  );
}
