import type { StyleValue } from '../primitives/style';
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

/** "light" is for a dark bar. */
export type ForegroundMotif = 'light' | 'dark';

/** The styles of a button of the bar by status, with `own` on top of each. */
export function navBarButtonStyleProps(motif: ForegroundMotif | undefined, own?: StyleValue) {
  const styles = NavBarButtonStyles;
  const isLight = motif === 'light';
  return {
    style: [isLight ? styles.defaultLight : styles.default, own],
    hoverStyle: [isLight ? styles.hoverLight : styles.hover, own],
    activeStyle: [isLight ? styles.activeLight : styles.active, own],
    disabledStyle: [isLight ? styles.disabledLight : styles.disabled, own],
  };
}
