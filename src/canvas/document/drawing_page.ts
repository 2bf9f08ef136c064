import { generateUuid } from '../../basics/uuid';
import { Colors } from '../../library/style/colors';
import type { FabricData } from '../engine/base/page_record';
import { isPlainObject } from '../engine/base/saved_values';
import { deepCopy } from './deep_copy';

/** One voice clip: an address on the host or of a blob, and the sound itself where the page has it. */
export interface AudioRecording {
  audioUrl?: string | null;
  blob?: Blob | null;
  mimeType?: string;
  sampleRate?: number;
  file?: File;
}

export interface CaptionData {
  text: string | null;
  audio: AudioRecording | null;
  /** In seconds. */
  audioCaptionDuration: number | null;
  /** The storage id of the uploaded voice. */
  audioId?: string | null;
}

/** The video that a page of an existing item consists of. */
export interface VideoData {
  videoId: string;
  videoUrl: string;
  videoDuration: number;
  thumbnailUrl: string;
}

/** What the document holds of one page. Its values are shared between undo steps. */
export interface PageData {
  readonly fabricData: FabricData;
  readonly videoData: VideoData | null;
  readonly captionData: CaptionData;
  /** Names the page in links. Like `overrideIsDirty`, it is written into the shared record. */
  linkRefId?: string;
  /** The page was changed in this document. */
  readonly isDirty?: boolean;
  /** The page has to be uploaded whatever became of it here. */
  overrideIsDirty?: boolean;
}

/** A page as the document takes it in and gives it out; hosts keep it between two sessions. */
export interface DrawingPage {
  id?: string | null;
  fabricData: FabricData;
  videoData: VideoData | null;
  captionData: CaptionData;
  linkRefId?: string;
  isDirty?: boolean;
}

export const EMPTY_FABRIC_DATA: FabricData = { backgroundColor: Colors.white, objects: [] };

export const EMPTY_CAPTION_DATA: CaptionData = {
  text: null,
  audio: null,
  audioCaptionDuration: null,
};

export const EMPTY_PAGE_DATA: PageData = {
  fabricData: EMPTY_FABRIC_DATA,
  videoData: null,
  captionData: EMPTY_CAPTION_DATA,
};

const PAGE_ID_PREFIX = 'item_page.';

export function generatePageId(): string {
  return PAGE_ID_PREFIX + generateUuid();
}

export function isPageId(id: unknown): id is string {
  return typeof id === 'string' && id.startsWith(PAGE_ID_PREFIX);
}

/** Each blank page has values of its own: the canvas tells pages apart by them. */
export function createBlankPage(): PageData {
  return { ...deepCopy(EMPTY_PAGE_DATA), linkRefId: generateUuid() };
}

export function isFabricData(value: unknown): value is FabricData {
  return isPlainObject(value) && Array.isArray(value.objects);
}

/** The invisible rectangle that fixes the page's size doesn't count, nor do background and caption. */
export function isBlank({ videoData, fabricData: { objects } }: PageData): boolean {
  const hasVideo = Object.keys(videoData ?? {}).length > 0;
  return (
    !hasVideo &&
    (objects.length === 0 || (objects.length === 1 && objects[0]?.orvaneImplicitBounds === true))
  );
}
