import { Colors } from '../style/colors';
import { StyleSheet } from '../style/discrete';

/** The buttons of dialogs. */
export const ModalButtonStyles = StyleSheet.create({
  button: {
    alignItems: 'center',
    borderRadius: 5,
    flexDirection: 'row',
    justifyContent: 'center',
    paddingVertical: 10,
  },
  text: { color: Colors.white },
  primary: { backgroundColor: Colors.primary },
  primaryHover: { backgroundColor: Colors.primaryDark },
  danger: { backgroundColor: Colors.alert },
  dangerHover: { backgroundColor: Colors.alertDark },
  secondary: { backgroundColor: Colors.white, borderColor: Colors.border, borderWidth: 1 },
  secondaryHover: { backgroundColor: Colors.mediumGray },
});
