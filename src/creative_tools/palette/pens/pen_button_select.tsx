/*
 * Lays out the available pens as a single-choice row and moves each one up or down to show its
 * state. The parent owns the selection: presses and hovers are reported with the pen's type, and
 * the new pen comes back as a prop. Each option wraps a PenSvg, which does the colouring.
 */
import { memo } from 'react';
import { ButtonSelect, ButtonSelectOption } from '../../../library/buttons/button_select';
import { StyleSheet } from '../../../library/style/discrete';
import { View } from '../../../library/views/view';
import { slideTo } from '../slide';
import { PenSvg } from './pen_svg';
import { getAvailablePens, type PenSettingsMap, Pens, type PenType } from './pens';

const RISE_MS = 120;

/**
 * A larger y puts a pen lower. All moves last equally long, so one pen sinks as fast as the next
 * one rises.
 */
const styles = StyleSheet.create({
  // The row's box clips a focus ring that is drawn around the pen.
  pen: { alignItems: 'center', borderRadius: 10, flex: 1, outlineOffset: -2 },
  lowered: slideTo({ y: 20 }, RISE_MS),
  raised: slideTo({}, RISE_MS),
  peeking: slideTo({ y: -10 }, RISE_MS),
});

export interface PenButtonSelectProps {
  pen: PenType;
  pens: PenSettingsMap;
  onPress: (pen: PenType) => void;
  onHover: (pen: PenType) => void;
  shouldShowHandTool: boolean;
  shouldShowPointerTool: boolean;
  /**
   * Here this only changes the places of the single pens; PenPicker moves the row as a whole.
   */
  duckPens: boolean;
  hasFullScreenTabletAspectRatio: boolean;
}

/** The row of pens. The selected one stands out of it, unless the whole row is ducked. */
export const PenButtonSelect = memo(function PenButtonSelect({
  pen,
  pens,
  onPress,
  onHover,
  shouldShowHandTool,
  shouldShowPointerTool,
  duckPens,
  hasFullScreenTabletAspectRatio,
}: PenButtonSelectProps) {
  // In a normal row with the pencil selected, the pencil is at 0 and the others are at 20 until a
  // hover lifts them to 0. In a ducked row all are at 0, and a hover lifts any but the pencil to
  // -10.
  return (
    <View accessibilityRole="region" accessibilityLabel="Pen chooser">
      <ButtonSelect
        testID=":pen-select"
        accessibilityLabel="Pen chooser"
        value={pen}
        onChange={onPress}
        onHover={onHover}
      >
        {getAvailablePens(shouldShowHandTool, shouldShowPointerTool).map((type) => (
          <ButtonSelectOption
            key={type}
            value={type}
            testID={Pens[type].testID}
            accessibilityLabel={Pens[type].label}
            style={[styles.pen, duckPens ? styles.raised : styles.lowered]}
            activeStyle={styles.raised}
            hoverStyle={duckPens && type !== pen ? styles.peeking : styles.raised}
          >
            <PenSvg
              type={type}
              fill={pens[type].color}
              selected={type === pen}
              hasFullScreenTabletAspectRatio={hasFullScreenTabletAspectRatio}
            />
          </ButtonSelectOption>
        ))}
      </ButtonSelect>
    </View>
  );
});
