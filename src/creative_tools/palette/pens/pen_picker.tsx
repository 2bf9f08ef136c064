/*
 * Combines the row of pens with a popover of sizes, and decides when each is in view. The selected
 * pen, its size and all settings belong to the parent; kept here are only whether the popover is
 * open and the measured positions that centre it. Presses and hovers in the row come back through
 * pressPen and hoverPen. Touches are watched around the row, and one that did not start on it
 * slides the pens away.
 */
import { memo, useCallback, useEffect, useEffectEvent, useState } from 'react';
import { useBackKey } from '../../../library/back_key';
import { TO_THE_EDGE } from '../../../library/input/hit_slop';
import { OutsideClickHandler } from '../../../library/input/outside_click_handler';
import { TouchTracker } from '../../../library/input/touch_tracker';
import type { StyleValue } from '../../../library/primitives/style';
import { StyleSheet } from '../../../library/style/discrete';
import { MeasuredView } from '../../../library/views/measured';
import { View } from '../../../library/views/view';
import { SLIDE_BACK_MS, SLIDE_OUT_MS, slideTo } from '../slide';
import { PenButtonSelect } from './pen_button_select';
import { PenSizeSelect } from './pen_size_select';
import { getAvailablePens, type PenSettingsMap, Pens, type PenType } from './pens';
import { popoverOffset } from './popover_offset';

/**
 * Reach of the touch area to the left and right of the row. Downward it extends to the edge.
 */
const HIDE_PENS_ON_DRAWING_DISTANCE_PIXELS = 20;

/**
 * Also limits the popover's width: in an area 400 wide it may take up 400 - 2 * 5 = 390.
 */
const POPOVER_MARGIN = 5;

/**
 * The places ducked and hidden shift the whole row downward inside rowBox, which clips what leaves
 * it. They add to the place that PenButtonSelect gives each pen: in medium, a ducked row at 50
 * holds pens at 0.
 */
const styles = StyleSheet.create({
  picker: { height: 85, justifyContent: 'flex-end' },
  popover: { alignSelf: 'center', marginVertical: POPOVER_MARGIN },
  // Not "hidden": the browser would scroll that to a pen that gets the focus.
  rowBox: {
    overflow: 'clip',
    small: { height: 75 },
    medium: { height: 85 },
    large: { height: 95 },
  },
  tracker: { overflow: 'visible' },
  visible: slideTo({}, SLIDE_BACK_MS),
  ducked: { small: slideTo({ y: 25 }, SLIDE_OUT_MS), medium: slideTo({ y: 50 }, SLIDE_OUT_MS) },
  hidden: { small: slideTo({ y: 60 }, SLIDE_OUT_MS), medium: slideTo({ y: 100 }, SLIDE_OUT_MS) },
});

export interface PenPickerProps {
  pen: PenType;
  /** Of the selected pen. */
  size: number;
  pens: PenSettingsMap;
  onPenChange: (pen: PenType) => void;
  onPenSizeChange: (size: number) => void;
  onEraseAll: () => void;
  onPenPickerSizeChange?: (width: number, height: number) => void;
  /** Of the area that the picker stands in. */
  dimensions: { width: number; height: number };
  shouldShowHandTool: boolean;
  shouldShowPointerTool: boolean;
  /** Presses between the pens reach the canvas. */
  allowInteractionBehindPens?: boolean;
  /** The pens sit lower, to uncover what lies under them. */
  duckPens?: boolean;
  hasFullScreenTabletAspectRatio: boolean;
  style?: StyleValue;
}

/** The row of pens, with the sizes of the selected one above it. It makes way for a stroke that comes near. */
export const PenPicker = memo(function PenPicker({
  pen,
  size,
  pens,
  onPenChange,
  onPenSizeChange,
  onEraseAll,
  onPenPickerSizeChange,
  dimensions,
  shouldShowHandTool,
  shouldShowPointerTool,
  allowInteractionBehindPens = false,
  duckPens = false,
  hasFullScreenTabletAspectRatio,
  style,
}: PenPickerProps) {
  const [showPenSizeSelect, setShowPenSizeSelect] = useState(false);
  // Zero until the first measurement arrives; a new one renders again with the right offset.
  const [picker, setPicker] = useState({ pageX: 0, width: 0 });
  // Keeps the last measured width while the popover is closed, so the next opening starts from
  // that value until it is measured anew.
  const [popoverWidth, setPopoverWidth] = useState(0);
  const closePopover = () => setShowPenSizeSelect(false);
  const { sizes } = Pens[pen];
  useBackKey(closePopover, showPenSizeSelect);

  const pressPen = useCallback(
    (pressed: PenType) => {
      // Pressing the selected pen again is no change, so the parent is not called for it.
      if (pressed !== pen) onPenChange(pressed);
      // Only a second press on the selected pen opens its sizes. The hand and the pointer have
      // none, so pressing them again opens nothing.
      const togglesPopover = pressed === pen && Pens[pen].sizes.length > 0;
      // The updater form reads the current state, which keeps showPenSizeSelect out of the
      // dependencies. For a newly chosen pen the result is false, so an open popover closes.
      setShowPenSizeSelect((isOpen) => togglesPopover && !isOpen);
    },
    [pen, onPenChange],
  );
  const hoverPen = useCallback(
    (hovered: PenType) => {
      // The popover belongs to the selected pen; hovering over that one leaves it open.
      if (hovered !== pen) setShowPenSizeSelect(false);
    },
    [pen],
  );

  // An effect event sees the latest pen and onPenChange without making them dependencies. The
  // effect below therefore runs on mount and when the flag changes, not on every change of pen.
  const leavePointer = useEffectEvent(() => {
    if (pen === 'pointer') onPenChange('pen');
  });
  useEffect(() => {
    // When the pointer tool is withdrawn while in use, the row no longer contains the selected
    // pen, so the choice moves to 'pen'.
    if (!shouldShowPointerTool) leavePointer();
  }, [shouldShowPointerTool]);

  // Must be the same list that PenButtonSelect renders, or the popover would point at the wrong
  // pen. With both tools shown 'pen' has index 2 of 7; without the hand it has index 1 of 6.
  const offered = getAvailablePens(shouldShowHandTool, shouldShowPointerTool);
  const offset = popoverOffset({
    pageWidth: dimensions.width,
    picker,
    popoverWidth,
    penIndex: offered.indexOf(pen),
    penCount: offered.length,
  });
  const eraseAll = () => {
    closePopover();
    onEraseAll();
  };
  // Used only while no touch hides the row; hiding takes precedence over ducking.
  const restingPlace = duckPens ? styles.ducked : styles.visible;

  return (
    <MeasuredView
      pointerEvents="box-none"
      style={style}
      onMeasure={({ pageX, width, height }) => {
        // The page position and width feed the popover's offset, while the parent is told the
        // width and height.
        setPicker({ pageX, width });
        onPenPickerSizeChange?.(width, height);
      }}
    >
      <OutsideClickHandler
        pointerEvents="box-none"
        style={styles.picker}
        disabled={!showPenSizeSelect}
        onOutsideClick={closePopover}
      >
        {showPenSizeSelect && sizes.length > 0 && (
          <MeasuredView
            pointerEvents="box-none"
            style={[
              styles.popover,
              { left: offset, maxWidth: dimensions.width - 2 * POPOVER_MARGIN },
            ]}
            onMeasure={({ width }) => setPopoverWidth(width)}
          >
            <PenSizeSelect
              sizes={sizes}
              size={size}
              color={pens[pen].color}
              onSizeChange={(chosen) => {
                // Choosing a size ends the popover's job, so it closes before the parent hears of
                // the size.
                closePopover();
                onPenSizeChange(chosen);
              }}
              extraAction={
                pen === 'eraser'
                  ? { text: 'Erase Drawing', testID: ':erase-all', onPress: eraseAll }
                  : undefined
              }
            />
          </MeasuredView>
        )}
        <View pointerEvents="box-none" style={styles.rowBox}>
          <TouchTracker
            dimensions={dimensions}
            hitSlopLeft={HIDE_PENS_ON_DRAWING_DISTANCE_PIXELS}
            hitSlopRight={HIDE_PENS_ON_DRAWING_DISTANCE_PIXELS}
            hitSlopBottom={TO_THE_EDGE}
            style={styles.tracker}
          >
            {(isTouched, isTouchTarget) => {
              // A touch that began on the row itself must not hide it, or the pens would slide
              // away from under the finger that presses them.
              const isHidden = isTouched && !isTouchTarget;
              // With 'none' on this view the gaps between the pens let presses through. The
              // drawings set pointerEvents to 'auto' again in PenSvg, so a pen itself can still be
              // hit.
              return (
                <View
                  pointerEvents={isHidden || allowInteractionBehindPens ? 'none' : 'auto'}
                  style={isHidden ? styles.hidden : restingPlace}
                >
                  <PenButtonSelect
                    {...{ pen, pens, shouldShowHandTool, shouldShowPointerTool, duckPens }}
                    hasFullScreenTabletAspectRatio={hasFullScreenTabletAspectRatio}
                    onPress={pressPen}
                    onHover={hoverPen}
                  />
                </View>
              );
            }}
          </TouchTracker>
        </View>
      </OutsideClickHandler>
    </MeasuredView>
  );
});
