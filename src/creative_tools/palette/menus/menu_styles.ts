import type { Style } from '../../../library/primitives/style';
import { Colors } from '../../../library/style/colors';

/** The white card that a menu is drawn on. Its owner places it. */
export const MENU_CARD: Style = {
  backgroundColor: Colors.white,
  borderRadius: 6,
  position: 'absolute',
  shadowColor: Colors.transparentBlack20,
  shadowRadius: 4,
};
