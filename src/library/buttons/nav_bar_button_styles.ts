import { Colors } from '../style/colors';
import { type SizedStyle, StyleSheet } from '../style/discrete';
import { squares } from '../style/squares';

const button: SizedStyle = {
  alignItems: 'center',
  borderRadius: 100,
  borderWidth: 1,
  justifyContent: 'center',
  ...squares({ small: 30, medium: 35, large: 40 }),
};

const plain = { ...button, backgroundColor: Colors.transparent, borderColor: Colors.border };
const dark = { ...button, backgroundColor: Colors.transparentBlack20 };
const red = { ...button, backgroundColor: Colors.darkRed, borderColor: Colors.white };

/** The styles named "Light" are for dark bars. */
export const NavBarButtonStyles = StyleSheet.create({
  default: plain,
  defaultLight: { ...plain, borderColor: Colors.white },
  hover: dark,
  hoverLight: red,
  active: dark,
  activeLight: red,
  disabled: plain,
  disabledLight: plain,
  icon: squares({ small: 20, medium: 25, large: 30 }),
});
