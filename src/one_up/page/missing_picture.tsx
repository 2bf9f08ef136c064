import { BasicButtonStyles } from '../../library/buttons/basic_button_styles';
import { Button } from '../../library/buttons/button';
import { ErrorWithIcon } from '../../library/status/error_with_icon';
import { Colors } from '../../library/style/colors';
import { StyleSheet } from '../../library/style/discrete';
import { Text } from '../../library/views/text';
import { View } from '../../library/views/view';
import { useNetworkConnection } from '../../services/containers/network_connection_container';

/** What the message takes of the view's height where it may not lie over anything. */
export const MISSING_PICTURE_HEIGHT = 110;

const styles = StyleSheet.create({
  message: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    // Between the paging buttons. A card too narrow for those leaves its width to the text.
    paddingHorizontal: 'clamp(0px, 50% - 60px, 50px)',
  },
  atLowerEdge: { top: 'auto', height: MISSING_PICTURE_HEIGHT, paddingHorizontal: 0 },
  retry: {
    alignItems: 'center',
    backgroundColor: Colors.white,
    borderColor: Colors.border,
    borderRadius: 100,
    borderWidth: 1,
    height: 40,
    justifyContent: 'center',
    paddingHorizontal: 16,
  },
  retryText: { color: Colors.black, fontSize: 14, fontWeight: 'bold' },
});

interface MissingPictureProps {
  /** Without an address there is nothing to try. */
  hasAddress: boolean;
  /** Leaves the rest of the view to the page's controls. */
  isAtLowerEdge: boolean;
  /** Only for the page that is in view. */
  onRetry: (() => void) | undefined;
}

/** Says why a page has no picture, and offers to try again. */
export function MissingPicture({ hasAddress, isAtLowerEdge, onRetry }: MissingPictureProps) {
  const [isOnline] = useNetworkConnection();
  const loadError =
    isOnline === false
      ? 'Check your internet connection. The picture will load when it is back.'
      : 'This picture could not be loaded.';
  return (
    <View pointerEvents="box-none" style={[styles.message, isAtLowerEdge && styles.atLowerEdge]}>
      <ErrorWithIcon error={hasAddress ? loadError : 'This page has no picture.'} />
      {hasAddress && onRetry && (
        <Button
          testID=":retry-picture"
          accessibilityLabel="Try Again"
          style={styles.retry}
          hoverStyle={BasicButtonStyles.hover}
          activeStyle={BasicButtonStyles.active}
          onPress={onRetry}
        >
          <Text style={styles.retryText}>Try Again</Text>
        </Button>
      )}
    </View>
  );
}
