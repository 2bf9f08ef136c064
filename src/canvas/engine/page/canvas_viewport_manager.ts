import { type Canvas, type FabricObject, Point, Rect, type TMat2D, type TSize, util } from 'fabric';
import { clamp } from '../../../library/clamp';
import type { FeatureFlags } from '../../../services/containers/feature_flags_container';
import { isBackgroundImage } from './background_image';
import { dispatchViewportEvent } from './viewport_events';

/** The steps of the user's zoom; the first shows the whole page. */
export const ZOOM_LEVELS = [1, 1.5, 2, 2.5, 3, 3.5, 4];
const FULL_VIEW = 1;
const MAX_ZOOM = 4;

/** Scale or zoom for each unit that the wheel turns with the control key held, as track pads report a pinch. */
export const TRACK_PAD_PINCH_SCALE_FACTOR = 0.05;

const EMPTY_PAGE_SIZE = 1024;

/** A smaller change of the scale can't be seen, but would have every object's cache redrawn. */
const SMALLEST_SCALE_CHANGE = 1e-6;

/** The page as it is seen when fully zoomed out: a box around the canvas's origin, in page units. */
export interface VirtualDimensions {
  top: number;
  left: number;
  right: number;
  bottom: number;
  width: number;
  height: number;
  /** Pixels of the canvas element for each page unit. */
  zoom: number;
}

/** Where in the view an object is placed, as parts of its width and height. */
const ANCHORS: Record<string, { x: number; y: number }> = {
  center: { x: 0.5, y: 0.5 },
  top: { x: 0.5, y: 0.25 },
  left: { x: 0.25, y: 0.5 },
  bottom: { x: 0.5, y: 0.75 },
  right: { x: 0.75, y: 0.5 },
};

/** Lays the page onto the canvas element: fits it, zooms and pans within it, and places objects in sight. */
export class CanvasViewportManager {
  /** The user's zoom, one of `ZOOM_LEVELS`. */
  zoomPercentage = FULL_VIEW;

  private virtualDimensions = virtualPage({ width: EMPTY_PAGE_SIZE, height: EMPTY_PAGE_SIZE }, 1);
  private fullScreenTransform?: TMat2D;

  constructor(
    private readonly canvas: Canvas,
    private readonly featureFlags: FeatureFlags = {},
  ) {}

  /** Fits the page into the element. The user's zoom stays, and so does the place that is looked at. */
  setViewportToBounds(): void {
    const { width, height, viewportTransform } = this.canvas;
    this._ensureImplicitBoundsObjectExists();
    const page = this.getPageSize();
    const lastZoom = this.virtualDimensions.zoom;
    const zoom = Math.min(width / page.width, height / page.height);
    const isSeenAlike = Math.abs(zoom / lastZoom - 1) < SMALLEST_SCALE_CHANGE;
    this.virtualDimensions = virtualPage(page, isSeenAlike ? lastZoom : zoom);
    const fit = this.virtualDimensions.zoom;
    this.fullScreenTransform = [fit, 0, 0, fit, width / 2, height / 2];
    this._moveViewportInBounds(viewportTransform[4], viewportTransform[5]);
  }

  zoomTo(requestedZoom: number): void {
    const { canvas, zoomPercentage: oldZoom } = this;
    const zoom = clamp(requestedZoom, FULL_VIEW, MAX_ZOOM);
    const selected = zoom > oldZoom ? this.getSelectedObjectInSight() : undefined;
    const focus = selected?.getCenterPoint() ?? canvas.getVpCenter();
    this.zoomPercentage = zoom;
    const scale = this.virtualDimensions.zoom * zoom;
    this._moveViewportInBounds(
      canvas.width / 2 - focus.x * scale,
      canvas.height / 2 - focus.y * scale,
    );
    dispatchViewportEvent('viewport:zoom:changed', {
      oldZoom,
      zoom,
      viewport: canvas.viewportTransform,
      canvasDimensions: sizeOf(canvas),
    });
  }

  zoomIn(): void {
    this.zoomTo(ZOOM_LEVELS.find((level) => level > this.zoomPercentage) ?? MAX_ZOOM);
  }

  zoomOut(): void {
    this.zoomTo(ZOOM_LEVELS.filter((level) => level < this.zoomPercentage).at(-1) ?? FULL_VIEW);
  }

  /** Moves the page by pixels of the element, as far as its edges. When all of it is in sight, nothing happens. */
  panBy(dx: number, dy: number, originatingEvent?: Event | Touch): void {
    const { canvas, zoomPercentage: zoom } = this;
    if (zoom <= FULL_VIEW) return;
    const oldViewport = canvas.viewportTransform;
    this._moveViewportInBounds(oldViewport[4] + dx, oldViewport[5] + dy);
    dispatchViewportEvent('viewport:pan:changed', {
      zoom,
      oldViewport,
      viewport: canvas.viewportTransform,
      canvasDimensions: sizeOf(canvas),
      originatingEvent,
    });
  }

  /** An object that only touches the edge of what is seen is not in sight. */
  isObjectInViewport(object: FabricObject): boolean {
    const { left, top, width, height } = object.getBoundingRect();
    const { tl, br } = this.canvas.vptCoords;
    return left + width > tl.x && top + height > tl.y && left < br.x && top < br.y;
  }

  /** `point` is in pixels of the canvas element. */
  centerObjectOnPoint(object: FabricObject, point: { x: number; y: number }): void {
    const { canvas } = this;
    const center = new Point(point).transform(util.invertTransform(canvas.viewportTransform));
    canvas._centerObject(object, center);
  }

  /** Without `noOffset` the place is a little random, so that objects added in a row don't hide each other. */
  positionObjectInViewport(object: FabricObject, anchor = 'center', noOffset = false): void {
    const { width, height } = this.canvas;
    const { x, y } = ANCHORS[anchor] ?? { x: 0, y: 0 };
    this.centerObjectOnPoint(object, {
      x: width * (x + (noOffset ? 0 : randomBetween(-0.1, 0.1))),
      y: height * (y + (noOffset ? 0 : randomBetween(-0.05, 0.05))),
    });
  }

  /** Has the size of the page follow its present content. */
  recreateImplicitBounds(): void {
    const bounds = this.canvas.getObjects().find((object) => object.orvaneImplicitBounds);
    if (bounds) this.canvas.remove(bounds);
    this._ensureImplicitBoundsObjectExists();
  }

  getVirtualDimensions(): Readonly<VirtualDimensions> {
    return this.virtualDimensions;
  }

  /** How the whole page is seen; nothing before the first fit. */
  getFullScreenViewportTransform(): TMat2D | undefined {
    return this.fullScreenTransform;
  }

  /**
   * Moves the page to this offset, in pixels of the element, or as near to it as possible: a zoomed
   * view never shows more than the view of the whole page does.
   */
  private _moveViewportInBounds(x: number, y: number): void {
    const { canvas, zoomPercentage } = this;
    const { width, height, viewportTransform } = canvas;
    const scale = this.virtualDimensions.zoom * zoomPercentage;
    const keepWithin = (offset: number, size: number) =>
      clamp(offset, size - (size * zoomPercentage) / 2, (size * zoomPercentage) / 2);
    const moved: TMat2D = [scale, 0, 0, scale, keepWithin(x, width), keepWithin(y, height)];
    if (moved.some((value, index) => value !== viewportTransform[index])) {
      canvas.setViewportTransform(moved);
    }
  }

  private getSelectedObjectInSight(): FabricObject | undefined {
    const selected = this.canvas.getActiveObject();
    const isFocus =
      selected &&
      this.isObjectInViewport(selected) &&
      !isBackgroundImage(selected, this.virtualDimensions);
    return isFocus ? selected : undefined;
  }

  /** An invisible rectangle that is saved with the page keeps the page's size when its content shrinks. */
  private _ensureImplicitBoundsObjectExists(): void {
    if (this.canvas.getObjects().some((object) => object.orvaneImplicitBounds)) return;
    this._createImplicitBounds(this.getPageSize());
  }

  private _createImplicitBounds({ width, height }: TSize): void {
    const bounds = new Rect({
      originX: 'center',
      originY: 'center',
      left: 0,
      top: 0,
      width,
      height,
      strokeWidth: 0,
      opacity: 0,
      selectable: false,
      evented: false,
      lockMovementX: true,
      lockMovementY: true,
      hoverCursor: this.canvas.defaultCursor,
      orvaneImplicitBounds: true,
    });
    this.canvas.add(bounds);
  }

  /** The smallest page around the origin that holds the content; an empty page's size without any. */
  private getPageSize(): TSize {
    const { left, top, right, bottom } = this._getContentBounds();
    const sizeOrDefault = (size: number) =>
      size > 0 && Number.isFinite(size) ? size : EMPTY_PAGE_SIZE;
    return {
      width: sizeOrDefault(2 * Math.max(-left, right)),
      height: sizeOrDefault(2 * Math.max(-top, bottom)),
    };
  }

  private _getContentBounds() {
    const boxes = this.canvas
      .getObjects()
      .filter((object) => !object.orvaneIsUnclipped)
      .map((object) => object.getClippedBoundingRect())
      .filter(({ width, height }) => {
        return !this.featureFlags.unexpectedCanvasResizingBugFixes || (width > 0 && height > 0);
      });
    return {
      left: Math.min(...boxes.map(({ left }) => left)),
      top: Math.min(...boxes.map(({ top }) => top)),
      right: Math.max(...boxes.map(({ left, width }) => left + width)),
      bottom: Math.max(...boxes.map(({ top, height }) => top + height)),
    };
  }
}

function virtualPage({ width, height }: TSize, zoom: number): VirtualDimensions {
  return {
    top: -height / 2,
    left: -width / 2,
    right: width / 2,
    bottom: height / 2,
    width,
    height,
    zoom,
  };
}

function sizeOf({ width, height }: TSize): TSize {
  return { width, height };
}

function randomBetween(low: number, high: number): number {
  return low + Math.random() * (high - low);
}
