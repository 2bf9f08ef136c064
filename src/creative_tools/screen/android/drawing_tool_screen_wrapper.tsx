/*
 * Shows the drawing tool or the camera, whichever the current creative tool calls for, using the
 * data that the host sent. The camera detour supplies that choice together with the cached drawing
 * and the photo or video to place, and its callbacks are given to both screens. Finished work
 * leaves through `handOverWork`, screen recordings through `storeVideo`, and plain messages
 * through NATIVE_CALLBACKS. In the other direction, the back key and the move to the background
 * come in through the handle on `ref`.
 */
import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { fieldsOf } from '../../../basics/outside_values';
import { DrawingCanvasBridge } from '../../../bridge/drawing_canvas_bridge';
import { EventDispatcher } from '../../../library/event_dispatcher';
import { useIsOnline } from '../../../library/use_is_online';
import { Screen } from '../../../library/views/screen';
import { AccountContainer } from '../../../services/containers/account_container';
import { FeatureFlagsContainer } from '../../../services/containers/feature_flags_container';
import { LoggingContainer } from '../../../services/containers/logging_container';
import { NetworkConnectionContainer } from '../../../services/containers/network_connection_container';
import { getMobileWeviewLogger } from '../../../services/containers/webview_logger';
import type { CameraScreenHandle } from '../../camera/camera_props';
import { CameraScreen } from '../../camera/camera_screen';
import { CREATIVE_TOOL, isCamera, isDrawingTool } from '../creative_tool';
import { DrawingToolScreen } from '../drawing_tool_screen';
import type { DrawingToolScreenHandle } from '../drawing_tool_screen_props';
import { useToolFonts } from '../fonts';
import { handOverWork } from './hand_over';
import { type InitialCanvasData, readItem, unlessPlaced } from './initial_canvas_data';
import { NATIVE_CALLBACKS } from './native_callbacks';
import { storeVideo } from './store_media';
import { useCameraDetour } from './use_camera_detour';

/**
 * Both methods return nothing, so a caller can't wait for the work they start.
 */
export interface WrapperHandle {
  onBackPressed(): void;
  onWillEnterBackground(): void;
}

interface WrapperProps {
  ref?: Ref<WrapperHandle>;
  data: InitialCanvasData;
}

const logging = getMobileWeviewLogger(DrawingCanvasBridge);

/** Hosts the creative tool on its Android page: all that the tool asks for goes to the native app. */
export function DrawingToolScreenWrapper({ ref, data }: WrapperProps) {
  const { account } = data;
  const [featureFlags] = useState(() => fieldsOf(data.featureFlags));
  // `readItem` filters the objects of the item's pages in place, so `data.item` itself loses an
  // image without `src_S3id`.
  const [item] = useState(() => readItem(data));
  const detour = useCameraDetour(data, logging);
  const { caches, currentCreativeTool: creativeTool } = detour;
  // With an `assetUrl` of "a.wav" and a cached object whose `audioSrc` is "a.wav", this starts as
  // undefined. It is cleared once the tool reports the audio as added, because the tool is mounted
  // anew after the camera has been shown and would be given it again.
  const [canvasAudioData, setCanvasAudioData] = useState(() =>
    unlessPlaced(data.canvasAudioData, caches),
  );
  // Holds back the drawing tool but not the camera, which can show while the fonts are still
  // loading.
  const areFontsLoaded = useToolFonts(item, caches.cachedDrawingState);
  const isOnline = useIsOnline();
  const tool = useRef<DrawingToolScreenHandle>(null);
  const camera = useRef<CameraScreenHandle>(null);

  // There is no dependency list, so the handle is rebuilt on each render. Its methods read the
  // refs when they are called, and so act on the screen that is mounted by then.
  useImperativeHandle(ref, () => ({
    onBackPressed() {
      if (tool.current) void tool.current.confirmExit();
      else if (camera.current) void camera.current.goBack();
      // Before the tool shows, only the host knows whether there is work to lose.
      else NATIVE_CALLBACKS.onExit(null, false);
    },
    // The tool is absent while its fonts load or the camera shows, hence the optional calls. The
    // audio event is dispatched either way.
    onWillEnterBackground() {
      tool.current?.flushAutosave();
      tool.current?.pauseScreenRecording();
      EventDispatcher.dispatch('audio:recording:pause');
    },
  }));

  // Decides whether the tool gets `takeCanvasVideo`. When the flag is missing or false, the prop
  // is passed as undefined and overrides the one from NATIVE_CALLBACKS, which works only because
  // that spread comes before it.
  const hasVideoCamera = Boolean(featureFlags['android-client-video-transcoder']);
  return (
    <>
      <AccountContainer currentRole={account?.currentRole} personId={account?.personId} />
      <FeatureFlagsContainer featureFlags={featureFlags} />
      <NetworkConnectionContainer isOnline={isOnline} />
      <LoggingContainer logging={logging} />
      <Screen>
        {isDrawingTool(creativeTool) && areFontsLoaded && (
          <DrawingToolScreen
            ref={tool}
            {...NATIVE_CALLBACKS}
            {...caches}
            item={item}
            prompt={data.promptInfo ?? null}
            backgroundImages={detour.backgroundImages}
            showSaveAsDraft={data.showSaveAsDraft}
            showLinkPopover={creativeTool === CREATIVE_TOOL.LINK}
            takeCanvasVideo={hasVideoCamera ? NATIVE_CALLBACKS.takeCanvasVideo : undefined}
            canvasPhotoUrl={detour.canvasPhotoUrl}
            canvasVideoData={detour.canvasVideoData}
            canvasAudioData={canvasAudioData}
            onCanvasCameraButtonPressed={detour.showCamera}
            onScreenRecordingAdded={(video) => storeVideo('onScreenRecordingAdded', video)}
            onCanvasPhotoAdded={detour.onCanvasPhotoAdded}
            onCanvasVideoAdded={detour.onCanvasVideoAdded}
            onCanvasAudioAdded={() => setCanvasAudioData(undefined)}
            onDone={() => tool.current && handOverWork(tool.current, false)}
            onSaveDraft={() => tool.current && handOverWork(tool.current, true)}
          />
        )}
        {isCamera(creativeTool) && (
          <CameraScreen
            ref={camera}
            cameraType={creativeTool}
            videoResolution={data.videoResolution}
            showEnvironmentCamera
            prompt={data.promptInfo}
            onViewPromptInstructions={NATIVE_CALLBACKS.onViewPromptInstructions}
            onExit={detour.leaveCamera}
            onPictureTaken={detour.onPictureTaken}
            onVideoTaken={detour.onVideoTaken}
          />
        )}
      </Screen>
    </>
  );
}
