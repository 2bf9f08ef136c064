/*
 * Shows one item of a list and lets the user page through it with arrow buttons, arrow keys or
 * dots. The carousel keeps no index of its own: each of these controls works out a target and
 * hands it to the caller, and the page turns when the caller renders it with a new index. The
 * arrows and the page count lie over the item, while the dots stand in a row of their own after
 * it.
 */
import type { ReactNode } from 'react';
import { Environment } from '../../bridge/environment';
import { Button } from '../buttons/button';
import { Hotkeys } from '../input/hotkeys';
import { Images } from '../pictures/images';
import type { StyleValue } from '../primitives/style';
import { Colors } from '../style/colors';
import { StyleSheet } from '../style/discrete';
import { Image } from '../views/image';
import { Text } from '../views/text';
import { View } from '../views/view';

/**
 * The container of the arrows covers the whole carousel, so it must let presses through to the
 * item beneath; it is rendered with `box-none` for that. Each arrow is rounded only on the side
 * that faces the middle, and sits flat against the edge of the carousel.
 */
const styles = StyleSheet.create({
  pagingContainer: {
    alignItems: 'center',
    flexDirection: 'row',
    height: '100%',
    justifyContent: 'space-between',
    overflow: 'hidden',
    padding: 0,
    position: 'absolute',
    top: 0,
    width: '100%',
  },
  leftPagingButton: {
    alignItems: 'flex-end',
    borderBottomRightRadius: 100,
    borderLeftWidth: 0,
    borderTopRightRadius: 100,
    paddingRight: 15,
  },
  leftPagingButtonMobile: { paddingRight: 10 },
  rightPagingButton: {
    alignItems: 'flex-start',
    borderBottomLeftRadius: 100,
    borderRightWidth: 0,
    borderTopLeftRadius: 100,
    paddingLeft: 15,
  },
  rightPagingButtonMobile: { paddingLeft: 10 },
  pagingButtonHidden: { width: 25 },
  pagingButtonVisible: { width: 50 },
  pagingButton: {
    backgroundColor: Colors.transparentWhite50,
    borderColor: Colors.border,
    borderWidth: 1,
    height: 50,
    justifyContent: 'center',
    overflow: 'hidden',
    shadowColor: Colors.transparentBlack30,
    shadowRadius: 6,
    transitionDuration: '0.5s',
  },
  pagingButtonMobile: { height: 40, width: 40 },
  pagingButtonIcon: { height: 30, width: 30 },
  pagingIndicator: {
    backgroundColor: Colors.white,
    borderColor: Colors.border,
    borderRadius: 100,
    borderWidth: 1,
    height: 30,
    justifyContent: 'center',
    paddingHorizontal: 8,
    position: 'absolute',
    right: 10,
    top: 10,
  },
  pagingIndicatorMobile: { height: 40 },
  pagingIndicatorText: { fontSize: 14, fontWeight: 'bold', letterSpacing: -0.5 },
  pagingIndicatorTextMobile: { fontSize: 20 },
  pagingDotsContainer: { flexDirection: 'row', justifyContent: 'center' },
  pagingDot: {
    backgroundColor: Colors.mediumGray,
    borderRadius: 100,
    height: 10,
    margin: 5,
    width: 10,
  },
  activePagingDot: { backgroundColor: Colors.darkGray },
});

/**
 * True in a host other than the web, and also on the web in a browser on iOS or Android.
 */
const isMobile = () =>
  Environment.platform !== Environment.WEB ||
  Environment.isiOSBrowser ||
  Environment.isAndroidBrowser;

/**
 * What differs between the two arrows; the rest of the button is shared. `as const` keeps the test
 * ids as literal types.
 */
const SIDES = {
  left: {
    testID: ':prev-page',
    accessibilityLabel: 'previous page',
    picture: Images.Icons.arrow_left_black,
    style: styles.leftPagingButton,
    mobileStyle: styles.leftPagingButtonMobile,
  },
  right: {
    testID: ':next-page',
    accessibilityLabel: 'next page',
    picture: Images.Icons.arrow_right_black,
    style: styles.rightPagingButton,
    mobileStyle: styles.rightPagingButtonMobile,
  },
} as const;

interface PagingButtonProps {
  /**
   * Picks the row of `SIDES`, and with it the label, the picture and the shape.
   */
  side: keyof typeof SIDES;
  /** Rests narrow, and widens under the mouse. */
  isAnimated: boolean;
  onPress: () => void;
}

/**
 * The width at rest is the only thing that animation changes. Under the mouse and while pressed
 * the button takes its wide style, and the transition in `pagingButton` makes the change gradual.
 */
function PagingButton({ side, isAnimated, onPress }: PagingButtonProps) {
  const { testID, accessibilityLabel, picture, style, mobileStyle } = SIDES[side];
  // 40 x 40 on mobile. Elsewhere this gives only the width, 50, and the height of 50 comes from
  // `pagingButton`.
  const wide = isMobile() ? styles.pagingButtonMobile : styles.pagingButtonVisible;
  // A narrow button, 25 wide, needs a mouse to widen it. With touch or on mobile there is no
  // hovering, so there it is wide from the start, even if animation was asked for.
  const isNarrow = isAnimated && !Environment.isTouchEnabled && !isMobile();
  return (
    <Button
      testID={testID}
      accessibilityLabel={accessibilityLabel}
      onPress={onPress}
      style={[
        style,
        isMobile() && mobileStyle,
        styles.pagingButton,
        isNarrow ? styles.pagingButtonHidden : wide,
      ]}
      hoverStyle={wide}
      activeStyle={wide}
    >
      <Image resizeMode="contain" source={picture} style={styles.pagingButtonIcon} />
    </Button>
  );
}

/** A dot is too small for a finger: it takes presses up to its neighbours, and above and below. */
const DOT_HIT_SLOP = { top: 10, right: 5, bottom: 10, left: 5 };

/**
 * The type of the items is left to the caller. The carousel only counts them and passes them on to
 * `renderItem`.
 */
export interface CarouselProps<Item> {
  items: readonly Item[];
  /**
   * Gets the whole list and not just the current item, so it can also draw or prepare the
   * neighbours.
   */
  renderItem: (shown: { items: readonly Item[]; index: number }) => ReactNode;
  /**
   * Counts from 0; the indicator and the labels of the dots add 1.
   */
  currentIndex: number;
  /** Nothing moves until the caller gives another `currentIndex`. */
  goToIndex: (index: number) => void;
  /**
   * Dots also need more than one item, and controls that are not hidden.
   */
  showPagingDots?: boolean;
  animatePagingButtons?: boolean;
  /**
   * Takes away the arrows, the page count and the dots, and the arrow keys with them.
   */
  hidePagingControls?: boolean;
  /** Which presses of the arrow keys are for this carousel, where a screen has several. */
  hotkeyFilter?: (event: KeyboardEvent) => boolean;
  style?: StyleValue;
}

/** Pages through items, from the last on to the first. */
export function Carousel<Item>({
  items,
  renderItem,
  currentIndex,
  goToIndex,
  showPagingDots = false,
  animatePagingButtons = false,
  hidePagingControls = false,
  hotkeyFilter,
  style,
}: CarouselProps<Item>) {
  const count = items.length;
  // Adding `count` keeps the sum from going below zero, since % in JavaScript keeps the sign: with
  // 5 items, index 0 gives (5 + 0 - 1) % 5 = 4, where -1 % 5 would stay -1.
  const goToPrevious = () => goToIndex((count + currentIndex - 1) % count);
  // With 5 items, index 4 gives 5 % 5 = 0, the first again.
  const goToNext = () => goToIndex((currentIndex + 1) % count);
  // With a single item both neighbours would be the item itself. With none, % 0 would give NaN, so
  // the controls that call these two must not be there. The hotkeys are rendered under this
  // condition as well, which leaves the arrow keys to others on the page.
  const isPageable = count > 1 && !hidePagingControls;
  return (
    <View style={style}>
      {renderItem({ items, index: currentIndex })}
      {isPageable && (
        <View pointerEvents="box-none" style={styles.pagingContainer}>
          <Hotkeys keyName="right" filter={hotkeyFilter} onKeyDown={goToNext} />
          <Hotkeys keyName="left" filter={hotkeyFilter} onKeyDown={goToPrevious} />
          <PagingButton side="left" isAnimated={animatePagingButtons} onPress={goToPrevious} />
          <View style={[styles.pagingIndicator, isMobile() && styles.pagingIndicatorMobile]}>
            <Text
              style={[styles.pagingIndicatorText, isMobile() && styles.pagingIndicatorTextMobile]}
            >
              {`${currentIndex + 1} / ${count}`}
            </Text>
          </View>
          <PagingButton side="right" isAnimated={animatePagingButtons} onPress={goToNext} />
        </View>
      )}
      {isPageable && showPagingDots && (
        <View style={styles.pagingDotsContainer}>
          {items.map((_item, index) => (
            <Button
              // biome-ignore lint/suspicious/noArrayIndexKey: a dot stands for a place, not for an item
              key={index}
              testID=":go-to-nth-page"
              accessibilityLabel={`Page ${index + 1}`}
              hitSlop={DOT_HIT_SLOP}
              onPress={() => goToIndex(index)}
              style={[styles.pagingDot, index === currentIndex && styles.activePagingDot]}
            />
          ))}
        </View>
      )}
    </View>
  );
}
