import { type Canvas, type FabricObject, Rect, type TBBox, type TSize } from 'fabric';
import { isGroupOfType, ORVANE_GROUP_TYPE } from '../base/saved_keys';
import { ROUNDING_ERROR } from '../base/saved_numbers';
import { clipShapesOf, ensureClipGroup, extentOfClip, pageEdgesOf, UNBOUNDED } from './clip_path';

/** How much narrower than the view a clip may be that was made for it. */
const VIEW_TOLERANCE = 2;

/**
 * Cuts objects at the edges of what the canvas shows when fully zoomed out, so that what sticks out of
 * the page neither shows nor makes the page larger. An object that is dragged is whole again meanwhile.
 */
export class ViewportClipManager {
  constructor(private readonly canvas: Canvas) {}

  /** An object never shows more of itself after this than before. */
  clipObjectToBounds(object: FabricObject): void {
    if (isGroupOfType(object.group, ORVANE_GROUP_TYPE.DRAWING)) {
      this.clipObjectToBounds(object.group);
      return;
    }
    object.orvaneIsUnclipped = false;
    if (object.clipPath) ensureClipGroup(object, ORVANE_GROUP_TYPE.VIEWPORT_CLIPPING);
    const clips = pageEdgesOf(object);
    const limits = [this.getVisibleSize(), ...clips];
    const size = {
      width: Math.min(UNBOUNDED, ...limits.map(({ width }) => width)),
      height: Math.min(UNBOUNDED, ...limits.map(({ height }) => height)),
    };
    const reach = sizeAround(object.getBoundingRect());
    if (reach.width - ROUNDING_ERROR <= size.width) size.width = UNBOUNDED;
    if (reach.height - ROUNDING_ERROR <= size.height) size.height = UNBOUNDED;
    const isNeeded = size.width < UNBOUNDED || size.height < UNBOUNDED;
    const fitting = clips.find(
      ({ width, height }) =>
        width - ROUNDING_ERROR <= size.width && height - ROUNDING_ERROR <= size.height,
    );
    const clip = isNeeded ? (fitting ?? makeEdge(size)) : undefined;
    updateViewportClipOnObject(object, clips, clip ? [clip] : []);
  }

  /** Lifts the clips that a drag would show to be wrong; narrower ones stay until the object lies within them. */
  unclipObjectFromBounds(object: FabricObject): void {
    object.orvaneIsUnclipped = true;
    object.setCoords();
    const view = this.getVisibleSize();
    const reach = sizeAround(object.getBoundingRect());
    const clips = pageEdgesOf(object);
    const kept = clips.filter(
      ({ width, height }) =>
        (isSmaller(width, view.width) && width < reach.width) ||
        (isSmaller(height, view.height) && height < reach.height),
    );
    updateViewportClipOnObject(object, clips, kept);
  }

  private getVisibleSize(): TSize {
    const { tl, br } = this.canvas.vptCoords;
    return { width: br.x - tl.x, height: br.y - tl.y };
  }
}

/** Whether the object's clip path would cut something off that is drawn on it in sight now. */
export function isCutInSight(object: FabricObject, { vptCoords: { tl, br } }: Canvas): boolean {
  const edges = pageEdgesOf(object);
  const view = sizeAround({ left: tl.x, top: tl.y, width: br.x - tl.x, height: br.y - tl.y });
  return (
    clipShapesOf(object).length > edges.length ||
    edges.some((edge) => isSmaller(edge.width, view.width) || isSmaller(edge.height, view.height))
  );
}

function isSmaller(clip: number, view: number): boolean {
  return extentOfClip(clip) < view - VIEW_TOLERANCE;
}

/** The smallest size of a box around the page's origin that holds the whole of another box. */
function sizeAround({ left, top, width, height }: TBBox): TSize {
  return {
    width: 2 * Math.max(-left, left + width),
    height: 2 * Math.max(-top, top + height),
  };
}

function makeEdge({ width, height }: TSize): Rect {
  return new Rect({
    originX: 'center',
    originY: 'center',
    left: 0,
    top: 0,
    width,
    height,
    strokeWidth: 0,
    fill: '#000000',
    absolutePositioned: true,
    objectCaching: false,
  });
}

/** The edges cut what the canvas shows of an object, so the picture that it keeps of itself stays valid. */
function updateViewportClipOnObject(
  object: FabricObject,
  edges: FabricObject[],
  wanted: FabricObject[],
): void {
  const surplus = edges.filter((edge) => !wanted.includes(edge));
  const missing = wanted.filter((edge) => !edges.includes(edge));
  if (surplus.length + missing.length === 0) return;
  const { dirty } = object;
  const clipGroup = ensureClipGroup(object, ORVANE_GROUP_TYPE.VIEWPORT_CLIPPING);
  clipGroup.remove(...surplus);
  clipGroup.add(...missing);
  if (clipGroup.isEmpty()) object.set('clipPath', undefined);
  object.dirty = dirty;
}
