import { numberOf } from '../../../basics/outside_values';
import {
  calculateRectangularCoordsAroundCenter,
  type Point,
  rotatePointAroundCenter,
} from '../../../canvas/engine/base/fabric_coordinates';
import type { FabricData, ObjectRecord } from '../../../canvas/engine/base/page_record';
import { UnrevivedObject } from '../../../canvas/engine/loading/unrevived_object';
import {
  isObjectLinked,
  type LinkCarrier,
  type ObjectLink,
} from '../../../links/canvas_link_utils';
import { readCaptionTracks } from '../../../media/captions/caption_tracks';
import type {
  CompositeImageAction,
  CompositeImageMap,
  CompositeImageRegion,
} from './upload_records';

const EMPTY_PAGE_SIZE = 1024;

/** How far an origin lies from the object's centre, as a part of its width or height. */
const ORIGIN_OFFSETS: Record<string, number> = { left: -0.5, top: -0.5, right: 0.5, bottom: 0.5 };

/** The page's origin is the centre of its picture. */
interface Picture {
  width: number;
  height: number;
  /** Pixels for each page unit. */
  scale?: number;
}

/** Where on a page's picture its links, videos and voices are. */
export function generateCompositeImageMap(page: FabricData, picture: Picture): CompositeImageMap {
  const scale = picture.scale ?? scaleToFit(page, picture);
  return page.objects.flatMap((object) => {
    const actions = actionsOf(object);
    return actions.length > 0 ? { actions, ...placeOf(object, { ...picture, scale }) } : [];
  });
}

/** The scale at which a stored picture was taken: the page was as large as what lies on it. */
function scaleToFit({ objects }: FabricData, { width, height }: Picture): number {
  const reaches = objects.map(reachOf);
  return Math.min(
    width / (2 * Math.max(0, ...reaches.map(({ x }) => x)) || EMPTY_PAGE_SIZE),
    height / (2 * Math.max(0, ...reaches.map(({ y }) => y)) || EMPTY_PAGE_SIZE),
  );
}

/** How far from the page's origin an object is seen: its clip path may cut it at the edges of the page. */
function reachOf(object: ObjectRecord): Point {
  const place = new UnrevivedObject({ ...object, width: widthOf(object) });
  const { left, top, width, height } = place.getBoundingRect();
  const edges = (object.clipPath?.objects ?? []).filter(
    ({ type, absolutePositioned, inverted }) => type === 'rect' && absolutePositioned && !inverted,
  );
  return {
    x: Math.min(Math.max(-left, left + width), ...edges.map((edge) => sizeOf(edge).width / 2)),
    y: Math.min(Math.max(-top, top + height), ...edges.map((edge) => sizeOf(edge).height / 2)),
  };
}

function actionsOf(object: ObjectRecord): CompositeImageAction[] {
  const { type, orvaneLink, videoSrc_S3id, audioSrc_S3id } = object;
  const actions: CompositeImageAction[] = [];
  if (isObjectLinked(object as LinkCarrier)) {
    actions.push({ action: 'link', payload: orvaneLink as ObjectLink });
  }
  if (type === 'orvaneVideo' && isId(videoSrc_S3id)) {
    const captions = readCaptionTracks(object.captions).flatMap(
      ({ languageCode, captionSrc_S3id }) =>
        captionSrc_S3id ? { languageCode, captionSrc_S3id } : [],
    );
    actions.push({ action: 'video', payload: { videoSrc_S3id, captions } });
  }
  if (isId(audioSrc_S3id)) actions.push({ action: 'audio', payload: { audioSrc_S3id } });
  return actions;
}

const isId = (value: unknown): value is string => typeof value === 'string' && value !== '';

function placeOf(
  object: ObjectRecord,
  picture: Required<Picture>,
): Omit<CompositeImageRegion, 'actions'> {
  const { left = 0, top = 0, angle = 0, originX = 'left', originY = 'top' } = object;
  const { scale } = picture;
  const { width, height } = sizeOf(object, scale);
  const origin = { x: left * scale + picture.width / 2, y: top * scale + picture.height / 2 };
  const unturnedCenter: Point = {
    x: origin.x - (ORIGIN_OFFSETS[originX] ?? 0) * width,
    y: origin.y - (ORIGIN_OFFSETS[originY] ?? 0) * height,
  };
  const center = rotatePointAroundCenter(unturnedCenter, origin, angle);
  return { coords: calculateRectangularCoordsAroundCenter(center, width, height, angle), angle };
}

function sizeOf(object: ObjectRecord, scale = 1) {
  const { height = 0, scaleX = 1, scaleY = 1 } = object;
  return { width: widthOf(object) * scaleX * scale, height: height * scaleY * scale };
}

/** Until the canvas has laid it out, a label can have a text in place of its width. */
const widthOf = ({ width }: ObjectRecord) => numberOf(width) ?? 0;
