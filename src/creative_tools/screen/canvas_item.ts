import { listOf, textOf } from '../../basics/outside_values';
import type { CaptionData, DrawingPage, VideoData } from '../../canvas/document/drawing_page';
import type { FabricData } from '../../canvas/engine/base/page_record';

/** The stored item or post that is being edited. */
export interface CanvasItem {
  item_id?: string;
  /** Only written into logs. */
  in_response_to_prompt_id?: string;
  pages?: { objects: CanvasItemPage[] };
}

export interface CanvasItemPage {
  /** The pages of a first-generation item have none. */
  item_page_id?: string;
  canvas_json: FabricData;
  /** What links to this page name. */
  link_ref_id?: string;

  /** The page as it was drawn, in one picture. */
  composite_image_url?: string;
  /** The same for small views, which ask for a size of their own. */
  composite_image_resizable_url?: string;
  composite_image_size?: { width?: number; height?: number } | null;

  /** Makes the page a video page. */
  video_url?: string | null;
  video_id?: string;
  video_duration?: number;

  caption?: string | null;
  audio_caption_url?: string | null;
  audio_caption_id?: string | null;
  audio_caption_duration?: number | null;
}

/** A picture that becomes a page of new work. */
export interface BackgroundImage {
  imgUrl: string;
  s3id?: string;
  originalSource?: unknown;
}

/** The activity that the work answers. */
export interface PromptInfo {
  prompt_id?: string;
  preview_item?: { name?: string; versioned_asset_base_url?: string };
  template_item_id?: string;
  template_item?: unknown;
}

export const pagesOf = (item: CanvasItem | undefined): CanvasItemPage[] =>
  listOf(item?.pages?.objects).filter(Boolean) as CanvasItemPage[];

/** Whether the server has the item already. */
export const isExistingItem = (item: CanvasItem | undefined): boolean =>
  /^(item\.|post)/.test(item?.item_id ?? '');

/** Its pages get new ids as they are read, so they are found by their position. */
export const isFirstGenerationItem = (item: CanvasItem | undefined): boolean =>
  isExistingItem(item) && pagesOf(item).some((page) => !page.item_page_id);

/** The pages that the server has, in its order. */
export const storedPageIds = (item: CanvasItem | undefined): string[] =>
  isExistingItem(item) ? pagesOf(item).flatMap((page) => page.item_page_id || []) : [];

export function toDrawingPage(page: CanvasItemPage): DrawingPage {
  return {
    id: page.item_page_id,
    fabricData: page.canvas_json,
    linkRefId: page.link_ref_id,
    videoData: videoOf(page),
    captionData: captionOf(page),
  };
}

function videoOf(page: CanvasItemPage): VideoData | null {
  if (!textOf(page.video_url)) return null;
  return {
    videoId: page.video_id,
    videoUrl: page.video_url,
    videoDuration: page.video_duration,
    thumbnailUrl: page.composite_image_url,
  } as VideoData;
}

function captionOf(page: CanvasItemPage): CaptionData {
  if (!page.caption && !page.audio_caption_url && !page.audio_caption_id) {
    return { text: null, audio: null, audioCaptionDuration: null, audioId: null };
  }
  return {
    text: page.caption ?? null,
    audio: { audioUrl: page.audio_caption_url },
    audioCaptionDuration: page.audio_caption_duration ?? null,
    audioId: page.audio_caption_id,
  };
}
