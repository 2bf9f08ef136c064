import {
  averagePosition,
  getLength,
  getReducedAngle,
  getRotationalRelativeCoords,
  type RectangularCoords,
} from '../../canvas/engine/base/fabric_coordinates';
import { DiscreteButtonSizes } from '../../library/buttons/creative_tool_button_styles';
import type { Style } from '../../library/primitives/style';
import { DiscreteDimensionsContext, type SizeName } from '../../library/style/discrete';
import type { ClickMapArea } from './feed_item_record';
import { type Box, fitPicture, type Size } from './picture_fit';

/** Where a page's picture lies in its view, and what follows from that for the controls over it. */
export interface PageLayout {
  picture: Box;
  /** Screen pixels for each pixel of the picture. */
  scale: number;
  viewWidth: number;
  sizeClass: SizeName;
  buttonSize: number;
}

export function layOutPage(pictureSize: Size, view: Size): PageLayout {
  const { scale, ...picture } = fitPicture(pictureSize, view);
  const { fromWidth, getBestVariantForSize } = DiscreteDimensionsContext;
  const sizeClass = fromWidth(view.width);
  const buttonSize = getBestVariantForSize(DiscreteButtonSizes.OBJECT, sizeClass);
  return { picture, scale, viewWidth: view.width, sizeClass, buttonSize };
}

/** The layers over the picture: outlines, buttons at rest, and whatever is in use. */
export const ZValue = { BOTTOM_LAYER: 1, MIDDLE_LAYER: 2, TOP_LAYER: 3 } as const;

/** Lets what a box holds share the layers of what is around the box. */
export const SHARED_LAYERS = { zIndex: 'auto' } as const satisfies Style;

/** An area as it is seen: turned by no more than 45 degrees, with its corners named after that. */
export function seenArea({ coords, angle }: ClickMapArea, scale: number) {
  const corners = getRotationalRelativeCoords(coords, angle);
  const seenAngle = getReducedAngle(angle);
  return { corners, angle: seenAngle, outline: boxAround(corners, seenAngle, scale) };
}

/** The box of an area in its own directions, for what is turned with it. */
export const turnedBoxOf = ({ coords, angle }: ClickMapArea, scale: number) =>
  boxAround(coords, angle, scale);

function boxAround({ tl, tr, br, bl }: RectangularCoords, angle: number, scale: number) {
  const center = averagePosition([tl, br]);
  const width = getLength(tl, tr) * scale;
  const height = getLength(tl, bl) * scale;
  return {
    position: 'absolute',
    left: center.x * scale - width / 2,
    top: center.y * scale - height / 2,
    width,
    height,
    transform: [{ rotate: `${angle}deg` }],
  } as const satisfies Style;
}
