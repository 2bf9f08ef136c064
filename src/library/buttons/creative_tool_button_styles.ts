/*
 * The shapes of round tool buttons in three families, built from one circle and a table of
 * diameters. Values for a size class sit under `small`, `medium` and `large`, beside those that
 * hold for every size.
 */
import { Colors } from '../style/colors';
import { type SizedStyle, StyleSheet } from '../style/discrete';
import { square, squares } from '../style/squares';

/** Diameters by family and size class. */
export const DiscreteButtonSizes = {
  TOP_LEVEL: { small: 40, medium: 50, large: 60 },
  SECONDARY: { small: 30, medium: 35, large: 40 },
  OBJECT: { small: 22, medium: 26, large: 30 },
};

/**
 * The radius exceeds half of the largest diameter, 60, so each size comes out fully round.
 */
const circle: SizedStyle = {
  alignItems: 'center',
  backgroundColor: Colors.white,
  borderRadius: 100,
  justifyContent: 'center',
  position: 'relative',
  shadowColor: Colors.darkGray,
  shadowRadius: 5,
};

/**
 * Kept apart because `topLevelButtonSize` changes the small size alone, and must repeat its square
 * of 40 to add a margin.
 */
const topLevel = squares(DiscreteButtonSizes.TOP_LEVEL);

/**
 * Within an entry the later key wins, so what differs from `circle` must follow it, as the
 * absolute position of `objectButton` does.
 */
export const ButtonStyles = StyleSheet.create({
  topLevelButton: { ...circle, marginVertical: 15 },
  topLevelButtonSize: { ...topLevel, small: { ...topLevel.small, marginVertical: 10 } },
  fullScreenTabletTopLevelButtonSize: { medium: square(56) },
  topLevelButtonDisabled: { backgroundColor: Colors.lightGray, shadowRadius: 0 },
  topLevelButtonLooksDisabledButPressable: {
    backgroundColor: Colors.lightGray,
    opacity: 0.5,
    shadowRadius: 0,
  },
  topLevelButtonIcon: { small: square(20), medium: square(30) },
  fullScreenTabletTopLevelButtonIcon: { medium: square(20) },
  hiddenButton: { display: 'none' },
  secondaryButton: { ...circle, marginVertical: 0, ...squares(DiscreteButtonSizes.SECONDARY) },
  secondaryButtonIcon: squares({ small: 15, medium: 17, large: 20 }),
  hasCaptionButton: { borderColor: Colors.primary, borderWidth: 2 },
  /** Its top and left name the place of its centre. */
  objectButton: {
    ...circle,
    position: 'absolute',
    transform: [{ translateX: '-50%' }, { translateY: '-50%' }],
    ...squares(DiscreteButtonSizes.OBJECT),
  },
  backgroundImageRotateIcon: {
    resizeMode: 'contain',
    small: square(18),
    medium: { ...square(26), marginTop: 1 },
    large: { ...square(30), marginTop: 1 },
  },
});
