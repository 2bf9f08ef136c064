import { clamp } from '../../library/clamp';
import type { Style } from '../../library/primitives/style';
import { ZValue } from '../page/page_layout';
import type { Box } from '../page/picture_fit';
import type { ButtonPosition } from './button_positions';

/** Where a button stands, and with it what pops out of it. */
export interface PopoutPlacement extends ButtonPosition {
  /** How far down from beside the button's middle. */
  popoutShift: number;
}

/** How far a popout reaches beyond the outer edge of its button. */
const OVERLAP = 5;
const INSET = 10;
/** From its middle, a popout needs this much room above and below. */
const REACH = 30;

/** The shift that keeps a popout inside the view, in the middle of which the picture lies. */
export function shiftIntoView(y: number, picture: Box): number {
  const highest = REACH - picture.top;
  const lowest = picture.height + picture.top - REACH;
  return clamp(y, highest, lowest) - y;
}

/** The box of what opens beside a button: the button stands on the end of it. */
export function getPopoutPositionStyle(
  width: number,
  { position, openLeft, popoutShift }: PopoutPlacement,
  buttonSize: number,
): Style {
  const overlap = buttonSize / 2 + OVERLAP;
  return {
    position: 'absolute',
    left: openLeft ? position.x - width + overlap : position.x - overlap,
    top: position.y + popoutShift,
    transform: [{ translateY: '-50%' }],
    width,
    zIndex: ZValue.TOP_LAYER,
  };
}

/** The same for a text, which keeps clear of the button. */
export function getLinkDetailStyle(
  width: number,
  placement: PopoutPlacement,
  buttonSize: number,
): Style {
  const [near, far] = [buttonSize + INSET, INSET];
  return {
    ...getPopoutPositionStyle(width, placement, buttonSize),
    paddingLeft: placement.openLeft ? far : near,
    paddingRight: placement.openLeft ? near : far,
  };
}
