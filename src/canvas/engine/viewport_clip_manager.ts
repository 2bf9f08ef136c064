import { type Canvas, type FabricObject, Rect } from 'fabric';
import { clipPathOf, clipShapesOf, ensureClipGroup } from './clip_path';
import { isGroup, isGroupOfType, ORVANE_GROUP_TYPE } from './saved_keys';

/** As wide or high as this, a clip doesn't limit an object in that direction. */
const UNBOUNDED = 20000;

/** Sizes and places that differ by less are the same; saved numbers are rounded. */
const TOLERANCE = 0.01;

/** A clip that spans the view but for this much was made for it. */
const VIEW_TOLERANCE = 2;

interface Size {
  width: number;
  height: number;
}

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
    const clips = viewportClipsOf(object);
    const limits = [this.getVisibleSize(), ...clips];
    const size = {
      width: Math.min(UNBOUNDED, ...limits.map(({ width }) => width)),
      height: Math.min(UNBOUNDED, ...limits.map(({ height }) => height)),
    };
    const reach = reachOf(object);
    if (reach.width <= size.width) size.width = UNBOUNDED;
    if (reach.height <= size.height) size.height = UNBOUNDED;
    const isNeeded = size.width < UNBOUNDED || size.height < UNBOUNDED;
    const fitting = clips.find(
      ({ width, height }) => width - TOLERANCE <= size.width && height - TOLERANCE <= size.height,
    );
    const clip = isNeeded ? (fitting ?? makeViewportClip(size)) : undefined;
    replaceViewportClips(object, clips, clip ? [clip] : []);
  }

  /** Lifts the clips that a drag would show to be wrong; narrower ones stay until the object lies within them. */
  unclipObjectFromBounds(object: FabricObject): void {
    object.orvaneIsUnclipped = true;
    object.setCoords();
    const view = this.getVisibleSize();
    const reach = reachOf(object);
    const clips = viewportClipsOf(object);
    const kept = clips.filter(
      ({ width, height }) =>
        (width < view.width - VIEW_TOLERANCE && width < reach.width) ||
        (height < view.height - VIEW_TOLERANCE && height < reach.height),
    );
    replaceViewportClips(object, clips, kept);
  }

  private getVisibleSize(): Size {
    const { tl, br } = this.canvas.vptCoords;
    return { width: br.x - tl.x, height: br.y - tl.y };
  }
}

/** The smallest size of a box around the page's origin that holds the whole object. */
function reachOf(object: FabricObject): Size {
  const { left, top, width, height } = object.getBoundingRect();
  return {
    width: 2 * Math.max(-left, left + width),
    height: 2 * Math.max(-top, top + height),
  };
}

/** They are known by their place alone, since a page is saved and loaded between two clippings. */
function viewportClipsOf(object: FabricObject): FabricObject[] {
  if (!isGroup(clipPathOf(object))) return [];
  return clipShapesOf(object).filter((shape) => {
    const { x, y } = shape.getCenterPoint();
    const isCentred = Math.abs(x) < TOLERANCE && Math.abs(y) < TOLERANCE;
    return shape.type === 'rect' && shape.absolutePositioned && isCentred;
  });
}

function makeViewportClip({ width, height }: Size): Rect {
  return new Rect({
    originX: 'center',
    originY: 'center',
    left: 0,
    top: 0,
    width,
    height,
    fill: '#000000',
    absolutePositioned: true,
    objectCaching: false,
  });
}

/** Leaves alone what stays, so that an object that is clipped as before is not drawn anew. */
function replaceViewportClips(
  object: FabricObject,
  clips: FabricObject[],
  wanted: FabricObject[],
): void {
  const surplus = clips.filter((clip) => !wanted.includes(clip));
  const missing = wanted.filter((clip) => !clips.includes(clip));
  if (surplus.length + missing.length === 0) return;
  const clipGroup = ensureClipGroup(object, ORVANE_GROUP_TYPE.VIEWPORT_CLIPPING);
  clipGroup.remove(...surplus);
  clipGroup.add(...missing);
  if (clipGroup.isEmpty()) object.set('clipPath', undefined);
  object.set('dirty', true);
}
