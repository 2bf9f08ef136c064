import type { RectangularCoords } from '../../canvas/engine/base/fabric_coordinates';
import type { ObjectLink } from '../../links/canvas_link_utils';
import type { CaptionTrack } from '../../media/captions/caption_tracks';
import type { Size } from './picture_fit';

/** A post as the platform describes it: what the viewers read of it. */
export interface FeedItemRecord {
  item_id?: string;
  num_pages?: number;
  pages?: { objects: FeedItemPageRecord[] };
  primary_item_type?: string;
  main_image_url?: string;
  audio_file_url?: string;
  video_file_url?: string;
  /** The file that it was made from, and the document that this is a copy of. */
  attachment?: { url?: string; source_url?: string };
  text_can_translate?: boolean;
  permissions?: { can_translate_text?: boolean };
}

export interface FeedItemPageRecord {
  item_page_id?: string;
  /** The page as it was drawn, in one picture. */
  composite_image_url?: string;
  /** The same for small views, which ask for a size of their own. */
  composite_image_resizable_url?: string;
  composite_image_size?: Partial<Size> | null;
  composite_image_map?: { compositeImageMap?: ClickMapArea[] } | null;
  /** A video in place of the picture. */
  video_url?: string | null;
  /** What links to this page name. */
  link_ref_id?: string;
  caption?: string | null;
  audio_caption_url?: string | null;
  translated_caption?: string;
  text_can_translate?: boolean;
  /** The language of the caption. */
  text_lang?: string;
}

/** A part of the picture that does something. Later ones lie above earlier ones. */
export interface ClickMapArea {
  actions: ClickMapAction[];
  /** In the picture's pixels. */
  coords: RectangularCoords;
  /** How far the area is turned, in degrees clockwise. */
  angle: number;
}

export interface VideoPayload {
  videoSrc: string;
  videoSrc_S3id?: string;
  captions?: CaptionTrack[];
  is_transcoding?: boolean;
}

export interface AudioPayload {
  audioSrc: string;
}

interface Payloads {
  link: ObjectLink;
  video: VideoPayload;
  audio: AudioPayload;
}

export type ActionKind = keyof Payloads;

/** Newer apps may write kinds that this one doesn't know. */
export type ClickMapAction<Kind extends ActionKind = ActionKind> = {
  [Each in Kind]: { action: Each; payload: Payloads[Each] };
}[Kind];

/** An area does one thing of each kind: the first that is written. */
export const findAction = <Kind extends ActionKind>({ actions }: ClickMapArea, kind: Kind) =>
  actions.find(({ action }) => action === kind) as ClickMapAction<Kind> | undefined;

export const clickMapOf = (page: FeedItemPageRecord | undefined): ClickMapArea[] =>
  page?.composite_image_map?.compositeImageMap ?? [];

/**
 * The size of a page's picture, if the post's record holds it. If not, it is known once the picture
 * has loaded.
 */
export function pictureSizeOf(page: FeedItemPageRecord | undefined): Size | undefined {
  const { width, height } = page?.composite_image_size ?? {};
  return width && height ? { width, height } : undefined;
}
