/*
 * Draws a page's picture with a strip across its lower edge that shows the page number. The
 * picture is one button and the strip another, laid over it: on the current page the strip opens
 * the menu, on other pages it lets presses through to the picture, which selects the page. Its own
 * state is just the address of a picture that failed to load.
 */
import { memo, type Ref, useState } from 'react';
import { Button, type ButtonHandle } from '../../../library/buttons/button';
import { Images } from '../../../library/pictures/images';
import { addressOf, type ImageSource } from '../../../library/primitives/image';
import type { PressEvent } from '../../../library/primitives/press_tracker';
import { Colors } from '../../../library/style/colors';
import { StyleSheet } from '../../../library/style/discrete';
import { square } from '../../../library/style/squares';
import { Image } from '../../../library/views/image';
import { Text } from '../../../library/views/text';
import { View } from '../../../library/views/view';
import { useLogging } from '../../../services/containers/logging_container';
import { useScreenRecordingState } from '../../../services/containers/screen_recording_state_container';
import { DRAWER_LAYOUTS, PAGE_BORDER } from './drawer_layout';

const { small, medium } = DRAWER_LAYOUTS;
const FRAME_RADIUS = 4;
/**
 * Extends the footer's press area upwards into the picture.
 */
const FOOTER_HIT_SLOP = { top: 10 };

/**
 * The footer lies inside the frame's border, so its lower corners are rounded by the radius less
 * the border, to follow the inner curve.
 */
const styles = StyleSheet.create({
  marked: { backgroundColor: Colors.primary },
  dragged: { shadowColor: Colors.darkGray, shadowRadius: 10 },
  grabbing: { cursor: 'grabbing' },
  page: { small: { margin: small.margin }, medium: { margin: medium.margin } },
  frame: {
    backgroundColor: Colors.white,
    borderColor: 'rgba(0, 0, 0, 0.25)',
    borderRadius: FRAME_RADIUS,
    borderWidth: PAGE_BORDER,
    overflow: 'hidden',
  },
  frameHover: { borderColor: 'rgba(0, 0, 0, 0.36)' },
  picture: { small: small.thumbnail, medium: medium.thumbnail },
  recordingDot: {
    ...square(10),
    backgroundColor: Colors.red,
    borderRadius: 10,
    left: 5,
    position: 'absolute',
    top: 5,
  },
  footer: {
    alignItems: 'flex-end',
    backgroundColor: Colors.transparentWhite70,
    borderBottomLeftRadius: FRAME_RADIUS - PAGE_BORDER,
    borderBottomRightRadius: FRAME_RADIUS - PAGE_BORDER,
    bottom: PAGE_BORDER,
    flexDirection: 'row',
    justifyContent: 'space-between',
    left: PAGE_BORDER,
    position: 'absolute',
    right: PAGE_BORDER,
    small: { height: 15 },
    medium: { height: 20 },
  },
  footerLit: { backgroundColor: Colors.white },
  number: { fontWeight: 'bold', marginLeft: 5, small: { fontSize: 11 }, medium: { fontSize: 13 } },
  dots: { height: '100%', marginRight: 8, width: 14 },
});

export interface PageThumbnailProps {
  /** To the button that selects the page. */
  ref?: Ref<ButtonHandle>;
  pageId: string;
  /**
   * Counts from 0; shown and read out one higher.
   */
  index: number;
  imageUrl: ImageSource;
  /** For the log. */
  itemId?: string | null;
  isCurrent: boolean;
  /** Shown as the selected or as the dragged page. */
  isMarked: boolean;
  isDragged: boolean;
  isMenuOpen: boolean;
  onSelect: (pageId: string) => void;
  /**
   * Gets the press event, whose target the parent measures to place the menu.
   */
  onOpenMenu: (event: PressEvent) => void;
}

/** One page in the drawer. On the current page, the footer with its number opens the page menu. */
export const PageThumbnail = memo(function PageThumbnail({
  ref,
  pageId,
  index,
  imageUrl,
  itemId,
  isCurrent,
  isMarked,
  isDragged,
  isMenuOpen,
  onSelect,
  onOpenMenu,
}: PageThumbnailProps) {
  const logging = useLogging();
  const [recordingState] = useScreenRecordingState();
  // Holds the address that failed, not a flag, so a new picture is tried without a reset: after
  // "a" fails the source is null, and once the address is "b" it no longer matches and is loaded.
  const [failedAddress, setFailedAddress] = useState<string>();
  const address = addressOf(imageUrl);
  // Runs on the press in, so the page is selected before the release, and again on the press
  // itself; `onSelect` has to bear a second call for the same page.
  const select = () => onSelect(pageId);
  // A footer that was held long enough to drag its page opens no menu when it is let go.
  const isFooterDisabled = !isCurrent || isMenuOpen || isDragged;

  // A disabled footer also gets `pointerEvents` of none, so that a press on it reaches the
  // picture's button beneath. The dot appears on the marked page alone, while `isActive` holds for
  // the recording.
  return (
    <View style={[isMarked && styles.marked, isDragged && styles.dragged]}>
      <View style={styles.page}>
        <Button
          ref={ref}
          testID=":select-page"
          accessibilityLabel={`View Page ${index + 1}`}
          aria-current={isCurrent ? 'page' : undefined}
          onPressIn={select}
          onPress={select}
          style={[styles.frame, isDragged && styles.grabbing]}
          hoverStyle={styles.frameHover}
        >
          <Image
            source={address === failedAddress ? null : address}
            style={styles.picture}
            onError={({ nativeEvent }) => {
              // The next render sets the source to null, so the image doesn't go on with an
              // address that has just failed.
              setFailedAddress(address);
              logging.error('Error loading composite image', {
                itemId,
                itemPageId: pageId,
                assetUrl: address,
                imageErrorMessage: nativeEvent.error,
                origin: 'Creative tools page drawer',
              });
            }}
          />
          {isMarked && recordingState?.isActive() && <View style={styles.recordingDot} />}
        </Button>
        <Button
          testID=":page-actions"
          accessibilityLabel="Page Options"
          hitSlop={FOOTER_HIT_SLOP}
          isDisabled={isFooterDisabled}
          pointerEvents={isFooterDisabled ? 'none' : 'auto'}
          onPress={onOpenMenu}
          style={styles.footer}
          hoverStyle={styles.footerLit}
          activeStyle={styles.footerLit}
        >
          <Text style={styles.number}>{index + 1}</Text>
          {isCurrent && (
            <Image
              resizeMode="contain"
              source={Images.Icons.three_dots_black}
              style={styles.dots}
            />
          )}
        </Button>
      </View>
    </View>
  );
});
