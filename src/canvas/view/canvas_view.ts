import { type Canvas, type FabricObject, Textbox } from 'fabric';
import { debounce } from '../../library/debounce';
import { EventDispatcher } from '../../library/event_dispatcher';
import { ExternalStore } from '../../library/external_store';
import type { FabricData } from '../engine/base/page_record';
import { areEqual } from '../engine/base/saved_values';
import { GroupingPencilBrush } from '../engine/brushes/grouping_pencil_brush';
import { OrvaneFabricEraser } from '../engine/brushes/orvane_fabric_eraser';
import { PointerBrush } from '../engine/brushes/pointer_brush';
import { isDrawing } from '../engine/brushes/stroke_targets';
import { ViewportClipManager } from '../engine/clipping/viewport_clip_manager';
import { LockUtils } from '../engine/locking/lock_utils';
import { isShape } from '../engine/objects/shape_utils';
import { OrvaneFabricExtensions } from '../engine/orvane_fabric_extensions';
import { CanvasViewportManager } from '../engine/page/canvas_viewport_manager';
import { subscribeToCanvas } from './canvas_events';
import type { CanvasViewProps } from './canvas_view_props';
import { finishGesture } from './finish_gesture';
import { dropFocus } from './keyboard/canvas_focus';
import type { ActionButtonRefs, ButtonRef } from './keyboard/focus_order';
import { addAudioTextLabel, addLabel } from './labels/add_label';
import { getLabelEditingData } from './labels/host_label_editor';
import { finishEditing } from './labels/label_editing';
import { redrawLabelsLater } from './labels/redraw_labels';
import { applyDisabled, makeCanvas } from './make_canvas';
import { resizeCanvas } from './page/canvas_size';
import { eraseAll } from './page/erase_all';
import { changeBackground } from './page/page_background';
import { PageLoader } from './page/page_loader';
import { getPageSvg } from './page/page_svg';
import { PictureAhead } from './page/picture_ahead';
import { serializePage } from './page/serialize_page';
import { takeThumbnail } from './page/thumbnail';
import { applyDrawingMode, applyPen } from './pen';
import { addShape } from './placement/add_object';
import { overlapsBottomSafeArea } from './placement/bottom_safe_area';
import { loadAsset } from './placement/load_asset';
import { pasteObject } from './placement/paste_object';
import { PlacementQueue } from './placement/placement_queue';
import { reportChange } from './report_changes';
import {
  ATTACHMENT_EDITOR_MODES,
  IDLE,
  type ObjectContextMenuMode,
} from './selection/interaction_store';
import { ObjectMenus } from './selection/object_menus';
import { rotate, rotateOnlyPicture } from './selection/rotation';
import { deselect, selectTopmostMovable, selectTopmostShape } from './selection/selection';
import { SelectionStyle } from './selection/selection_style';
import { announceLockStatus, showAccessibilitySettings } from './selection/status_messages';
import { nudge } from './selection/transforms';
import { Wheel } from './selection/wheel';
import { UpdateSuspension } from './update_suspension';
import { getPlaybackVideo, removeVideo, setPlayButtonsHidden } from './videos';
import { listenToWindow } from './window_events';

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

  /** By the clock of `performance.now()`. */
  lastStrokeBeganAt = Number.NEGATIVE_INFINITY;

  readonly updates = new UpdateSuspension();
  readonly pages = new PageLoader(this);
  readonly placementQueue = new PlacementQueue(this);
  readonly interaction = new ExternalStore(IDLE);
  readonly menus = new ObjectMenus(this);
  readonly selectionStyle = new SelectionStyle(this);
  readonly wheel = new Wheel(this);
  readonly pictureAhead = new PictureAhead(this);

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

  /** Takes the props of the latest render. */
  update(props: CanvasViewProps): void {
    const before = this.props;
    this.props = props;
    if (!areEqual(props.dimensions, before.dimensions)) this._triggerResizedCanvas();
    this.showPage();
    // A drag goes on: the very press that began it gives the hand the object's colour.
    if (isDrawing(this._canvas) && !areEqual(props.pen, before.pen)) finishGesture(this._canvas);
    applyPen(this);
    if (props.drawingMode !== before.drawingMode) applyDrawingMode(this);
    this.selectionStyle.follow(before);
    if (props.isCanvasDisabled !== before.isCanvasDisabled) applyDisabled(this);
    this._canvas.implementsCustomTextEditing = props.editTextLabel !== undefined;
    if (props.needsiOS10FontHacks)
      void this.pages.whenShown().then(() => redrawLabelsLater(this._canvas));
  }

  private showPage(): void {
    const { fabricData, pageId } = this.props;
    if (fabricData === this._cachedFabricData && pageId === this.pages.pageId) return;
    this.finishGesture();
    this.deselectActiveObjects();
    dropFocus(this);
    this.interaction.setState(IDLE);
    this._cachedFabricData = fabricData;
    this.pages.load(fabricData, pageId);
  }

  unmount(): void {
    this.finishGesture();
    // What is still loading has no page to come to.
    this.updates.hold();
    EventDispatcher.dispatch(document, 'canvasUnloaded');
    this.stopListening?.();
    this._triggerGenerateThumbnailUrl.cancel();
    this._triggerResizedCanvas.cancel();
    this.pictureAhead.stop();
    this.menus.cancelShowing();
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

  /** Asks again for pictures that did not load. */
  async reloadPage(): Promise<void> {
    this.finishGesture();
    const { _cachedFabricData: fabricData, pages } = this;
    if (fabricData && pages.pageId) pages.load(fabricData, pages.pageId);
    await pages.whenShown();
  }

  /**
   * Has a stroke or a text that is in progress reported now. To be called before an undo and before
   * another page is brought on screen: it belongs to this one.
   */
  finishGesture(): void {
    finishGesture(this._canvas);
    this.wheel.commitPinch.flush();
    // An open editor may give an empty label a link or a voice yet, which would go with the label.
    const { objectContextMenuMode } = this.interaction.state;
    if (!ATTACHMENT_EDITOR_MODES.includes(objectContextMenuMode)) finishEditing(this);
    this.reportOpenDialog?.();
  }

  /** Set while a dialog writes into an object: reports what it has changed so far. */
  reportOpenDialog?: () => void;

  readonly serialize = this.bind(serializePage);

  async updatePageSettings(pageSettings: Record<string, unknown>): Promise<void> {
    if (!this.pages.isShown) await this.pages.whenShown();
    this._canvas.orvanePageSettings = pageSettings;
    reportChange(this);
  }

  readonly _changeBackground = this.bind(changeBackground);

  /** Counted in the page's record: it is never a render behind, and holds what did not load, too. */
  getNumAudioObjects(): number {
    return this._cachedFabricData?.objects.filter(({ audioSrc }) => audioSrc).length ?? 0;
  }

  getImageCount(): number {
    return this._canvas.getObjects('image').length;
  }

  readonly getPlaybackVideo = this.bind(getPlaybackVideo);
  readonly _hidePlayButtons = () => setPlayButtonsHidden(this, true);
  readonly _showPlayButtons = () => setPlayButtonsHidden(this, false);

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

  panBy(deltaX: number, deltaY: number, event?: Event | Touch): void {
    this._canvasViewportManager.panBy(deltaX, deltaY, event);
  }

  readonly rotateObject = this.bind(rotate);
  readonly rotateAlbumImage = this.bind(rotateOnlyPicture);

  // What is selected

  getActiveObject(): FabricObject | undefined {
    return this._canvas.getActiveObject();
  }

  getActiveLabel(): Textbox | null {
    const active = this.getActiveObject();
    return active instanceof Textbox ? active : null;
  }

  getActiveShape(): FabricObject | null {
    const active = this.getActiveObject();
    return active && isShape(active) ? active : null;
  }

  getFocusedObject(): FabricObject | null {
    return this.interaction.state.focusedObject;
  }

  activeLabelIsEditing(): boolean {
    return this.getActiveLabel()?.isEditing === true;
  }

  activeObjectIsActionable(): boolean {
    const active = this.getActiveObject();
    return !!active && !this.activeLabelIsEditing() && LockUtils.objectIsActionable(active);
  }

  activeObjectIsMovable(): boolean {
    const active = this.getActiveObject();
    return !!active && !this.activeLabelIsEditing() && LockUtils.objectIsMovable(active);
  }

  deleteActiveObject(): void {
    const active = this.getActiveObject();
    if (active && this.activeObjectIsActionable()) this._canvas.remove(active);
  }

  exitEditingModeOnActiveLabel(): void {
    if (this.activeLabelIsEditing()) this.getActiveLabel()?.exitEditing();
  }

  readonly deselectActiveObjects = this.bind(deselect);
  readonly setMoveableObjectAsActive = this.bind(selectTopmostMovable);
  readonly selectLastShape = this.bind(selectTopmostShape);
  readonly nudgeActiveObject = this.bind(nudge);

  // What comes and goes. Whatever doesn't answer with a promise is for a page that is shown.

  readonly loadAssetData = this.bind(loadAsset);
  readonly addObjectFromClipboard = this.bind(pasteObject);
  readonly addShape = this.bind(addShape);
  readonly addLabel = this.bind(addLabel);
  readonly addAudioTextLabel = this.bind(addAudioTextLabel);
  readonly removeVideo = this.bind(removeVideo);
  readonly eraseAll = this.bind(eraseAll);
  readonly getCanvasObjectOverlapsBottomSafeArea = this.bind(overlapsBottomSafeArea);
  readonly getLabelEditingDataFromTextbox = this.bind(getLabelEditingData);

  // For the menus and buttons of the objects

  /** They put their elements here, for the Tab key to find. */
  readonly _moreOptionsMenuButtonRef: ButtonRef = { current: null };
  readonly _actionButtonRefsByFabricObjectRef: ActionButtonRefs = { current: null };

  readonly changeObjectContextMenuMode = (mode: ObjectContextMenuMode, press?: Event) =>
    this.menus.changeMode(mode, press);
  readonly openObjectAudioEditor = () => this.menus.changeMode('audio_open');
  readonly setPlaybackAudioObject = (playbackAudioObject: FabricObject | null) =>
    this.interaction.setState({ playbackAudioObject });
  readonly exitAudioPlayback = () => this.setPlaybackAudioObject(null);
  readonly onLockStatusChanged = this.bind(announceLockStatus);
  readonly showAccessibilitySettingsModal = this.bind(showAccessibilitySettings);

  getSvgForTesting(): string {
    return getPageSvg(this._canvas);
  }

  /** Makes a behaviour an operation of this view, which can also be handed on as a callback. */
  private bind<Args extends unknown[], Result>(
    behaviour: (view: CanvasView, ...args: Args) => Result,
  ): (...args: Args) => Result {
    return (...args) => behaviour(this, ...args);
  }
}
