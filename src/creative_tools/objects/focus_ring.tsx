/*
 * Turns an object's scaled position, size and angle into the style of an absolutely placed,
 * bordered view.
 */
import type { FabricObject } from 'fabric';
import { getScaledDimensions } from '../../canvas/engine/base/object_geometry';
import type { Style } from '../../library/primitives/style';
import type { ViewProps } from '../../library/primitives/view';
import { Colors } from '../../library/style/colors';
import { StyleSheet } from '../../library/style/discrete';
import { View } from '../../library/views/view';

const styles = StyleSheet.create({
  ring: {
    borderColor: Colors.primary,
    borderWidth: 2,
    position: 'absolute',
    shadowColor: Colors.mediumDarkGray,
    shadowRadius: 5,
  },
  unseen: { borderWidth: 0, shadowRadius: 0 },
});

export interface FocusRingProps extends Omit<ViewProps, 'style'> {
  fabricObject: FabricObject | null;
  hideBorder?: boolean;
}

/** A frame around an object, turned with it. Presses pass through. */
export function FocusRing({ fabricObject, hideBorder = false, ...props }: FocusRingProps) {
  // Later styles win, so hiding the border also drops the shadow's radius but keeps the place and
  // size of the box.
  const style = [styles.ring, getOverlayStyle(fabricObject), hideBorder && styles.unseen];
  return <View {...props} pointerEvents="none" style={style} />;
}

function getOverlayStyle(object: FabricObject | null): Style {
  // Without an object, or with one that is on no canvas, the view is still rendered, with zero
  // width and height.
  if (!object?.canvas) return { width: 0, height: 0 };
  const { x, y, width, height, angle } = getScaledDimensions(object);
  return { left: x, top: y, width, height, transform: [{ rotate: `${angle}deg` }] };
}
