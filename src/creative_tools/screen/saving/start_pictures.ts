import { FabricImage, util } from 'fabric';
import { isDataURL } from '../../../basics/data_urls';
import { fetchUrlToDataUrl } from '../../../basics/file_contents';
import { fieldsOf, numberOf, textOf } from '../../../basics/outside_values';
import { EMPTY_FABRIC_DATA, isFabricData } from '../../../canvas/document/drawing_page';
import { DrawingState } from '../../../canvas/document/drawing_state';
import type { ObjectRecord } from '../../../canvas/engine/base/page_record';
import { savedForm } from '../../../canvas/engine/base/saved_values';
import { LOAD_TIMEOUT_MS } from '../../../canvas/engine/loading/picture_loader';
import { OrvaneFabricUtils } from '../../../canvas/engine/orvane_fabric_utils';
import { delay } from '../../../library/delay';
import type { WebviewLogger } from '../../../services/containers/webview_logger';
import { withTimeout } from '../../../services/with_timeout';
import {
  type BackgroundImage,
  type CanvasItem,
  type CanvasItemPage,
  isFirstGenerationItem,
  pagesOf,
} from '../canvas_item';
import type { DrawingToolScreenProps } from '../drawing_tool_screen_props';
import type { CompositeImage } from './serialized_page';

/** The picture that a page has before the canvas has shown it. */
export interface StartPicture extends CompositeImage {
  thumbnailUrl?: string;
  isProvisional?: boolean;
}

export const NO_PICTURE: StartPicture = { url: null, width: 0, height: 0 };

/** A photo can be made this small, which is smaller than other objects. */
const MIN_SCALE_OF_BACKGROUND = 0.05;

/** The pictures of a document's pages, by page id: the cached ones, else those of the stored item. */
export async function loadStartPictures(
  drawing: DrawingState,
  { item, cachedDrawingState, cachedCompositeImageURLs }: DrawingToolScreenProps,
): Promise<Map<string, StartPicture>> {
  const storedPages = pagesOf(item);
  const storedPageOf = (pageId: string, position: number) => {
    if (!isFirstGenerationItem(item)) {
      return storedPages.find((page) => page.item_page_id === pageId);
    }
    return cachedCompositeImageURLs ? undefined : storedPages[position];
  };
  const pictureOf = async (pageId: string, position: number): Promise<StartPicture> => {
    const cached = cachedCompositeImageURLs?.[pageId];
    if (isSoundPicture(cached)) {
      const isProvisional = !cached.width || !cached.height;
      return { ...cached, thumbnailUrl: cached.url ?? undefined, isProvisional };
    }
    // A resumed page may have changed since it was stored.
    const mayHaveChanged = cachedDrawingState !== undefined && drawing.isPageDirty(pageId);
    const stored = await fetchStoredPicture(storedPageOf(pageId, position));
    // Without the picture's size, the page's tappable areas can't be placed on it.
    return { ...stored, isProvisional: mayHaveChanged || !stored.width || !stored.height };
  };
  const entries = drawing
    .allTimePageIds()
    .map(async (pageId, position) => [pageId, await pictureOf(pageId, position)] as const);
  return new Map(await Promise.all(entries));
}

/** A damaged one counts as none, and the page gets a new picture before it is uploaded. */
function isSoundPicture(cached: unknown): cached is CompositeImage {
  const { url, width, height } = fieldsOf(cached);
  return (url === null || typeof url === 'string') && [width, height].every(Number.isFinite);
}

async function fetchStoredPicture(page: CanvasItemPage | undefined): Promise<StartPicture> {
  const address = textOf(page?.composite_image_url);
  if (!page || !address) return NO_PICTURE;
  // A download that stalls must not keep Done disabled: the canvas can make the picture again.
  const url = await Promise.race([
    fetchUrlToDataUrl(withCorsMark(address)),
    delay(LOAD_TIMEOUT_MS),
  ]);
  if (!url) return NO_PICTURE;
  const resizableUrl = page.item_page_id ? textOf(page.composite_image_resizable_url) : undefined;
  const storedSize = page.composite_image_size;
  const hasSize = numberOf(storedSize?.width) && numberOf(storedSize?.height);
  // The canvas can't make the poster of a video again, so a poster without a size gets its own.
  const needsSize = textOf(page.video_url) && !hasSize;
  const size = needsSize ? await util.loadImage(url).catch(() => undefined) : storedSize;
  const [width = 0, height = 0] = [size?.width, size?.height].map(numberOf);
  const thumbnailUrl = OrvaneFabricUtils.getThumbnailResizedUrl(resizableUrl) ?? url;
  return { url, width, height, thumbnailUrl };
}

/** Gets past a copy in the browser's cache that was fetched without cross-origin access. */
function withCorsMark(address: string): string {
  if (!/^(https?:|\/)/i.test(address)) return address;
  return `${address}${address.includes('?') ? '&' : '?'}orvaneCors=1`;
}

/** A page whose drawing is missing or unreadable. That of a video page lies under its video, and may be. */
const hasOnlyPicture = (page: CanvasItemPage): boolean =>
  !isFabricData(page.canvas_json) &&
  !textOf(page.video_url) &&
  Boolean(textOf(page.composite_image_url));

export const hasPagesToRestore = (item: CanvasItem): boolean => pagesOf(item).some(hasOnlyPicture);

/**
 * Puts its picture on each page of which nothing else is left, so that what is drawn there adds to
 * the old drawing and doesn't replace it.
 */
export async function restorePages(
  item: CanvasItem,
  logging: WebviewLogger | undefined,
): Promise<CanvasItem> {
  const restore = async (page: CanvasItemPage): Promise<CanvasItemPage> => {
    if (!hasOnlyPicture(page)) return page;
    logging?.error('Stored drawing is unreadable; starting from its picture', {
      item_id: item.item_id,
      page_id: page.item_page_id,
    });
    const address = withCorsMark(page.composite_image_url as string);
    // As a data URL it is uploaded like any other picture on a page.
    const imgUrl = await withTimeout(fetchUrlToDataUrl(address), LOAD_TIMEOUT_MS);
    const { image } = await loadImageObject({ imgUrl });
    const objects = [savedForm(image.toObject()) as ObjectRecord];
    return {
      ...page,
      canvas_json: { ...EMPTY_FABRIC_DATA, objects },
      composite_image_url: imgUrl,
    };
  };
  return { ...item, pages: { objects: await Promise.all(pagesOf(item).map(restore)) } };
}

/** New work with a page for each picture, which also serves as that page's composite picture. */
export async function makePagesOfPictures(backgroundImages: readonly BackgroundImage[]) {
  const images = await Promise.all(backgroundImages.map(loadImageObject));
  const records = new Map<string, ObjectRecord>();
  const pictures = new Map<string, StartPicture>();
  for (const { image, url } of images) {
    const pageId = DrawingState.generatePageId();
    records.set(pageId, savedForm(image.toObject()) as ObjectRecord);
    pictures.set(pageId, { url, width: image.width, height: image.height, thumbnailUrl: url });
  }
  return { drawing: DrawingState.fromImages(records), pictures };
}

async function loadImageObject({ imgUrl: url, s3id, originalSource }: BackgroundImage) {
  const loading = util.loadImage(url, { crossOrigin: isDataURL(url) ? null : 'anonymous' });
  const element = await withTimeout(loading, LOAD_TIMEOUT_MS);
  const image = new FabricImage(element, { originX: 'center', originY: 'center', left: 0, top: 0 });
  image.set({ src_S3id: s3id, originalSource, minScaleLimit: MIN_SCALE_OF_BACKGROUND });
  return { image, url };
}
