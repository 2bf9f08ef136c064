import { useRef, useState } from 'react';
import type { TriggeringEvent } from '../../../bridge/bridge_message';
import { DrawingCanvasBridge } from '../../../bridge/drawing_canvas_bridge';
import { useSetState } from '../../../library/use_set_state';
import type { WebviewLogger } from '../../../services/containers/webview_logger';
import type { AssetOptions, CanvasAssetInfo } from '../../assets/host_assets';
import { VIDEO_AS_PAGE } from '../../assets/host_assets';
import type { RecordedVideo } from '../../recording/recorded_video';
import type { BackgroundImage } from '../canvas_item';
import { CREATIVE_TOOL, type CreativeTool, isCamera, isDrawingTool } from '../creative_tool';
import type { DrawingToolCaches } from '../drawing_tool_screen_props';
import { type InitialCanvasData, readAutosave, unlessPlaced } from './initial_canvas_data';
import { NATIVE_CALLBACKS } from './native_callbacks';
import { storePhoto, storeVideo } from './store_media';

const { send } = DrawingCanvasBridge.helpers;

const ADDED_VIDEO: AssetOptions = { metadata: { origin: 'VIDEO_RECORDING' } };

interface HostState {
  currentCreativeTool: CreativeTool;
  /** The camera is a detour from the drawing, and not what the page was opened for. */
  cameFromDrawingScreen: boolean;
  /** What the next tool screen starts from. */
  caches: DrawingToolCaches;
  backgroundImages?: BackgroundImage[];
  /** What the camera brought back, until the tool has placed it. */
  canvasPhotoUrl?: string;
  canvasVideoData?: CanvasAssetInfo;
}

/** Which of the tool and the camera the page shows, and what is carried from one to the other. */
export function useCameraDetour(data: InitialCanvasData, logging: WebviewLogger) {
  const [initial] = useState(() => firstState(data, logging));
  const [state, setState] = useSetState(initial);
  const { cameFromDrawingScreen } = state;
  const isHandingOver = useRef(false);

  /** The tool places what it finds when it starts, so the camera stays until the app has answered. */
  async function handOver(store: () => Promise<Partial<HostState>>) {
    if (isHandingOver.current) return;
    isHandingOver.current = true;
    try {
      show(CREATIVE_TOOL.DRAWING_TOOL, await store());
    } finally {
      isHandingOver.current = false;
    }
  }

  function show(currentCreativeTool: CreativeTool, change?: Partial<HostState>) {
    setState({
      ...change,
      currentCreativeTool,
      cameFromDrawingScreen: isCamera(currentCreativeTool),
    });
    send(null, 'setCurrentCreativeTool', { currentCreativeTool });
  }

  return {
    ...state,
    onCanvasPhotoAdded: () => setState({ canvasPhotoUrl: undefined }),
    onCanvasVideoAdded: () => setState({ canvasVideoData: undefined }),

    showCamera(isVideoCamera: boolean, caches: DrawingToolCaches) {
      show(isVideoCamera ? CREATIVE_TOOL.VIDEO_CAMERA : CREATIVE_TOOL.PHOTO_CAMERA, { caches });
    },

    leaveCamera(event: TriggeringEvent | undefined, shouldSkipGoBackAlert: boolean) {
      if (isHandingOver.current) return;
      if (cameFromDrawingScreen) show(CREATIVE_TOOL.DRAWING_TOOL);
      else NATIVE_CALLBACKS.onExit(event, shouldSkipGoBackAlert);
    },

    onPictureTaken: (imageDataUrl: string) =>
      handOver(async () => {
        const assetUrl = await storePhoto(imageDataUrl);
        return cameFromDrawingScreen
          ? { canvasPhotoUrl: assetUrl }
          : { backgroundImages: [{ imgUrl: assetUrl }] };
      }),

    onVideoTaken: (video: RecordedVideo) =>
      handOver(async () => {
        const { assetUrl, thumbnailUrl } = await storeVideo('onCameraVideoAdded', video);
        const options = cameFromDrawingScreen ? ADDED_VIDEO : VIDEO_AS_PAGE;
        return { canvasVideoData: { type: 'video', assetUrl, thumbnailUrl, options } };
      }),
  };
}

/** A host may name no tool, or one that this page doesn't know. */
const hasScreen = (tool: CreativeTool | undefined) => isCamera(tool) || isDrawingTool(tool);

function firstState(data: InitialCanvasData, logging: WebviewLogger): HostState {
  const currentCreativeTool =
    [data.currentCreativeTool, data.initialCreativeTool].find(hasScreen) ??
    CREATIVE_TOOL.DRAWING_TOOL;
  const caches = readAutosave(data, logging);
  // A page that is started again during a detour: whatever it was opened for, there is work to go back to.
  const hasDrawing =
    data.initialCreativeTool === CREATIVE_TOOL.DRAWING_TOOL ||
    caches.cachedDrawingState !== undefined;
  return {
    currentCreativeTool,
    cameFromDrawingScreen: isCamera(currentCreativeTool) && hasDrawing,
    caches,
    backgroundImages: data.imagesForFullScreenBackground ?? undefined,
    canvasVideoData: unlessPlaced(data.canvasVideoData, caches),
  };
}
