import type { CaptionData, VideoData } from '../../../canvas/document/drawing_page';
import type { FabricData } from '../../../canvas/engine/base/page_record';

/** A page's last composite picture, with the data that it was made from. */
export interface SerializedPage {
  pageId: string;
  /** A data URL, or the address of the background picture that the page was made from. */
  compositeImageDataUrl: string | null;
  width: number;
  height: number;
  /** Pixels of the picture for each page unit. A page that was never shown has none. */
  scale?: number;
  /**
   * The picture is only a preview, lacks what did not load, or may show other content than `fabricData`.
   * A proper one is taken before the page is left or uploaded.
   */
  isProvisional?: boolean;
  /** The drawing on the page's last picture that wasn't provisional. */
  lastWhole?: FabricData;
  /** The very record that the document held, not a copy. */
  fabricData: FabricData;
  videoData: VideoData | null;
  captionData: CaptionData;
}

export interface CompositeImage {
  url: string | null;
  /** 0, as is the height, if a proper picture is still to be taken. */
  width: number;
  height: number;
}

/** By page id, as is the next one. Hosts keep both, and hand them back when the tool resumes. */
export type CompositeImageURLMap = Record<string, CompositeImage>;
export type CompositeImageScaleMap = Record<string, number>;

export function toCompositeImageURLMap(pages: readonly SerializedPage[]): CompositeImageURLMap {
  return Object.fromEntries(
    pages.map(({ pageId, compositeImageDataUrl: url, width, height, isProvisional }) => [
      pageId,
      isProvisional ? { url, width: 0, height: 0 } : { url, width, height },
    ]),
  );
}

export function toCompositeImageScaleMap(pages: readonly SerializedPage[]): CompositeImageScaleMap {
  return Object.fromEntries(
    pages.flatMap(({ pageId, scale }) => (scale === undefined ? [] : [[pageId, scale]])),
  );
}
