/*
 * Draws progress as two coloured views side by side in an absolutely positioned strip, which share
 * its width through `flexGrow`.
 */
import type { StyleValue } from '../primitives/style';
import { StyleSheet } from '../style/discrete';
import { View } from '../views/view';

const styles = StyleSheet.create({
  bar: {
    alignItems: 'stretch',
    bottom: 0,
    flexDirection: 'row',
    height: 6,
    justifyContent: 'flex-start',
    position: 'absolute',
    width: '100%',
  },
});

export interface ProgressBarProps {
  /** From 0 to 1. */
  progress: number;
  progressColor: string | undefined;
  fillColor: string | undefined;
  style?: StyleValue;
}

/** Lies along the lower edge of its parent. */
export function ProgressBar({ progress, progressColor, fillColor, style }: ProgressBarProps) {
  // The two shares add up to 1 and so fill the strip: a progress of 0.25 gives 0.25 and 0.75.
  // Outside 0 to 1 one share would be negative, which CSS does not accept.
  return (
    <View style={[styles.bar, style]}>
      <View style={{ flexGrow: progress, backgroundColor: progressColor }} />
      <View style={{ flexGrow: 1 - progress, backgroundColor: fillColor }} />
    </View>
  );
}
