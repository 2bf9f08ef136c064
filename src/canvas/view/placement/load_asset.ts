import { type Canvas, FabricImage, type Textbox, util, type XY } from 'fabric';
import { internalsOf } from '../../engine/base/fabric_internals';
import { LOCK_STATUS, type LockStatus, MIN_SCALE_LIMIT } from '../../engine/base/saved_keys';
import { isDrawing } from '../../engine/brushes/stroke_targets';
import { LockUtils } from '../../engine/locking/lock_utils';
import { OrvaneVideo, type VideoKeys } from '../../engine/objects/orvane_fabric_video';
import { type Entrance, showEntrance } from '../../engine/redraw/entrance';
import type { CanvasView } from '../canvas_view';
import {
  clipObjectToBounds,
  recreateImplicitBounds,
  setViewportToBounds,
} from '../page/page_edges';
import { reportChange } from '../report_changes';
import { ATTACHMENT_EDITOR_MODES } from '../selection/interaction_store';
import { moveBy } from '../selection/transforms';
import { moveToFreePlace } from './avoid_overlap';

export type AssetObjectType = 'image' | 'orvaneVideo';

export interface LoadAssetOptions {
  /** 1 fills the canvas, and is for the first object of a page; later ones get 0.5. */
  scale?: number;
  /** Where its centre goes, in pixels of the canvas element. Not for one that fills the canvas. */
  coords?: XY;
  /** Page units right and down of its place. Only with `setAsActiveObject`. */
  offset?: number;
  avoidOverlap?: boolean;
  animation?: Entrance;
  /**
   * Otherwise nothing is selected afterwards. Nor is it for somebody who went on drawing: that would
   * end it. Whoever writes, drags, links or records keeps their own object selected.
   */
  setAsActiveObject?: boolean;
  /** When it was asked for, as `performance.now()` told it, if it took time to come this far. */
  askedAt?: number;
  lockStatus?: LockStatus;
  /** Keys that the object has from the start. */
  metadata?: Partial<
    VideoKeys & Pick<FabricImage, 'siteURL' | 'originalSource' | 'orvaneLink' | 'src_S3id'>
  >;
}

const FULL_SIZE = 1;
const HALF_SIZE = 0.5;

/**
 * Places a picture, or a video by its poster, and reports that as one change. Returns nothing, and
 * leaves the page as it was, if the picture doesn't load.
 */
export function loadAsset(
  view: CanvasView,
  type: AssetObjectType,
  address: string,
  options: LoadAssetOptions = {},
): Promise<FabricImage | undefined> {
  const { _canvas: canvas } = view;
  const isSomebodyAtWork = watchWork(view, options.askedAt);
  return view.placementQueue.place(build(view, type, address, options), (asset) => {
    const isAtWork = isSomebodyAtWork();
    const written = view.activeLabelIsEditing() ? view.getActiveLabel() : null;
    if (written) reportText(canvas, written);
    if (!isAtWork) view.deselectActiveObjects();
    view.updates.during(() => {
      put(view, asset, options);
      // The picture may cover the page.
      if (written) canvas.bringObjectToFront(written);
      if (options.setAsActiveObject && !isAtWork) canvas.setActiveObject(asset);
    });
    if (options.animation) showEntrance(asset, options.animation);
    if (!isAtWork) view.menus.showContextMenu();
    view.props.onObjectModified?.({ target: asset });
    reportChange(view);
  });
}

/**
 * To be called when an object is asked for, or is about to load. What it returns tells, once the object is
 * there, whether selecting it would interrupt somebody: they have drawn since, or write, drag, link or record.
 */
export function watchWork(view: CanvasView, askedAt = performance.now()): () => boolean {
  const { _canvas: canvas, interaction } = view;
  const wasDrawing = isDrawing(canvas);
  return () =>
    wasDrawing ||
    view.lastStrokeBeganAt > askedAt ||
    view.activeLabelIsEditing() ||
    canvas._currentTransform !== null ||
    ATTACHMENT_EDITOR_MODES.includes(interaction.state.objectContextMenuMode);
}

/** Else an undo of what comes next would take the text as well. */
export function reportText(canvas: Canvas, label: Textbox): void {
  const { _textBeforeEdit: reported } = internalsOf<{ _textBeforeEdit: string }>(label);
  if (label.text !== reported) canvas.fire('object:modified', { target: label });
}

async function build(
  view: CanvasView,
  type: AssetObjectType,
  address: string,
  { metadata }: LoadAssetOptions,
): Promise<FabricImage> {
  const picture = await util.loadImage(address, { crossOrigin: 'anonymous' }).catch((error) => {
    if (address.includes('localhost')) view.props.handleiOSCanvasImageAssetFirewalling?.();
    throw error;
  });
  if (!picture.naturalWidth || !picture.naturalHeight) throw new Error('The picture has no size');
  const keys = {
    originX: 'center',
    originY: 'center',
    ...metadata,
    minScaleLimit: MIN_SCALE_LIMIT,
  } as const;
  return type === 'image' ? new FabricImage(picture, keys) : new OrvaneVideo(picture, keys);
}

function put(view: CanvasView, asset: FabricImage, options: LoadAssetOptions): void {
  const { _canvas: canvas, _canvasViewportManager: viewport } = view;
  const isPageEmpty = canvas.getObjects().every((object) => object.orvaneImplicitBounds);
  const { scale = isPageEmpty ? FULL_SIZE : HALF_SIZE, coords, offset = 0 } = options;
  const fit = Math.min(canvas.width / asset.width, canvas.height / asset.height);
  asset.scale((scale * fit) / canvas.getZoom());

  if (coords && scale !== FULL_SIZE) viewport.centerObjectOnPoint(asset, coords);
  else if (options.avoidOverlap) moveToFreePlace(view, asset);
  else viewport.positionObjectInViewport(asset, 'center', true);
  if (options.setAsActiveObject) moveBy(asset, offset, offset);
  canvas.add(asset);

  if (options.avoidOverlap || view.props.featureFlags?.unexpectedCanvasResizingBugFixes) {
    clipObjectToBounds(view, asset);
  }
  if (scale === FULL_SIZE) {
    recreateImplicitBounds(view);
    setViewportToBounds(view);
  }
  LockUtils.setLockStatusForObject(asset, options.lockStatus ?? LOCK_STATUS.UNLOCKED);
}
