/*
 * Connects calls from the host to the page and renders the drawing tool. Handlers that need the
 * screen reach it through a ref, which is null until the screen has mounted, so they can be
 * registered before rendering and must cope with finding nothing.
 */
import { createRef } from 'react';
import { renderPage } from '../../../bridge/android_page';
import { DrawingCanvasBridge } from '../../../bridge/drawing_canvas_bridge';
import { pressBackKey } from '../../../library/back_key';
import { DrawingToolScreenWrapper, type WrapperHandle } from './drawing_tool_screen_wrapper';
import type { InitialCanvasData } from './initial_canvas_data';
import { NATIVE_CALLBACKS } from './native_callbacks';
import {
  hideUploadingProgressAlert,
  showUploadingProgressAlert,
  updateAssetUploadsProgress,
} from './upload_progress';

/** Until `showTool` is called. */
export function letBackKeyLeave(): void {
  DrawingCanvasBridge.registerCallback('onBackPressed', leave);
}

export function showTool(container: HTMLElement, data: InitialCanvasData): void {
  const wrapper = createRef<WrapperHandle>();
  const { registerCallback } = DrawingCanvasBridge;
  registerCallback('onBackPressed', () => {
    // A true result from `pressBackKey` ends the matter here. Otherwise the screen decides, or
    // `leave` does while there is no screen.
    if (!pressBackKey()) (wrapper.current?.onBackPressed ?? leave)();
  });
  registerCallback('onShowAssetUploadsProgress', showUploadingProgressAlert);
  registerCallback('onUpdateAssetUploadsProgress', updateAssetUploadsProgress);
  registerCallback('onHideAssetUploadsProgress', hideUploadingProgressAlert);
  registerCallback('onWillEnterBackground', () => wrapper.current?.onWillEnterBackground());
  renderPage(
    container,
    DrawingCanvasBridge,
    <DrawingToolScreenWrapper ref={wrapper} data={data} />,
  );
}

/**
 * The back key works even where the tool failed to show. The host asks first: it may hold work that was saved
 * before.
 */
function leave(): void {
  // No event set this off, hence null; false means that the alert before going back is not
  // skipped.
  NATIVE_CALLBACKS.onExit(null, false);
}
