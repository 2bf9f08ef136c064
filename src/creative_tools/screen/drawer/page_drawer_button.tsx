/*
 * Draws the button that toggles the drawer: a round arrow while it is open, a pill with an icon
 * and text while it is closed. It hangs on the left edge of its container and is then shifted by
 * `slideTo`, so it overlaps the open drawer and stands clear of the closed one. The parent holds
 * the open state and changes it on `onPress`.
 */
import { memo, type Ref, use } from 'react';
import { BasicButtonStyles } from '../../../library/buttons/basic_button_styles';
import { Button, type ButtonHandle } from '../../../library/buttons/button';
import { DiscreteButtonSizes } from '../../../library/buttons/creative_tool_button_styles';
import { Images } from '../../../library/pictures/images';
import { Colors } from '../../../library/style/colors';
import { DiscreteDimensionsContext, StyleSheet } from '../../../library/style/discrete';
import { squares } from '../../../library/style/squares';
import { Image } from '../../../library/views/image';
import { Text } from '../../../library/views/text';
import { slideTo } from '../../palette/slide';
import { drawerLayoutFor, PAGE_DRAWER_TRANSITION_DURATION } from './drawer_layout';

/**
 * Two fifths of the drawer's time, so the button reaches its place on the edge before the drawer
 * has finished sliding.
 */
const SLIDE_MS = 0.4 * PAGE_DRAWER_TRANSITION_DURATION;
const CLOSED_INSET = 10;

/** Open, the button lies next to the first thumbnail and must not take its presses. */
const HIT_SLOP = {
  open: { top: 10, bottom: 10, left: 20, right: 0 },
  closed: { top: 10, bottom: 10, left: 10, right: 10 },
};

/**
 * `right: '100%'` puts the button's right edge on the container's left edge; the shifts in `place`
 * count from there.
 */
const styles = StyleSheet.create({
  button: {
    alignItems: 'center',
    backgroundColor: Colors.white,
    flexDirection: 'row',
    justifyContent: 'center',
    position: 'absolute',
    right: '100%',
  },
  arrow: { small: { width: 8, height: 17 }, medium: { width: 10, height: 22 } },
  pages: squares({ small: 20, medium: 25, large: 30 }),
  text: {
    fontWeight: 'bold',
    paddingLeft: 5,
    whiteSpace: 'nowrap',
    small: { fontSize: 12 },
    medium: { fontSize: 14 },
    large: { fontSize: 16 },
  },
});

export interface PageDrawerButtonProps {
  ref?: Ref<ButtonHandle>;
  /** Shown while the drawer is closed. */
  buttonText: string;
  isOpen: boolean;
  onPress: () => void;
}

/** Opens and closes the drawer. It hangs on the drawer's left edge, level with the first thumbnail. */
export const PageDrawerButton = memo(function PageDrawerButton({
  ref,
  buttonText,
  isOpen,
  onPress,
}: PageDrawerButtonProps) {
  const { size } = use(DiscreteDimensionsContext);
  const diameter = DiscreteDimensionsContext.getBestVariantForSize(
    DiscreteButtonSizes.SECONDARY,
    size,
  );
  // For a row of 90 and a diameter of 40, `top` is 25, which centres the button on the first row.
  // Open, it shifts right by 40 / 2 - 2 = 18, so 22 stay outside the drawer; closed, it shifts 10
  // to the left. `minWidth` keeps the arrow in a circle, while text can widen it.
  const place = {
    borderRadius: diameter,
    height: diameter,
    minWidth: diameter,
    paddingHorizontal: isOpen ? 7 : 10,
    top: (drawerLayoutFor(size).rowHeight - diameter) / 2,
    ...slideTo({ x: isOpen ? diameter / 2 - 2 : -CLOSED_INSET }, SLIDE_MS),
  };
  // The wrapper around `onPress` drops the press event, so the parent's callback gets no argument.
  return (
    <Button
      ref={ref}
      testID=":view-multipage-nav"
      accessibilityLabel={isOpen ? 'Hide Pages' : 'Show pages'}
      hitSlop={isOpen ? HIT_SLOP.open : HIT_SLOP.closed}
      onPress={() => onPress()}
      style={[styles.button, BasicButtonStyles.darkGrayShadow, place]}
      hoverStyle={BasicButtonStyles.hover}
      activeStyle={BasicButtonStyles.active}
    >
      {isOpen ? (
        <Image source={Images.Icons.arrow_right_black} style={styles.arrow} />
      ) : (
        <>
          <Image resizeMode="contain" source={Images.Icons.pages_black} style={styles.pages} />
          <Text style={styles.text}>{buttonText}</Text>
        </>
      )}
    </Button>
  );
});
