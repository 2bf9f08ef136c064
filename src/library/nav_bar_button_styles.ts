/*
 * Builds the styles of round navigation bar buttons for each state, on light bars and on dark
 * ones, from one shared shape in three sizes and three colourings.
 */
import { Colors } from './colors';
import { type SizedStyle, StyleSheet } from './discrete';

const square = (side: number) => ({ width: side, height: side });

/**
 * The radius is more than half of the largest side, 40, so every size comes out as a circle.
 */
const button: SizedStyle = {
  alignItems: 'center',
  borderRadius: 100,
  borderWidth: 1,
  justifyContent: 'center',
  small: square(30),
  medium: square(35),
  large: square(40),
};

/**
 * Also serves as the look of disabled buttons, on both kinds of bar.
 */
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
  icon: { small: square(20), medium: square(25), large: square(30) },
});
