/*
 * Connects React to the `ToolScreen` object that holds the tool's state. The object is made at
 * mounting; after each render it is handed the latest props and size, and its store state drives
 * the rendering. Start-up and the return from the camera begin at mounting, and unmounting ends
 * the object's work. Events of the window, the page and the viewport become calls on it, and the
 * parts of the layout get it together with the state and the props.
 */
import { use, useEffect, useImperativeHandle, useLayoutEffect, useRef, useState } from 'react';
import { useViewportEvent } from '../../canvas/engine/page/viewport_events';
import { usePageEvent } from '../../library/event_dispatcher';
import { useStoreState } from '../../library/external_store';
import { listen } from '../../library/primitives/listen';
import { Colors } from '../../library/style/colors';
import { DiscreteDimensionsContext, StyleSheet } from '../../library/style/discrete';
import { View } from '../../library/views/view';
import { WithAccount } from '../../services/containers/account_container';
import { WithFeatureFlags } from '../../services/containers/feature_flags_container';
import { WithLogging } from '../../services/containers/logging_container';
import { WithNetworkConnection } from '../../services/containers/network_connection_container';
import { ScreenRecordingStateContainer } from '../../services/containers/screen_recording_state_container';
import { DEVICE_LOST } from '../recording/devices/media_devices';
import { CaptionSheet } from './captions/caption_sheet';
import type { ConnectedScreenProps } from './drawing_tool_screen_props';
import { CanvasArea } from './layout/canvas_area';
import { MainNavigation } from './layout/main_navigation';
import { PageNavigation } from './layout/page_navigation';
import { Popovers } from './layout/popovers';
import { ScreenKeys } from './layout/screen_keys';
import { WaitingCover } from './layout/waiting_cover';
import { resumeAfterCamera } from './recording/camera_detour';
import { handleThumbnailChanged } from './saving/page_pictures';
import { createHandle } from './screen_handle';
import { startUp } from './start_up';
import { ToolScreen } from './tool_screen';
import { isInitialized } from './tool_state';

const styles = StyleSheet.create({
  screen: { flex: 1 },
  drawingArea: { backgroundColor: Colors.white, flex: 1, flexDirection: 'row', overflow: 'hidden' },
});

function ConnectedScreen(props: ConnectedScreenProps) {
  const { size } = use(DiscreteDimensionsContext);
  // The initializer runs at mounting, so this gets the first props; later ones arrive through
  // `update`.
  const [screen] = useState(() => new ToolScreen(props, size));
  const state = useStoreState(screen);
  const element = useRef<HTMLDivElement>(null);

  // Without a dependency list this runs after each render. It stands before the start-up effect,
  // as effects run in order and `startUp` must find the current props.
  useLayoutEffect(() => screen.update(props, size));
  useImperativeHandle(props.ref, () => createHandle(screen), [screen]);
  // Neither call is waited for, so `resumeAfterCamera` begins while `startUp` may still be at
  // work.
  useLayoutEffect(() => {
    void startUp(screen);
    void resumeAfterCamera(screen);
    return () => screen.unmount();
  }, [screen]);

  useViewportEvent('drawing:thumbnail:changed', (pictures) =>
    handleThumbnailChanged(screen, pictures),
  );
  usePageEvent(DEVICE_LOST, () => screen.recording.stop());
  // The window hears typing in other fields too, so writing is reported just while a caption draft
  // exists or a label is being edited. `visibilitychange` comes on hiding and on showing, so
  // `flushAutosave` runs on both.
  useEffect(() => {
    const flush = () => screen.flushAutosave();
    const input = () => {
      const isWriting = screen.captionDraft || screen.view?.activeLabelIsEditing();
      if (isWriting) screen.autosave.reportWriting();
    };
    return listen(window, { input, pagehide: flush, visibilitychange: flush });
  }, [screen]);
  // React registers its own wheel handlers as passive, where `preventDefault` does nothing, so the
  // element is listened to directly.
  useEffect(() => listen(element.current as HTMLElement, { wheel: preventBrowserZoom }), []);
  useEffect(() => listen(window, { dragover: refuseDrop, drop: refuseDrop }, false), []);

  const parts = { screen, state, toolProps: props };
  return (
    <View ref={element} style={styles.screen}>
      <ScreenRecordingStateContainer screenRecordingState={state.recordingState}>
        <ScreenKeys {...parts} />
        <MainNavigation {...parts} />
        <View style={styles.drawingArea}>
          <CanvasArea {...parts} />
          {state.showAllTools && isInitialized(state) && <PageNavigation {...parts} />}
        </View>
        <Popovers {...parts} />
        <CaptionSheet {...parts} />
        {state.isTakingPictures && <WaitingCover />}
      </ScreenRecordingStateContainer>
    </View>
  );
}

/** Track pads report a pinch as the wheel with the control key held. */
function preventBrowserZoom(event: WheelEvent): void {
  if (event.ctrlKey) event.preventDefault();
}

/** The browser would open what is dropped beside the drawing area in place of the tool. */
function refuseDrop(event: DragEvent): void {
  const { target, dataTransfer, defaultPrevented: isTaken } = event;
  const isTextField = target instanceof Element && target.matches('input, textarea');
  // Leaves alone what another handler has accepted, and text that is dragged into a text field.
  // Files are refused even there.
  if (isTaken || !dataTransfer || (isTextField && !dataTransfer.types.includes('Files'))) return;
  // Cancelling `dragover` takes the decision from the browser, and 'none' then tells the user that
  // nothing can be dropped here.
  event.preventDefault();
  dataTransfer.dropEffect = 'none';
}

/** The creative tool: a drawing of many pages with all its tools. It has to stand inside a `Screen`. */
export const DrawingToolScreen = WithLogging(
  WithNetworkConnection(WithAccount(WithFeatureFlags(ConnectedScreen))),
);
