import type { ReactNode } from 'react';
import { Button, type ButtonProps } from '../../library/buttons/button';
import { ActionButton } from '../../library/buttons/canvas_action_button';
import type { ImageSource } from '../../library/primitives/image';
import type { PressHandlers } from '../../library/primitives/press_tracker';
import type { Style, StyleValue } from '../../library/primitives/style';
import { usePress } from '../../library/primitives/use_press';
import { Colors } from '../../library/style/colors';
import { StyleSheet } from '../../library/style/discrete';
import { View } from '../../library/views/view';
import { SHARED_LAYERS, ZValue } from '../page/page_layout';

/** How an area looks while it is pointed at, and while it is pressed. */
export const AreaOutlines = StyleSheet.create({
  hover: {
    borderColor: Colors.primary,
    borderWidth: 2,
    shadowColor: Colors.mediumDarkGray,
    shadowRadius: 5,
  },
  active: {
    borderColor: Colors.primaryDark,
    borderWidth: 2,
    shadowColor: Colors.darkGray,
    shadowRadius: 5,
  },
});

const ROUND = { position: 'absolute', borderRadius: 100 } as const;

const BUTTON_LAYERS = {
  inactive: { zIndex: ZValue.MIDDLE_LAYER },
  hover: { zIndex: ZValue.TOP_LAYER },
  active: { zIndex: ZValue.TOP_LAYER },
};

interface AreaActionButtonProps
  extends Pick<
    ButtonProps,
    'testID' | 'accessibilityLabel' | 'onPress' | 'onFocus' | 'onHoverStart' | 'onHoverEnd'
  > {
  picture: ImageSource;
  /** Where its centre is, in the scaled picture. */
  position: { x: number; y: number };
  buttonSize: number;
  /** The area's box, if a press anywhere in it is meant for this button. */
  outline: Style | undefined;
  isHighlighted: boolean;
  isDisabled: boolean;
  /** What pops out beside the button while it is highlighted or pressed. */
  children?: ReactNode;
}

/** The round button beside an area. */
export function AreaActionButton({
  picture,
  position,
  buttonSize,
  outline,
  isHighlighted,
  isDisabled,
  children,
  ...button
}: AreaActionButtonProps) {
  const left = position.x - buttonSize / 2;
  const top = position.y - buttonSize / 2;
  return (
    <Button
      {...button}
      isDisabled={isDisabled}
      // What it does not take goes to the page below.
      pointerEvents={isDisabled ? 'none' : 'auto'}
      style={[SHARED_LAYERS, ROUND, { left, top, width: buttonSize, height: buttonSize }]}
    >
      {(status) => {
        const isActive = status === 'active';
        const isHovered = status === 'hover' || isHighlighted;
        return (
          <>
            {outline && (
              <AreaTarget
                onPress={button.onPress}
                isDisabled={isDisabled}
                style={[
                  outline,
                  { left: Number(outline.left) - left, top: Number(outline.top) - top },
                  isHovered && AreaOutlines.hover,
                  isActive && AreaOutlines.active,
                ]}
              />
            )}
            {(isHighlighted || isActive) && children}
            <ActionButton
              buttonSize={buttonSize}
              position={{ x: buttonSize / 2, y: buttonSize / 2 }}
              imageSrc={picture}
              imageHoverSrc={picture}
              isHovered={isHovered}
              isActive={isActive}
              style={BUTTON_LAYERS}
            />
          </>
        );
      }}
    </Button>
  );
}

/** Takes presses for the button that holds it, whose own box is small. */
function AreaTarget({ style, ...press }: PressHandlers & { style: StyleValue }) {
  return <View {...usePress(press)} style={[{ zIndex: ZValue.BOTTOM_LAYER }, style]} />;
}
