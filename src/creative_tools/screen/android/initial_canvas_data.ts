import { type DrawingPage, isFabricData } from '../../../canvas/document/drawing_page';
import { DrawingState } from '../../../canvas/document/drawing_state';
import type { ObjectRecord } from '../../../canvas/engine/base/page_record';
import type { Account } from '../../../services/containers/account_container';
import type { WebviewLogger } from '../../../services/containers/webview_logger';
import type { CanvasAssetInfo } from '../../assets/host_assets';
import { type BackgroundImage, type CanvasItem, type PromptInfo, pagesOf } from '../canvas_item';
import type { CreativeTool } from '../creative_tool';
import type { DrawingToolCaches } from '../drawing_tool_screen_props';
import type { CompositeImageScaleMap, CompositeImageURLMap } from '../saving/serialized_page';

/** The host's answer to "requestInitialCanvasData". */
export interface InitialCanvasData {
  account?: Account | null;
  /** By the names that the server gives them. */
  featureFlags: Record<string, unknown>;
  /** What the page was opened for. */
  initialCreativeTool?: CreativeTool;
  /** What the page last reported, if it is started again. */
  currentCreativeTool?: CreativeTool;

  item?: CanvasItem | null;
  promptInfo?: PromptInfo | null;
  showSaveAsDraft?: boolean;
  imagesForFullScreenBackground?: BackgroundImage[] | null;
  /** To be placed on the first page that is shown. */
  canvasVideoData?: CanvasAssetInfo;
  canvasAudioData?: CanvasAssetInfo;
  videoResolution?: 'hd' | 'sd';

  /** The other three count only together with these pages. */
  autosavedPagesDataArray?: DrawingPage[];
  autosavedCurrentPageId?: string;
  autosavedCompositeImageURLs?: CompositeImageURLMap;
  autosavedCompositeImageScaleMappings?: CompositeImageScaleMap;
}

/** An empty list is no autosave: as a blank document it would stand for the deletion of every stored page. */
export function readAutosave(data: InitialCanvasData, logging?: WebviewLogger): DrawingToolCaches {
  const pages = data.autosavedPagesDataArray;
  if (!Array.isArray(pages) || pages.length === 0) return {};
  return {
    cachedDrawingState: DrawingState.fromPages(pages, data.autosavedCurrentPageId, logging),
    cachedCompositeImageURLs: data.autosavedCompositeImageURLs,
    cachedCompositeImageScaleMappings: data.autosavedCompositeImageScaleMappings,
  };
}

/** Nothing if some page has it already: the page may be loaded again after the asset was placed. */
export function unlessPlaced(
  asset: CanvasAssetInfo | undefined,
  { cachedDrawingState }: DrawingToolCaches,
): CanvasAssetInfo | undefined {
  const address = asset?.assetUrl;
  const isPlaced = cachedDrawingState
    ?.toPages()
    .flatMap(({ fabricData }) => fabricData.objects)
    .some(({ videoSrc, audioSrc }) => videoSrc === address || audioSrc === address);
  return isPlaced ? undefined : asset;
}

/** Without the pictures and videos whose files never reached the storage. */
export function readItem({ item }: InitialCanvasData): CanvasItem | undefined {
  for (const { canvas_json: page } of pagesOf(item ?? undefined)) {
    if (isFabricData(page)) page.objects = page.objects.filter(hasItsFiles);
  }
  return item ?? undefined;
}

function hasItsFiles(object: ObjectRecord | null): boolean {
  if (object?.type === 'image') return Boolean(object.src_S3id);
  if (object?.type === 'orvaneVideo') return Boolean(object.src_S3id && object.videoSrc_S3id);
  return Boolean(object);
}
