/*
 * Builds a tool column button whose menu is described by plain data. Each `ToolOption` becomes an
 * `OptionButton`, and these are passed as children to the expanding button, which owns the open
 * state. That button clones them, replacing `onPress` with one that closes the menu first and
 * adding `autofocus` for the first. The option then moves the focus to itself and draws its
 * circle, icon and label from the button's status.
 */
import { memo, useEffect, useRef } from 'react';
import { BasicButtonStyles } from '../../../library/buttons/basic_button_styles';
import { Button, type ButtonHandle } from '../../../library/buttons/button';
import type { TestID } from '../../../library/primitives/attributes';
import type { ImageSource } from '../../../library/primitives/image';
import type { PressEvent } from '../../../library/primitives/press_tracker';
import { Colors } from '../../../library/style/colors';
import { StyleSheet } from '../../../library/style/discrete';
import { square, squares } from '../../../library/style/squares';
import { Image } from '../../../library/views/image';
import { Text } from '../../../library/views/text';
import { View } from '../../../library/views/view';
import { type ExpandedOptionProps, ExpandingImageButton } from './expanding_image_button';
import { toolButtonStyleProps } from './tool_button_styles';

/**
 * On small screens the labels are hidden and the padding shrinks, so that the row fits. The name
 * still reaches assistive technology through the button's `accessibilityLabel`.
 */
const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    paddingHorizontal: 10,
    width: 'auto',
    small: { paddingHorizontal: 5 },
  },
  option: {
    alignItems: 'center',
    alignSelf: 'stretch',
    borderRadius: 20,
    justifyContent: 'center',
    paddingHorizontal: 20,
    xsmall: { paddingHorizontal: 4 },
    small: { paddingHorizontal: 7 },
  },
  circle: {
    alignItems: 'center',
    backgroundColor: Colors.white,
    borderColor: Colors.border,
    borderRadius: 100,
    borderWidth: 1,
    justifyContent: 'center',
    ...squares({ small: 25, medium: 30, large: 35 }),
  },
  tabletCircle: square(30),
  icon: squares({ small: 15, medium: 15, large: 20 }),
  iconDisabled: { opacity: 0.4 },
  label: {
    fontSize: 11,
    fontWeight: 'bold',
    lineHeight: 13,
    whiteSpace: 'nowrap',
    small: { display: 'none' },
  },
  labelDisabled: { color: Colors.mediumGray },
});

export interface ToolOption {
  /**
   * Also serves as the React key, so it must be unique within one menu.
   */
  testID: TestID;
  label: string;
  onPress: (event: PressEvent) => void;
  imageSrc: ImageSource;
  imageHoverSrc?: ImageSource;
  /** Without one, `imageSrc` is faded. */
  imageDisabledSrc?: ImageSource;
  isDisabled?: boolean;
}

/**
 * `autofocus` is not set by the code that creates these buttons; the expanding button adds it when
 * it clones them.
 */
interface OptionButtonProps extends ToolOption, ExpandedOptionProps {
  hasFullScreenTabletAspectRatio: boolean;
}

/**
 * Without a hover image the normal one is used, so lighting up changes only the circle. What is
 * left in `props`, among it `testID`, `onPress` and `isDisabled`, goes on to the button.
 */
function OptionButton({
  label,
  imageSrc,
  imageHoverSrc = imageSrc,
  imageDisabledSrc,
  autofocus = false,
  hasFullScreenTabletAspectRatio,
  ...props
}: OptionButtonProps) {
  const button = useRef<ButtonHandle>(null);
  // Runs after mounting, when the ref is filled. Focus has to enter the row, because the row
  // notices that the user has left by seeing the focus move out of it.
  useEffect(() => {
    if (autofocus) button.current?.focus();
  }, [autofocus]);
  return (
    <Button {...props} ref={button} accessibilityLabel={label} style={styles.option}>
      {(status) => {
        // Hover and active look the same here; every other status gets the resting look.
        const isLit = status === 'hover' || status === 'active';
        // A disabled option with its own disabled image shows that at full strength. One without
        // keeps `imageSrc`, and the style below fades it to 0.4.
        const restingSrc = (props.isDisabled && imageDisabledSrc) || imageSrc;
        return (
          <>
            <View
              style={[
                styles.circle,
                hasFullScreenTabletAspectRatio && styles.tabletCircle,
                isLit && BasicButtonStyles.hover,
              ]}
            >
              <Image
                resizeMode="contain"
                source={isLit ? imageHoverSrc : restingSrc}
                style={[styles.icon, props.isDisabled && !imageDisabledSrc && styles.iconDisabled]}
              />
            </View>
            <Text style={[styles.label, props.isDisabled && styles.labelDisabled]}>{label}</Text>
          </>
        );
      }}
    </Button>
  );
}

export interface DrawingToolOptionsButtonProps {
  testID: TestID;
  accessibilityLabel: string;
  imageSrc: ImageSource;
  imageHoverSrc?: ImageSource;
  /**
   * The order is the order in the row, and the first one gets the focus when the menu opens.
   */
  options: readonly ToolOption[];
  /** The menu opened. */
  onImageButtonClick?: (event: PressEvent) => void;
  /** It closed without a choice. */
  onOutsideClick?: () => void;
  hasFullScreenTabletAspectRatio: boolean;
}

/** A circle of the tool column that opens into a pill of options. */
export const DrawingToolOptionsButton = memo(function DrawingToolOptionsButton({
  options,
  hasFullScreenTabletAspectRatio,
  ...props
}: DrawingToolOptionsButtonProps) {
  // The common tool style is spread after the caller's props, so it wins over them.
  // `expandedStyle` then lets the open row grow to the width of its options.
  return (
    <ExpandingImageButton
      {...props}
      {...toolButtonStyleProps(hasFullScreenTabletAspectRatio)}
      expandedStyle={styles.pill}
    >
      {options.map((option) => (
        <OptionButton
          key={option.testID}
          {...option}
          hasFullScreenTabletAspectRatio={hasFullScreenTabletAspectRatio}
        />
      ))}
    </ExpandingImageButton>
  );
});
