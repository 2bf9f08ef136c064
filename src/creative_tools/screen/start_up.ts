import { numberOf } from '../../basics/outside_values';
import { stringifyError } from '../../bridge/error_reports';
import { NavBarDimensionConstants } from '../../library/navigation/nav_bar';
import { DiscreteDimensionsContext, type SizeName } from '../../library/style/discrete';
import { failToLoad } from './pages/page_loading';
import { contentOf, previewCurrentPage, rememberIfWhole } from './saving/page_pictures';
import type { SerializedPage } from './saving/serialized_page';
import {
  loadStartPictures,
  makePagesOfPictures,
  NO_PICTURE,
  restorePages,
  type StartPicture,
} from './saving/start_pictures';
import type { ToolScreen } from './tool_screen';
import { documentOf, isReady } from './tool_state';

const navigationBarHeightOf = (size: SizeName): number =>
  DiscreteDimensionsContext.getBestVariantForSize(NavBarDimensionConstants, size);

/**
 * Gets the screen ready for page operations and Done. The host is told of the work only once all its
 * pictures are there: a start that fails leaves the host's autosave as it was.
 */
export async function startUp(screen: ToolScreen): Promise<void> {
  const { autosave } = screen;
  const { drawingState: openedDrawing } = screen.state;
  const loading = loadPictures(screen);
  await loading.catch(() => {});
  await screen.when((state) => state.contentDimensions !== null && !screen.props.isFontLoading);
  let pictures: Map<string, StartPicture>;
  try {
    pictures = await loading;
  } catch (error) {
    return failToStart(screen, error);
  }
  autosave.reportPages();
  autosave.flush();

  const pages = serializeAllPages(screen, pictures, openedDrawing);
  screen.props.onFinishLoadingCanvas?.({ navigationBarHeight: navigationBarHeightOf(screen.size) });
  autosave.reportPages();
  autosave.reportPictures(pages);

  if (!screen.props.cachedDrawingState) return;
  // The page that was on screen has changed since its picture was taken. Once it is painted the canvas
  // takes a small one: a full one would hold up the first stroke.
  await screen.when((state) => isReady(state) && screen.latestThumbnail !== undefined);
  autosave.reportPictures([previewCurrentPage(screen)]);
}

async function loadPictures(screen: ToolScreen): Promise<Map<string, StartPicture>> {
  const { props, state } = screen;
  if (state.drawingState) return loadStartPictures(state.drawingState, props);
  if (props.item) {
    const item = await restorePages(props.item, props.logging);
    const drawing = documentOf(item, props.logging);
    const pictures = await loadStartPictures(drawing, { ...props, item });
    screen.setState({ drawingState: drawing });
    return pictures;
  }
  const { drawing, pictures } = await makePagesOfPictures(props.backgroundImages ?? []);
  screen.setState({ drawingState: drawing });
  return pictures;
}

function failToStart(screen: ToolScreen, error: unknown): Promise<void> | void {
  const reportFirewall = screen.props.handleiOSBackgroundImageAssetFirewalling;
  if (screen.state.drawingState || !reportFirewall) return failToLoad(screen, error);
  const firewalledBackgroundImageAssetErrorObject = JSON.stringify(stringifyError(error));
  reportFirewall({ firewalledBackgroundImageAssetErrorObject });
}

function serializeAllPages(
  screen: ToolScreen,
  pictures: Map<string, StartPicture>,
  openedDrawing = screen.drawing,
) {
  const { drawing, props } = screen;
  const pages: SerializedPage[] = [];
  const thumbnails: Record<string, string | undefined> = {};
  for (const pageId of drawing.allTimePageIds()) {
    // Any page may be linked to, so one that has no id for links gets one now.
    drawing.getLinkRefIdFromPageId(pageId, !props.storesNoLinkRefIds);
    const { url, width, height, thumbnailUrl, isProvisional } = pictures.get(pageId) ?? NO_PICTURE;
    const isCurrent = pageId === drawing.currentPageId();
    // The user may have drawn on the first page while the pictures were fetched.
    const mayHaveChanged =
      isCurrent && (drawing.canUndo() || props.cachedDrawingState !== undefined);
    // A video that was removed meanwhile comes back with an undo, and wants its poster then.
    const videoData = openedDrawing.currentVideoData(pageId);
    const page = {
      ...contentOf(drawing, pageId),
      videoData,
      compositeImageDataUrl: url,
      width,
      height,
      scale: numberOf(props.cachedCompositeImageScaleMappings?.[pageId]),
      // The poster of a page that is a video stays, whatever has changed.
      isProvisional: videoData?.videoUrl ? !width || !height : isProvisional || mayHaveChanged,
    };
    pages.push(rememberIfWhole(page));
    thumbnails[pageId] = thumbnailUrl;
  }
  screen.setState({
    serializedPages: Object.fromEntries(pages.map((page) => [page.pageId, page])),
    pageIdToThumbnailUrl: { ...thumbnails, ...screen.state.pageIdToThumbnailUrl },
    isCanvasDisabled: false,
  });
  return pages;
}
