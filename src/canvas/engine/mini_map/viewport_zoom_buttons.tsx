/*
 * Shows a button for zooming in and one for zooming out, and passes each press to the matching
 * callback. It keeps no state: the zoom comes from the parent and decides which button is off, so
 * a press has an effect here only once the parent hands down a new zoom.
 */
import { ImageButton } from '../../../library/buttons/image_button';
import { NavBarButtonStyles } from '../../../library/buttons/nav_bar_button_styles';
import { Images } from '../../../library/pictures/images';
import { StyleSheet } from '../../../library/style/discrete';
import { View } from '../../../library/views/view';
import { ZOOM_LEVELS } from '../page/canvas_viewport_manager';

const styles = StyleSheet.create({
  column: { justifyContent: 'space-around' },
  area: { flexGrow: 1, justifyContent: 'center', padding: 4 },
  largeButton: { width: 30, height: 30 },
  largeIcon: { width: 20, height: 20 },
  smallButton: { width: 24, height: 24 },
  smallIcon: { width: 16, height: 16 },
});

interface ZoomButtonsProps {
  zoom: number;
  isLarge: boolean;
  /**
   * Turns both buttons off whatever the zoom is. Otherwise zooming in ends at the highest level
   * and zooming out at the lowest.
   */
  isDisabled: boolean;
  onZoomIn: () => void;
  onZoomOut: () => void;
}

export function ZoomButtons({ zoom, isLarge, isDisabled, onZoomIn, onZoomOut }: ZoomButtonsProps) {
  const size = isLarge ? styles.largeButton : styles.smallButton;
  // Shared, so that a change of size or state style reaches both buttons alike. The size stands
  // last in each list, after the style for the state.
  const look = {
    paddingStyle: styles.area,
    style: [NavBarButtonStyles.default, size],
    hoverStyle: [NavBarButtonStyles.hover, size],
    activeStyle: [NavBarButtonStyles.active, size],
    disabledStyle: [NavBarButtonStyles.disabled, size],
    imageProps: { style: isLarge ? styles.largeIcon : styles.smallIcon },
  };
  return (
    <View style={styles.column}>
      <ImageButton
        {...look}
        testID=":zoom-in-button"
        accessibilityLabel="Zoom in"
        imageSrc={Images.Icons.zoom_in_black}
        imageDisabledSrc={Images.Icons.zoom_in_disabled}
        isDisabled={isDisabled || zoom >= Math.max(...ZOOM_LEVELS)}
        onPress={() => onZoomIn()}
      />
      <ImageButton
        {...look}
        testID=":zoom-out-button"
        accessibilityLabel="Zoom out"
        imageSrc={Images.Icons.zoom_out_black}
        imageDisabledSrc={Images.Icons.zoom_out_disabled}
        isDisabled={isDisabled || zoom <= Math.min(...ZOOM_LEVELS)}
        onPress={() => onZoomOut()}
      />
    </View>
  );
}
