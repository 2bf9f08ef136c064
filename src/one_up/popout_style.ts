import type { Style } from '../library/primitives/style';
import type { ButtonPosition } from './button_positions';
import { ZValue } from './page_layout';

/** How far a popout reaches beyond the outer edge of its button. */
const OVERLAP = 5;
const INSET = 10;

/** The box of what opens beside a button: the button stands on the end of it. */
export function getPopoutPositionStyle(
  width: number,
  { position, openLeft }: ButtonPosition,
  buttonSize: number,
): Style {
  const overlap = buttonSize / 2 + OVERLAP;
  return {
    position: 'absolute',
    left: openLeft ? position.x - width + overlap : position.x - overlap,
    top: position.y,
    transform: [{ translateY: '-50%' }],
    width,
    zIndex: ZValue.TOP_LAYER,
  };
}

/** The same for a text, which keeps clear of the button. */
export function getLinkDetailStyle(
  width: number,
  placement: ButtonPosition,
  buttonSize: number,
): Style {
  const [near, far] = [buttonSize + INSET, INSET];
  return {
    ...getPopoutPositionStyle(width, placement, buttonSize),
    paddingLeft: placement.openLeft ? far : near,
    paddingRight: placement.openLeft ? near : far,
  };
}
