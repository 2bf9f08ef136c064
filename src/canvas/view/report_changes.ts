import type { FabricData } from '../engine/base/page_record';
import type { CanvasView } from './canvas_view';

/** Hands the page to the owner as it is now, at once: each report is a step that can be undone. */
export function reportChange(view: CanvasView): void {
  if (view.updates.isSuspended) return;
  const fabricData = serializeJSONOnly(view);
  const { pageId } = view.pages;
  if (pageId !== undefined && pageId !== view.props.pageId) {
    view.props.onLeftPageChanged?.(pageId, fabricData);
    return;
  }
  view._cachedFabricData = fabricData;
  view.props.onFabricDataChanged(fabricData);
  view._triggerGenerateThumbnailUrl();
}

/** Its size is that of the part of the page in sight, in page units. */
export function serializeJSONOnly({ _canvas: canvas }: CanvasView): FabricData {
  const zoom = canvas.getZoom() || 1;
  return {
    ...(canvas.toObject() as FabricData),
    width: canvas.width / zoom,
    height: canvas.height / zoom,
  };
}
