import type { FabricData } from '../../engine/base/page_record';
import { generateSavedImageData } from '../../engine/page/page_picture';
import type { CanvasView } from '../canvas_view';
import { setViewportToBounds } from './page_edges';

/** What the tool screen keeps of a page that was serialized. */
export interface CanvasSerialization {
  /** The picture of the page: a JPEG data URL. */
  canvasData: string;
  /** The record that was reported or loaded last: that very one. */
  objectData: FabricData;
  /** The size of what the picture shows, in pixels of the canvas. */
  width: number;
  height: number;
  /** Pixels of the canvas for each page unit in the full view. */
  scale: number;
}

export function serializePage(view: CanvasView): CanvasSerialization {
  const { _canvas: canvas, _canvasViewportManager: viewport, _cachedFabricData: objectData } = view;
  if (!view.pages.isShown || !objectData) {
    throw new Error('The page is still loading: wait for whenPageIsShown()');
  }
  setViewportToBounds(view);
  const { imageUrl: canvasData, width, height } = generateSavedImageData(canvas, viewport);
  return { canvasData, objectData, width, height, scale: viewport.getVirtualDimensions().zoom };
}
