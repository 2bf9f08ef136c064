/*
 * Draws a panel of buttons for the look of a label or a shape and marks the ones that match the
 * current values. The caller supplies groups of options, a local helper turns each group into
 * buttons, and each option's own `renderFace` draws what is inside. The selection is not kept
 * here: a press reports the option's action, and the mark moves once the caller passes new current
 * values.
 */
import type { ReactNode } from 'react';
import { KEEP_LABEL_FOCUSED } from '../../../canvas/engine/labels/keep_label_focused';
import { BasicButtonStyles } from '../../../library/buttons/basic_button_styles';
import { Button } from '../../../library/buttons/button';
import type { TestID } from '../../../library/primitives/attributes';
import type { EdgeInsets, PressEvent } from '../../../library/primitives/press_tracker';
import type { StyleValue } from '../../../library/primitives/style';
import { ActivityIndicator } from '../../../library/status/activity_indicator';
import { Colors } from '../../../library/style/colors';
import { type SizedStyle, StyleSheet } from '../../../library/style/discrete';
import { square, squares } from '../../../library/style/squares';
import { View } from '../../../library/views/view';
import { MENU_CARD } from './menu_styles';

/**
 * `action` is what a press reports and also the React key, so it must be unique within its group.
 */
export interface StyleMenuOption<Action extends string = string> {
  action: Action;
  testId: TestID;
  text: string;
  accessibilityLabel: string;
  /** One of these three says when the button is the selected one. */
  fontFamily?: string;
  alignment?: string;
  pattern?: string;
  /** What the button shows. `contentStyle` is the box to draw into. */
  renderFace: (contentStyle: StyleValue, color: string, currentFont?: string | null) => ReactNode;
}

/** A label has all four groups, a shape only `style`. */
export interface StyleMenuOptions<Action extends string = string> {
  fontsLeftColumn?: readonly StyleMenuOption<Action>[];
  fontsRightColumn?: readonly StyleMenuOption<Action>[];
  style?: readonly StyleMenuOption<Action>[];
  alignment?: readonly StyleMenuOption<Action>[];
}

export interface StyleMenuProps<Action extends string> {
  options: StyleMenuOptions<Action>;
  onSelectAction: (action: Action, event: PressEvent) => void;
  color: string;
  style?: StyleValue;
  isFontLoading?: boolean;
  currentAlignment?: string | null;
  currentFont?: string | null;
  currentLabelPattern?: string | null;
  /**
   * Compared with an option's `action`, whereas `currentLabelPattern` is compared with its
   * `pattern`.
   */
  currentSelectedShapePattern?: string | null;
  hitSlop?: EdgeInsets;
}

/**
 * The base of the three button styles, which spread it first and then override it. `fontButton`
 * replaces the border colour and the radius, so moving the spread to the end would undo that.
 */
const circle: SizedStyle = {
  alignItems: 'center',
  borderColor: Colors.border,
  borderRadius: 100,
  borderWidth: 1,
  justifyContent: 'center',
};

const styles = StyleSheet.create({
  panel: { ...MENU_CARD, padding: 10 },
  fonts: {
    alignItems: 'flex-start',
    columnGap: 20,
    flexDirection: 'row',
    justifyContent: 'space-evenly',
    marginBottom: 10,
    small: { columnGap: 10 },
  },
  row: { columnGap: 10, flexDirection: 'row', justifyContent: 'space-between' },
  alignments: { marginTop: 20 },
  fontButton: {
    ...circle,
    borderColor: Colors.lightGray,
    borderRadius: 20,
    marginBottom: 10,
    small: { width: 55, height: 25 },
    medium: { width: 65, height: 25 },
    large: { width: 80, height: 35 },
  },
  presetButton: {
    ...circle,
    small: { ...square(30), padding: 1 },
    medium: { ...square(35), padding: 2 },
    large: { ...square(40), padding: 3 },
  },
  alignmentButton: { ...circle, ...square(30), padding: 3, large: { ...square(35), padding: 4 } },
  face: {
    alignItems: 'center',
    borderRadius: 100,
    flexDirection: 'row',
    height: '100%',
    justifyContent: 'center',
    width: '100%',
  },
  alignmentFace: squares({ small: 10, medium: 10, large: 13 }),
});

/** An absent value matches nothing. */
const matches = (own?: string, current?: string | null) => Boolean(own) && own === current;

/** The fonts, patterns and alignments of a label, or the presets of a shape, with the current ones marked. */
export function StyleMenu<Action extends string>({
  options,
  onSelectAction,
  color,
  style,
  isFontLoading = false,
  currentAlignment,
  currentFont,
  currentLabelPattern,
  currentSelectedShapePattern,
  hitSlop,
}: StyleMenuProps<Action>) {
  // The spinner replaces all the groups, not just the fonts. It takes the same styles as the
  // panel, so the caller's placement holds in both states.
  if (isFontLoading) return <ActivityIndicator style={[styles.panel, style]} />;

  // One match is enough, and the fields that an option lacks must not count. With a plain `===`, a
  // font button without an alignment would be marked whenever `currentAlignment` is undefined too.
  const isSelected = (option: StyleMenuOption) =>
    matches(option.fontFamily, currentFont) ||
    matches(option.alignment, currentAlignment) ||
    matches(option.pattern, currentLabelPattern) ||
    matches(option.action, currentSelectedShapePattern);

  // A missing group gives undefined, which React renders as nothing. Faces fill their button
  // unless another face style is passed, as the alignments do with their small fixed squares.
  const buttons = (
    group: readonly StyleMenuOption<Action>[] | undefined,
    buttonStyle: StyleValue,
    faceStyle: StyleValue = styles.face,
  ) =>
    group?.map((option) => {
      // An unselected option gets `false` here, which adds no style. The mark is repeated at the
      // end of the hover and active styles, so a selected button keeps its border in those states.
      const mark = isSelected(option) && BasicButtonStyles.blueBorder;
      return (
        <Button
          {...KEEP_LABEL_FOCUSED}
          key={option.action}
          testID={option.testId}
          accessibilityLabel={option.accessibilityLabel}
          aria-pressed={isSelected(option)}
          hitSlop={hitSlop}
          onPress={(event) => onSelectAction(option.action, event)}
          style={[buttonStyle, mark]}
          hoverStyle={[BasicButtonStyles.hover, mark]}
          activeStyle={[BasicButtonStyles.active, mark]}
        >
          {option.renderFace(faceStyle, color, currentFont)}
        </Button>
      );
    });

  // The right font column depends on the left one: given alone, it is not drawn. The row for
  // `style` is there even when its group is missing, while the alignment row is left out.
  return (
    <View style={[styles.panel, style]}>
      {options.fontsLeftColumn && (
        <View style={styles.fonts}>
          <View>{buttons(options.fontsLeftColumn, styles.fontButton)}</View>
          <View>{buttons(options.fontsRightColumn, styles.fontButton)}</View>
        </View>
      )}
      <View style={styles.row}>{buttons(options.style, styles.presetButton)}</View>
      {options.alignment && (
        <View style={[styles.row, styles.alignments]}>
          {buttons(options.alignment, styles.alignmentButton, styles.alignmentFace)}
        </View>
      )}
    </View>
  );
}
