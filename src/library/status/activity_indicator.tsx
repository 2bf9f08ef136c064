/*
 * Draws a circle from borders alone and spins it inside a centring view. That outer view takes the
 * caller's style and props, which may also replace the progress bar role and the label; the ring
 * itself follows only `size` and `color`.
 */
import { SPIN } from '../primitives/animations';
import type { ViewProps } from '../primitives/view';
import { Colors } from '../style/colors';
import { View } from '../views/view';

const DIAMETERS = { small: 20, large: 36 };

export interface ActivityIndicatorProps extends ViewProps {
  size?: keyof typeof DIAMETERS | number;
  color?: string;
}

/** A ring with a gap that goes round while something takes its time. */
export function ActivityIndicator({
  size = 'small',
  color = Colors.primary,
  style,
  ...props
}: ActivityIndicatorProps) {
  const diameter = typeof size === 'number' ? size : DIAMETERS[size];
  // The border is a tenth of the diameter but at least 2: 36 gives 3.6, while 10 still gives 2.
  // The transparent top border makes the gap.
  const ring = {
    width: diameter,
    height: diameter,
    borderRadius: diameter,
    ...{
      borderWidth: Math.max(2, diameter / 10),
      borderColor: color,
      borderTopColor: 'transparent',
    },
  };
  return (
    <View
      accessibilityRole="progressbar"
      accessibilityLabel="Loading"
      {...props}
      style={[{ alignItems: 'center', justifyContent: 'center' }, style]}
    >
      <View style={[ring, SPIN]} />
    </View>
  );
}
