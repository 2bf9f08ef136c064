import type { VideoData } from '../../../canvas/document/drawing_page';
import type { DrawingState } from '../../../canvas/document/drawing_state';
import type { FabricData } from '../../../canvas/engine/base/page_record';
import { lacksObjects } from '../../../canvas/engine/loading/load_page';
import {
  type CompositeImageData,
  generateCompositeImageData,
} from '../../../canvas/engine/page/page_picture';
import type { CanvasView } from '../../../canvas/view/canvas_view';
import type { PagePicture } from '../../../canvas/view/page/page_preview';
import type { ToolScreen } from '../tool_screen';
import { isLoadingPage, isReady, type ToolState } from '../tool_state';
import type { SerializedPage } from './serialized_page';

/** The size that the canvas had for each picture. Those that the host gave at the start have none. */
const canvasSizes = new WeakMap<SerializedPage, string>();

/**
 * By the drawing that it shows, the last picture of each page that lacked nothing. While a photo doesn't
 * load, it may be the only good copy: a page that still holds that drawing keeps it.
 */
const wholePictures = new WeakMap<FabricData, SerializedPage>();

/** The pictures of pages that are videos. The canvas lies below the video, and would give another. */
const posters = new WeakMap<VideoData, SerializedPage>();

const posterOf = ({ videoData }: Pick<SerializedPage, 'videoData'>) =>
  videoData ? posters.get(videoData) : undefined;

/** What a page consists of: the very values that the document holds. */
export function contentOf(drawing: DrawingState, pageId: string) {
  return {
    pageId,
    fabricData: drawing.currentFabricData(pageId),
    videoData: drawing.currentVideoData(pageId),
    captionData: drawing.currentCaptionData(pageId),
  };
}

/** Takes the composite picture of the page on the canvas. The screen has to be ready. */
export function serializeCurrentPage(screen: ToolScreen): SerializedPage {
  screen.finishGesture();
  const content = contentOf(screen.drawing, screen.drawing.currentPageId());
  const picture = posterOf(content) ?? takePicture(viewOf(screen), content.fabricData);
  const page = { ...picture, ...content };
  canvasSizes.set(storePage(screen, page), canvasSizeOf(screen));
  updateThumbnail(screen, page.compositeImageDataUrl ?? undefined);
  return page;
}

function takePicture(view: CanvasView, fabricData: FabricData) {
  const isProvisional = lacksObjects(view._canvas);
  const wholePicture = isProvisional && wholePictures.get(fabricData);
  if (wholePicture) return wholePicture;
  const { canvasData, width, height, scale } = view.serialize();
  return { compositeImageDataUrl: canvasData, width, height, scale, isProvisional };
}

/** The same, but a picture that the canvas has made of this content, at this size, is reused. */
export function serializeIfChanged(screen: ToolScreen): SerializedPage {
  screen.finishGesture();
  const pageId = screen.drawing.currentPageId();
  const page = screen.state.serializedPages?.[pageId];
  const isReusable =
    page && canvasSizes.get(page) === canvasSizeOf(screen) && isPictureCurrent(screen, pageId);
  return isReusable ? page : serializeCurrentPage(screen);
}

function canvasSizeOf(screen: ToolScreen): string {
  const { width, height } = viewOf(screen)._canvas;
  return `${width}x${height}`;
}

/**
 * A small picture from the canvas's caches, for a page that stays on screen: the full one can take
 * seconds, and undo is pressed many times in a row. The latest thumbnail will do.
 */
export function previewCurrentPage(screen: ToolScreen): SerializedPage {
  const poster = restorePoster(screen);
  if (poster) return poster;
  const { _canvas, _canvasViewportManager } = viewOf(screen);
  const content = contentOf(screen.drawing, screen.drawing.currentPageId());
  const { cropped, scale } =
    screen.latestThumbnail?.pageId === content.pageId
      ? screen.latestThumbnail
      : generateCompositeImageData(_canvas, _canvasViewportManager, true);
  const { imageUrl, width, height } = cropped;
  const page = { ...content, compositeImageDataUrl: imageUrl, width, height, scale };
  return storePage(screen, { ...page, isProvisional: true });
}

/** Gives the current page its poster again, if it is a video. */
export function restorePoster(screen: ToolScreen): SerializedPage | undefined {
  const content = contentOf(screen.drawing, screen.drawing.currentPageId());
  const poster = posterOf(content);
  return poster && storePage(screen, { ...poster, ...content });
}

export function storePage(screen: ToolScreen, page: SerializedPage): SerializedPage {
  const { serializedPages } = screen.state;
  if (!serializedPages) return page;
  const stored = rememberIfWhole(page, serializedPages[page.pageId]);
  screen.setState({ serializedPages: { ...serializedPages, [page.pageId]: stored } });
  return stored;
}

/** In place of the page's last one, as each takes up to a megabyte. */
export function rememberIfWhole(page: SerializedPage, before?: SerializedPage): SerializedPage {
  const lastWhole = before?.lastWhole;
  if (page.isProvisional || !page.compositeImageDataUrl) return { ...page, lastWhole };
  if (page.videoData?.videoUrl) {
    posters.set(page.videoData, page);
    return { ...page, lastWhole };
  }
  // One that was accepted as it is leaves the last one to an undo.
  if (lastWhole && before.fabricData !== page.fabricData) wholePictures.delete(lastWhole);
  wholePictures.set(page.fabricData, page);
  return { ...page, lastWhole: page.fabricData };
}

/** The user goes on without what is missing on it. */
export function acceptPicture(screen: ToolScreen, pageId: string): void {
  const page = screen.state.serializedPages?.[pageId];
  if (page) storePage(screen, { ...page, isProvisional: false });
}

/** For a page that is taken away. The host needs a new picture if the page comes back. */
export function forgetPicture(screen: ToolScreen, pageId: string): void {
  const page = screen.state.serializedPages?.[pageId];
  if (page) storePage(screen, { ...page, isProvisional: true });
  screen.autosave.reportDeletedPage(pageId);
}

/** Whether the page has a proper picture of what it holds now. */
export function isPictureCurrent(screen: ToolScreen, pageId: string): boolean {
  const page = screen.state.serializedPages?.[pageId];
  if (!page?.compositeImageDataUrl || page.isProvisional) return false;
  return screen.drawing.switchPageTo(pageId).currentDataMatches(page);
}

/** What the canvas can show while the page loads. A picture of other content would mislead. */
export function pictureOfPage(state: ToolState, pageId: string): PagePicture | undefined {
  const { drawingState: drawing, serializedPages } = state;
  const page = serializedPages?.[pageId];
  if (!page?.compositeImageDataUrl || page.isProvisional) return undefined;
  if (page.fabricData !== drawing?.currentFabricData(pageId)) return undefined;
  const { compositeImageDataUrl: url, width, height, scale } = page;
  return { url, width, height, scale };
}

export function handleThumbnailChanged(screen: ToolScreen, pictures: CompositeImageData): void {
  if (isLoadingPage(screen.state)) return;
  screen.latestThumbnail = { ...pictures, pageId: screen.drawing.currentPageId() };
  updateThumbnail(screen, pictures.cropped.imageUrl);
}

/** While a page loads, a picture of the canvas would be one of the page before. */
export function updateThumbnail(screen: ToolScreen, thumbnailUrl?: string, pageId?: string): void {
  const { state } = screen;
  if (isLoadingPage(state)) return;
  screen.setState({
    // Every change ends with a thumbnail, so this is where pages are forgotten.
    serializedPages: state.serializedPages && withoutLostPages(screen, state.serializedPages),
    pageIdToThumbnailUrl: {
      ...withoutLostPages(screen, state.pageIdToThumbnailUrl),
      [pageId ?? screen.drawing.currentPageId()]: thumbnailUrl,
    },
  });
}

/** Leaves out the pictures of deleted pages that no undo can bring back: each takes up to a megabyte. */
function withoutLostPages<Value>({ drawing }: ToolScreen, byPageId: Record<string, Value>) {
  const reachable = drawing.reachablePageIds();
  return Object.fromEntries(Object.entries(byPageId).filter(([pageId]) => reachable.has(pageId)));
}

export function generatePageIdToThumbnailUrlMap(screen: ToolScreen) {
  if (isReady(screen.state)) serializeCurrentPage(screen);
  const { serializedPages, pageIdToThumbnailUrl } = screen.state;
  return Object.fromEntries(
    Object.values(serializedPages ?? {}).map(({ pageId, compositeImageDataUrl }) => [
      pageId,
      compositeImageDataUrl ?? pageIdToThumbnailUrl[pageId],
    ]),
  );
}

function viewOf({ view }: ToolScreen): CanvasView {
  if (!view) throw new Error('The canvas is not on screen');
  return view;
}
