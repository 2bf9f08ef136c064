/*
 * Lays out a camera screen around a preview that the caller supplies. The camera's state decides
 * what lies over the preview: a spinner until the stream has started, then the shutters and the
 * space key. The props that are not used here go on to the navigation bar unchanged.
 */
import type { ReactNode } from 'react';
import { Hotkeys } from '../../library/input/hotkeys';
import type { StyleValue } from '../../library/primitives/style';
import { ActivityIndicator } from '../../library/status/activity_indicator';
import { StyleSheet } from '../../library/style/discrete';
import { Screen } from '../../library/views/screen';
import { View } from '../../library/views/view';
import { PhotoCameraButton, VideoCameraButton } from './camera_buttons';
import { CameraNavBar, type CameraNavBarProps } from './camera_nav_bar';

const styles = StyleSheet.create({
  body: { flex: 1, overflow: 'hidden' },
  shutters: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    flexDirection: 'row',
    justifyContent: 'space-between',
    padding: 16,
  },
  bottomShutter: { alignSelf: 'flex-end' },
});

interface CameraLayoutProps extends CameraNavBarProps {
  /**
   * Goes no further than the shutter press. Flipping the preview itself is up to whoever passes
   * the children.
   */
  isMirrored?: boolean;
  style?: StyleValue;
  /** The preview. */
  children: ReactNode;
}

/** The bar, the preview, and a shutter for either thumb and one below. */
export function CameraLayout({ isMirrored = false, style, children, ...bar }: CameraLayoutProps) {
  const { camera } = bar;
  // Shared by the three buttons and the space key, so that a photo gets the same mirroring
  // whichever of them is used.
  const press = () => camera.pressShutter(isMirrored);
  // One element, placed three times below. React mounts each place separately, so the buttons
  // share their props but no state.
  const shutter = camera.isVideoCamera ? (
    <VideoCameraButton recordingState={camera.recordingState} onPress={press} />
  ) : (
    <PhotoCameraButton onPress={press} />
  );
  return (
    <Screen style={style}>
      <CameraNavBar {...bar} />
      <View style={styles.body}>
        {/* A touch would pause the player, and freeze the preview. */}
        <View inert pointerEvents="none" style={StyleSheet.absoluteFill}>
          {children}
        </View>
        {camera.videoStreamStarted ? (
          <Hotkeys keyName="space" preventDefault onKeyDown={press}>
            <View style={styles.shutters}>
              {shutter}
              <View style={styles.bottomShutter}>{shutter}</View>
              {shutter}
            </View>
          </Hotkeys>
        ) : (
          <ActivityIndicator size={50} style={StyleSheet.absoluteFill} />
        )}
      </View>
    </Screen>
  );
}
