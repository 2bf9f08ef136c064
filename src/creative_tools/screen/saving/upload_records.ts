import type { CaptionData, VideoData } from '../../../canvas/document/drawing_page';
import type { Point, RectangularCoords } from '../../../canvas/engine/base/fabric_coordinates';
import type { FabricData } from '../../../canvas/engine/base/page_record';
import type { ObjectLink } from '../../../links/canvas_link_utils';

/** For the address of each local file, as it stands in the pages, the id under which it is now stored. */
export type FileUploadMap = Record<string, string>;

/** What the server needs in order to store the work. */
export interface UploadData {
  sortedPageIds: string[];
  /** One entry for each of `sortedPageIds`. */
  pages: Record<string, PageUploadData>;
  /** The stored pages of an existing item that are gone. */
  deletedPages: string[];
  /** Added by the Android page. */
  isDraft?: boolean;
}

export type PageUploadData = { action: 'keep' } | PageUpdate;

export interface PageUpdate {
  action: 'update';
  /** A data URL, or the address of the background picture of a page that was never shown. */
  compositeImageDataUrl: string | null;
  /** The page's size on screen. The picture has that shape, and is rendered with more pixels. */
  width: number;
  height: number;
  compositeImageMap: CompositeImageMap;
  linkRefId: string | undefined;
  fabricData: FabricData;
  videoData: VideoData | null;
  captionData: CaptionData;
}

/** The areas of a page's picture that do something, back to front. */
export type CompositeImageMap = CompositeImageRegion[];

export interface CompositeImageRegion {
  actions: CompositeImageAction[];
  /** In the units of the page's `width` and `height`. Viewers place their buttons at `ml` and `mr`. */
  coords: RectangularCoords & { ml: Point; mr: Point };
  /** In degrees, clockwise. */
  angle: number;
}

export interface StoredCaptionFile {
  languageCode: string;
  captionSrc_S3id?: string;
}

export type CompositeImageAction =
  | { action: 'link'; payload: ObjectLink }
  | { action: 'video'; payload: { videoSrc_S3id: string; captions: StoredCaptionFile[] } }
  | { action: 'audio'; payload: { audioSrc_S3id: string } };
