/*
 * Styles shared by the buttons over a video, so that they keep one size, one round shape and one
 * shade when hovered or pressed.
 */
import { Colors } from '../../library/style/colors';
import { StyleSheet } from '../../library/style/discrete';

const centred = { alignItems: 'center', justifyContent: 'center' } as const;
const shade = { backgroundColor: Colors.transparentBlack20 };

/** The round buttons on a video. */
export const PlayerButtonStyles = StyleSheet.create({
  button: { ...centred, borderRadius: 15, height: 30, width: 30 },
  hover: shade,
  active: shade,
  picture: { height: '80%', width: '80%', resizeMode: 'contain' },
});
