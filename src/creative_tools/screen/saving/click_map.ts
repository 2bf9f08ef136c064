import {
  calculateRectangularCoordsAroundCenter,
  type Point,
  rotatePointAroundCenter,
} from '../../../canvas/engine/base/fabric_coordinates';
import type { FabricData, ObjectRecord } from '../../../canvas/engine/base/page_record';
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

/** A page without a bounds rectangle has the size of an empty one. */
const DEFAULT_PAGE_SIZE = 1024;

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

/** The scale at which a stored picture was taken. */
function scaleToFit({ objects }: FabricData, { width, height }: Picture): number {
  const bounds = objects.find((object) => object.orvaneImplicitBounds);
  const page = bounds && sizeOf(bounds);
  return Math.min(
    width / (page?.width || DEFAULT_PAGE_SIZE),
    height / (page?.height || DEFAULT_PAGE_SIZE),
  );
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

function sizeOf({ width = 0, height = 0, scaleX = 1, scaleY = 1 }: ObjectRecord, scale = 1) {
  return { width: width * scaleX * scale, height: height * scaleY * scale };
}
