import { type Canvas, type FabricObject, IText } from 'fabric';
import { debounce } from '../../library/debounce';
import { EventDispatcher } from '../../library/event_dispatcher';
import type { FabricData } from '../engine/base/page_record';
import { areEqual } from '../engine/base/saved_values';
import { GroupingPencilBrush } from '../engine/brushes/grouping_pencil_brush';
import { OrvaneFabricEraser } from '../engine/brushes/orvane_fabric_eraser';
import { PointerBrush } from '../engine/brushes/pointer_brush';
import { ViewportClipManager } from '../engine/clipping/viewport_clip_manager';
import { type RotationDirection, rotateObject } from '../engine/controls/rotation_utils';
import { LockUtils } from '../engine/locking/lock_utils';
import type { OrvaneVideo } from '../engine/objects/orvane_fabric_video';
import { OrvaneFabricExtensions } from '../engine/orvane_fabric_extensions';
import { CanvasViewportManager } from '../engine/page/canvas_viewport_manager';
import { generateCompositeImageData } from '../engine/page/page_picture';
import { subscribeToCanvas } from './canvas_events';
import { resizeCanvas } from './canvas_size';
import type { CanvasViewProps } from './canvas_view_props';
import { finishGesture } from './finish_gesture';
import { applyDisabled, makeCanvas } from './make_canvas';
import { type BackgroundChoice, changeBackground } from './page_background';
import { recreateImplicitBounds, setViewportToBounds } from './page_edges';
import { PageLoader } from './page_loader';
import { getPageSvg } from './page_svg';
import { applyDrawingMode, applyPen } from './pen';
import { redrawLabelsLater } from './redraw_labels';
import { reportChange } from './report_changes';
import { takeThumbnail } from './thumbnail';
import { UpdateSuspension } from './update_suspension';
import { setPlayButtonsHidden } from './video_buttons';
import { listenToWindow } from './window_events';

/** What the tool screen keeps of a page that was serialized. */
export interface CanvasSerialization {
  /** The picture of the page: a JPEG data URL. */
  canvasData: string;
  /** The record that was reported or loaded last: that very one. */
  objectData: FabricData;
  /** The size of what the picture shows, in pixels of the canvas. */
  width: number;
  height: number;
  /** Pixels of the canvas for each page unit in the full view. */
  scale: number;
}

/**
 * One page on one canvas, for as long as the component is mounted: what references to
 * `OrvaneFabricCanvas` hold. Its behaviours are modules beside it that take the view; whatever
 * several of them need is kept here.
 */
export class CanvasView {
  readonly _canvas: Canvas;
  readonly _canvasViewportManager: CanvasViewportManager;
  readonly _viewportClipManager: ViewportClipManager;
  readonly _defaultBrush: GroupingPencilBrush;
  readonly _eraserBrush: OrvaneFabricEraser;
  readonly _pointerBrush: PointerBrush;

  /** The page that the canvas shows or is about to show. */
  _cachedFabricData?: FabricData;

  readonly updates = new UpdateSuspension();
  readonly pages = new PageLoader(this);

  readonly _generateThumbnailUrl = () => takeThumbnail(this);
  readonly _triggerGenerateThumbnailUrl = debounce(this._generateThumbnailUrl, 500);
  readonly _triggerResizedCanvas = debounce(() => resizeCanvas(this), 100);

  private stopListening?: () => void;

  constructor(
    place: HTMLElement,
    public props: CanvasViewProps,
  ) {
    OrvaneFabricExtensions.initialize(props.performanceSettings);
    this._canvas = makeCanvas(place, props);
    props.onCanvasInitialized?.(this._canvas);
    this._canvasViewportManager = new CanvasViewportManager(this._canvas, props.featureFlags);
    this._viewportClipManager = new ViewportClipManager(this._canvas);
    this._defaultBrush = new GroupingPencilBrush(this._canvas);
    this._eraserBrush = new OrvaneFabricEraser(this._canvas);
    this._pointerBrush = new PointerBrush(this._canvas);
    subscribeToCanvas(this);
    applyDisabled(this);
    applyPen(this);
    applyDrawingMode(this);
    void this.showFirstPage();
  }

  private async showFirstPage(): Promise<void> {
    this.showPage();
    await this.pages.whenShown();
    if (this._canvas.disposed) return;
    this.props.addExternalAssetsToCanvas();
    EventDispatcher.dispatch(document, 'canvasLoaded');
    this.stopListening = listenToWindow(this);
  }

  /** Takes what the component was last drawn with. */
  update(props: CanvasViewProps): void {
    const { dimensions, pen, drawingMode, isCanvasDisabled } = this.props;
    this.props = props;
    if (!areEqual(props.dimensions, dimensions)) this._triggerResizedCanvas();
    this.showPage();
    if (props.pen !== pen) finishGesture(this._canvas);
    applyPen(this);
    if (props.drawingMode !== drawingMode) applyDrawingMode(this);
    if (props.isCanvasDisabled !== isCanvasDisabled) applyDisabled(this);
    if (props.needsiOS10FontHacks)
      void this.pages.whenShown().then(() => redrawLabelsLater(this._canvas));
  }

  private showPage(): void {
    const { fabricData } = this.props;
    if (fabricData === this._cachedFabricData) return;
    this._cachedFabricData = fabricData;
    this.pages.load(fabricData);
  }

  unmount(): void {
    this.finishGesture();
    // What is still loading has no page to come to.
    this.updates.hold();
    EventDispatcher.dispatch(document, 'canvasUnloaded');
    this.stopListening?.();
    this._triggerGenerateThumbnailUrl.cancel();
    this._triggerResizedCanvas.cancel();
    this._canvas.wrapperEl.remove();
    void this._canvas.dispose();
  }

  /**
   * Whoever reads the canvas, or does something to the page that was asked for last, waits for
   * this first.
   */
  whenPageIsShown(): Promise<void> {
    return this.pages.whenShown();
  }

  /**
   * Has a stroke or a text that is under way reported now. To be called before an undo and before
   * another page is brought on screen: it belongs to this one.
   */
  finishGesture(): void {
    finishGesture(this._canvas);
    this._canvas.textEditingManager.exitTextEditing();
  }

  serialize(): CanvasSerialization {
    const { _canvas, _canvasViewportManager, _cachedFabricData } = this;
    if (!this.pages.isShown || !_cachedFabricData) {
      throw new Error('The page is still loading: wait for whenPageIsShown()');
    }
    setViewportToBounds(this);
    const { cropped, scale } = generateCompositeImageData(_canvas, _canvasViewportManager, false);
    const { imageUrl, width, height } = cropped;
    return { canvasData: imageUrl, objectData: _cachedFabricData, width, height, scale };
  }

  async updatePageSettings(pageSettings: Record<string, unknown>): Promise<void> {
    if (!this.pages.isShown) await this.pages.whenShown();
    this._canvas.orvanePageSettings = pageSettings;
    reportChange(this);
  }

  _changeBackground(...choice: BackgroundChoice): Promise<void> {
    return changeBackground(this, ...choice);
  }

  getNumAudioObjects(): number {
    return this.props.fabricData.objects.filter(({ audioSrc }) => audioSrc).length;
  }

  getImageCount(): number {
    return this._canvas.getObjects('image').length;
  }

  getPlaybackVideo(): ReturnType<OrvaneVideo['getPlaybackData']> | null {
    const [video] = this._canvas.getObjects('orvaneVideo') as OrvaneVideo[];
    return video?.getPlaybackData() ?? null;
  }

  _hidePlayButtons(): void {
    setPlayButtonsHidden(this, true);
  }

  _showPlayButtons(): void {
    setPlayButtonsHidden(this, false);
  }

  zoomIn(): void {
    this._canvasViewportManager.zoomIn();
  }

  zoomOut(): void {
    this._canvasViewportManager.zoomOut();
  }

  zoomFullyOut(): void {
    this._canvasViewportManager.zoomTo(1);
    this._canvas.renderAll();
  }

  panBy(deltaX: number, deltaY: number, event?: Event): void {
    this._canvasViewportManager.panBy(deltaX, deltaY, event);
  }

  /** Counter-clockwise by default. */
  rotateObject(object: FabricObject, direction?: RotationDirection): void {
    rotateObject(object, this._canvas, () => recreateImplicitBounds(this), direction);
    setViewportToBounds(this);
  }

  /** Of several pictures none is turned: nobody could tell which. */
  rotateAlbumImage(): void {
    const [picture, ...others] = this._canvas.getObjects('image');
    if (picture && others.length === 0) this.rotateObject(picture);
  }

  getActiveObject(): FabricObject | undefined {
    return this._canvas.getActiveObject();
  }

  activeObjectIsActionable(): boolean {
    const active = this.getActiveObject();
    const isEditing = active instanceof IText && active.isEditing;
    return active !== undefined && !isEditing && LockUtils.objectIsActionable(active);
  }

  deleteActiveObject(): void {
    const active = this.getActiveObject();
    if (active && this.activeObjectIsActionable()) this._canvas.remove(active);
  }

  getSvgForTesting(): string {
    return getPageSvg(this._canvas);
  }
}
