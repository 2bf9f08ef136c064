/**
 * Reads a post once, where it comes in, so that the viewer can trust its types. A bad piece is
 * skipped and told of; the picture around it stays.
 */
import { fieldsOf, listOf, numberOf, textOf } from '../../basics/outside_values';
import { readLink } from '../../links/canvas_link_utils';
import { readCaptionTracks } from '../../media/captions/caption_tracks';
import type {
  ClickMapAction,
  ClickMapArea,
  FeedItemPageRecord,
  FeedItemRecord,
} from './feed_item_record';
import type { Size } from './picture_fit';

type OnSkip = (what: string) => void;

export function readFeedItem(value: unknown, onSkip: OnSkip): FeedItemRecord {
  const { item_id, num_pages, pages } = fieldsOf(value);
  // Pages are mapped, not filtered: a page with bad fields keeps its place, so the index of the
  // others doesn't shift.
  const objects = listOf(fieldsOf(pages).objects).map((page) => readPage(page, onSkip));
  // A stated count has to be a whole number above 0 and is capped by the pages at hand. With 3
  // pages, a stated 5 gives 3 and a stated 2 gives 2, while 0, 2.5 or the text "3" fall back to 3.
  const isCountStated = Number.isInteger(num_pages) && Number(num_pages) > 0;
  return {
    item_id: textOf(item_id),
    // No page comes later than its item, so there is none to wait for.
    num_pages: isCountStated ? Math.min(Number(num_pages), objects.length) : objects.length,
    pages: { objects },
  };
}

function readPage(value: unknown, onSkip: OnSkip): FeedItemPageRecord {
  const page = fieldsOf(value);
  return {
    item_page_id: textOf(page.item_page_id),
    link_ref_id: textOf(page.link_ref_id),
    composite_image_url: textOf(page.composite_image_url),
    composite_image_resizable_url: textOf(page.composite_image_resizable_url),
    composite_image_size: readSize(page.composite_image_size),
    composite_image_map: readClickMap(page.composite_image_map, onSkip),
    video_url: textOf(page.video_url),
  };
}

export function readSize(value: unknown): Size | undefined {
  const fields = fieldsOf(value);
  // A side that is missing becomes 0 and fails the test below. Both must be above 0 because
  // fitPicture divides by them.
  const [width = 0, height = 0] = [fields.width, fields.height].map(numberOf);
  return width > 0 && height > 0 ? { width, height } : undefined;
}

export function readPoint(value: unknown): { x: number; y: number } | undefined {
  const fields = fieldsOf(value);
  const [x, y] = [fields.x, fields.y].map(numberOf);
  // Compared with undefined because 0 is a good coordinate: a point on the left or upper edge must
  // not be dropped.
  return x === undefined || y === undefined ? undefined : { x, y };
}

export function readClickMap(
  value: unknown,
  onSkip: OnSkip,
): { compositeImageMap: ClickMapArea[] } {
  const areas = listOf(fieldsOf(value).compositeImageMap);
  // A skipped area leaves no gap. Of three areas with a bad second one, the third ends up at index
  // 1.
  return { compositeImageMap: areas.flatMap((area) => readArea(area, onSkip) ?? []) };
}

function readArea(value: unknown, onSkip: OnSkip): ClickMapArea | undefined {
  const area = fieldsOf(value);
  const coords = fieldsOf(area.coords);
  const [tl, tr, br, bl] = [coords.tl, coords.tr, coords.br, coords.bl].map(readPoint);
  // One missing corner drops the whole area, but an empty list of actions passes. The corners are
  // objects, so one at 0, 0 counts as present.
  if (!tl || !tr || !br || !bl || !Array.isArray(area.actions)) {
    onSkip('an area without corners or actions');
    return undefined;
  }
  // An area outlives its bad actions, even when none of them is left.
  const actions = area.actions.flatMap((action) => readAction(action, onSkip) ?? []);
  return { actions, coords: { tl, tr, br, bl }, angle: numberOf(area.angle) ?? 0 };
}

/** A video or a voice without an address stays: its player says what is the matter. */
function readAction(value: unknown, onSkip: OnSkip): ClickMapAction | undefined {
  const { action, payload } = fieldsOf(value);
  const fields = fieldsOf(payload);
  // Holds when fieldsOf gives back the payload itself. Any other payload falls through to the
  // report below, as does an action with an unknown name.
  if (fields === payload) {
    if (action === 'audio') return { action, payload: { audioSrc: textOf(fields.audioSrc) ?? '' } };
    if (action === 'video') return { action, payload: readVideo(fields) };
    if (action === 'link') return { action, payload: readLink(fields) };
  }
  onSkip(`the action "${String(action)}"`);
  return undefined;
}

/**
 * Transcoding takes a real true: the text "true" or the number 1 reads as false.
 */
function readVideo({ videoSrc, videoSrc_S3id, captions, is_transcoding }: Record<string, unknown>) {
  return {
    videoSrc: textOf(videoSrc) ?? '',
    videoSrc_S3id: textOf(videoSrc_S3id),
    is_transcoding: is_transcoding === true,
    captions: readCaptionTracks(captions),
  };
}
