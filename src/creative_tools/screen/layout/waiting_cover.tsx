import { Modal } from '../../../library/dialogs/modal';
import { ActivityIndicator } from '../../../library/status/activity_indicator';
import { Colors } from '../../../library/style/colors';
import { StyleSheet } from '../../../library/style/discrete';

const styles = StyleSheet.create({
  clear: { backgroundColor: 'transparent' },
  disc: { backgroundColor: Colors.white, borderRadius: 30, padding: 12 },
});

/** Keeps every press and key from the tool while it shows one page after the other. */
export const WaitingCover = () => (
  <Modal backdropStyle={styles.clear}>
    <ActivityIndicator size="large" style={styles.disc} />
  </Modal>
);
