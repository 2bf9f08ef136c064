import type { FabricObject } from 'fabric';
import type { ReactNode } from 'react';
import type { Style } from '../../../library/primitives/style';
import { StyleSheet } from '../../../library/style/discrete';
import { View } from '../../../library/views/view';
import {
  averagePosition,
  getAngleOfLine,
  getLength,
  getRotationalRelativeCoords,
  type Point,
} from '../../engine/base/fabric_coordinates';
import { getControlPoints } from '../../engine/base/object_geometry';

const styles = StyleSheet.create({
  box: {
    alignItems: 'center',
    flexDirection: 'row',
    justifyContent: 'center',
    position: 'absolute',
    userSelect: 'none',
    // Below the context menu.
    zIndex: 500,
  },
});

export interface ObjectOverlayProps {
  fabricObject: FabricObject;
  topLeft?: ReactNode;
  topRight?: ReactNode;
  bottomLeft?: ReactNode;
  bottomRight?: ReactNode;
  center?: ReactNode;
  /** Names the quarters after their place on the screen, however the object is turned. */
  relativeCorner?: boolean;
}

interface Box {
  center: Point;
  width?: number;
  height?: number;
  angle?: number;
}

/** A box over each quarter of an object, turned with it, and an upright one at its centre. Presses pass through. */
export function ObjectOverlay({ fabricObject, relativeCorner, ...contents }: ObjectOverlayProps) {
  const { tl, tr, br, bl, mt, mr, mb, ml } = getRotationalRelativeCoords(
    getControlPoints(fabricObject),
    relativeCorner ? fabricObject.angle : 0,
  );
  const boxes: Record<keyof typeof contents, Box> = {
    topLeft: getQuadrantDimensions(tl, ml, mt),
    topRight: getQuadrantDimensions(tr, mr, mt),
    bottomLeft: getQuadrantDimensions(bl, ml, mb),
    bottomRight: getQuadrantDimensions(br, mr, mb),
    center: { center: averagePosition([mt, mr, mb, ml]) },
  };
  return (Object.keys(boxes) as (keyof typeof boxes)[]).map(
    (name) =>
      contents[name] && (
        <View key={name} pointerEvents="none" style={[styles.box, placeOf(boxes[name])]}>
          {contents[name]}
        </View>
      ),
  );
}

/** The quarter at a corner. Its width runs along the side that is nearer the horizontal. */
function getQuadrantDimensions(corner: Point, midH: Point, midV: Point): Required<Box> {
  const steepness = (mid: Point) => Math.abs(getAngleOfLine(corner, mid));
  const [along, across] = steepness(midV) < steepness(midH) ? [midV, midH] : [midH, midV];
  return {
    center: averagePosition([midH, midV]),
    width: getLength(corner, along),
    height: getLength(corner, across),
    angle: getAngleOfLine(corner, along),
  };
}

function placeOf({ center, width, height, angle = 0 }: Box): Style {
  return {
    left: center.x,
    top: center.y,
    width,
    height,
    transform: [{ translateX: '-50%' }, { translateY: '-50%' }, { rotate: `${angle}deg` }],
  };
}
