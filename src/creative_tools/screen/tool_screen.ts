import type { CaptionData } from '../../canvas/document/drawing_page';
import type { DrawingState } from '../../canvas/document/drawing_state';
import { LockUtils } from '../../canvas/engine/locking/lock_utils';
import { OrvaneVideo } from '../../canvas/engine/objects/orvane_fabric_video';
import { OrvaneFabricExtensions } from '../../canvas/engine/orvane_fabric_extensions';
import type { CompositeImageData } from '../../canvas/engine/page/page_picture';
import type { CanvasView } from '../../canvas/view/canvas_view';
import { ExternalStore } from '../../library/external_store';
import type { SizeName } from '../../library/style/discrete';
import type { DrawingCanvasHandle } from '../surface/drawing_canvas_handle';
import type { ConnectedScreenProps } from './drawing_tool_screen_props';
import { ScreenRecording } from './recording/screen_recording';
import { Autosave } from './saving/autosave';
import { createInitialState, isReady, type ToolState } from './tool_state';

/**
 * The store of one mounted `DrawingToolScreen`. It lives outside React so that a change is there at
 * once: the canvas would take a page record from a batched, stale state for an undo. Its behaviours
 * are modules beside it that take the screen.
 */
export class ToolScreen extends ExternalStore<ToolState> {
  /** There while the drawing surface is on screen. */
  drawingCanvas: DrawingCanvasHandle | null = null;

  readonly autosave = new Autosave(this);
  readonly recording: ScreenRecording;
  /** Copied pictures and videos can be pasted only where this is the same. */
  readonly clipboardId: string | number;
  /** What the canvas last announced. */
  latestThumbnail?: CompositeImageData & { pageId: string };
  /** What the open caption sheet holds. It reaches the document only when the sheet closes. */
  captionDraft?: CaptionData;
  isConfirmingExit = false;
  /** While pages get the pictures that they lack for Done, and the user is asked about missing photos. */
  takingPictures?: Promise<boolean>;
  /** Ends the lock on Done if the host doesn't. */
  doneLockTimer?: ReturnType<typeof setTimeout>;

  private isUnmounted = false;

  constructor(
    public props: ConnectedScreenProps,
    public size: SizeName,
  ) {
    super(createInitialState(props, size));
    LockUtils.isLockSizeEnabled = Boolean(props.featureFlags?.enableLockSize);
    OrvaneFabricExtensions.initialize(props.performanceSettings);
    // A screen that was left in the middle of a recording may not have set them back.
    OrvaneVideo.disablePlayButtons = this.state.recordingState.isActive();
    OrvaneVideo.hideAllPlayButtons = false;
    this.clipboardId = props.item?.item_id ?? Math.random();
    this.recording = new ScreenRecording(this);
  }

  get view(): CanvasView | undefined {
    return this.drawingCanvas?._orvaneFabricCanvas ?? undefined;
  }

  /** For whatever can only happen once there is a document. */
  get drawing(): DrawingState {
    const { drawingState } = this.state;
    if (!drawingState) throw new Error('There is no document yet');
    return drawingState;
  }

  /** Takes the props of the latest render. */
  update(props: ConnectedScreenProps, size: SizeName): void {
    const wasFontLoading = this.props.isFontLoading;
    this.props = props;
    this.size = size;
    if (props.isFontLoading !== wasFontLoading) this.invalidate();
  }

  protected override publish(change: Partial<ToolState>): void {
    if (!this.isUnmounted) super.publish(change);
  }

  /** Never settles once the screen is gone, so that nothing goes on without it. */
  when(holds: (state: ToolState) => boolean): Promise<void> {
    return new Promise((resolve) => {
      const check = () => {
        if (this.isUnmounted || !holds(this.state)) return;
        unsubscribe();
        resolve();
      };
      const unsubscribe = this.subscribe(check);
      check();
    });
  }

  /** Whoever reads the canvas waits for this first. */
  whenReady(): Promise<void> {
    return this.when(isReady);
  }

  /**
   * Takes a document whose current page may be another than the one on the canvas. The caller has
   * called `finishGesture` before making it.
   */
  showDocument(drawingState: DrawingState, change?: Partial<ToolState>): void {
    const isOtherPage = drawingState.currentFabricData() !== this.drawing.currentFabricData();
    const deserializationInProgress = isOtherPage || this.state.deserializationInProgress;
    this.setState({ ...change, drawingState, deserializationInProgress });
  }

  /** Brings a stroke or a text that is in progress into the document. */
  finishGesture(): void {
    this.view?.finishGesture();
  }

  /** The host has all that was made when this returns. */
  flushAutosave(): void {
    this.finishGesture();
    if (this.captionDraft) this.autosave.reportPages();
    this.autosave.flush();
  }

  unmount(): void {
    this.flushAutosave();
    this.isUnmounted = true;
    this.autosave.stop();
    this.recording.dispose();
    clearTimeout(this.doneLockTimer);
  }
}
