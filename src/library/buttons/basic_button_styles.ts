/*
 * Looks that buttons of several kinds lay over their own style: one grey shared by hover and
 * press, and a blue border that comes with or without a shadow.
 */
import { Colors } from '../style/colors';
import { StyleSheet } from '../style/discrete';

const grey = { backgroundColor: Colors.mediumGray, borderColor: Colors.border };
const blueBorder = { borderWidth: 2, borderColor: Colors.primary };

export const BasicButtonStyles = StyleSheet.create({
  hover: grey,
  active: grey,
  textHover: { color: Colors.black },
  textActive: { color: Colors.black },
  darkGrayShadow: { shadowColor: Colors.darkGray, shadowRadius: 5 },
  blueShadow: { ...blueBorder, shadowColor: Colors.transparentBlack30, shadowRadius: 10 },
  blueBorder,
});
