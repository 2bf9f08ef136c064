import type { FabricObject } from 'fabric';
import type { FabricData } from '../../canvas/engine/base/page_record';
import type { CanvasView } from '../../canvas/view/canvas_view';
import type { PenSettings } from '../../canvas/view/pen_settings';
import { ExternalStore } from '../../library/external_store';
import type { MeasuredDimensions } from '../../library/primitives/measure';
import type { PenType } from '../palette/pens/pens';
import type { SurfaceProps } from './drawing_canvas_props';
import { hasEditableLabel } from './page_contents';
import type { LoadingVideo, PlaybackVideo } from './video/overlay_video';

export interface SurfaceState {
  selectedPen: PenType;
  /** The last pen that drew: it comes back when the hand has nothing left to hold. */
  prevPen: PenType;
  activeObjectIsColorable: boolean;
  showCenterPreview: boolean;
  /** The room between the left controls and the colour bar, from the surface's own corner. */
  unInsetFreeCanvasDimensions: MeasuredDimensions | null;
  pensOverlapContent: boolean;
  /** The host's own label editor is open. */
  isEditingLabelWithCustomTextEditing: boolean;
  isCanvasDeserializing: boolean;
  /** Lists of files or assets that are being imported, or wait for their turn. */
  pendingImports: number;
  loadingVideos: readonly LoadingVideo[];
  playbackVideo: PlaybackVideo | null;
  errorPill: string | null;
  flashingLinkFabricObject: FabricObject | null;
}

/**
 * The state of one mounted `DrawingCanvas`. It lives outside React, so that whatever goes on after
 * a picker, a question or a load reads the present state and props, never those of its start.
 * The behaviours are modules beside it that take the surface.
 */
export class Surface extends ExternalStore<SurfaceState> {
  /** Set as the canvas view mounts, which is before any behaviour can run. */
  view!: CanvasView;

  /** Pictures, posters, videos and links that are still on their way to the page. */
  readonly pendingPlacements = new Set<Promise<unknown>>();
  /** A video counts as the page's one video from the moment it is accepted. */
  pendingVideos = 0;
  /** Settles when the last list of files has been taken. */
  importQueue: Promise<unknown> = Promise.resolve();
  penPickerSize?: { width: number; height: number };
  /** From the colour bar, until it is chosen: the props may not have it yet. */
  previewedColor?: string;
  closeShortcutSummary?: () => void;
  linkFlashTimer?: ReturnType<typeof setTimeout>;

  constructor(public props: SurfaceProps) {
    super({
      selectedPen: hasEditableLabel(props.fabricData) ? 'hand' : 'pen',
      prevPen: 'pen',
      activeObjectIsColorable: false,
      showCenterPreview: false,
      unInsetFreeCanvasDimensions: null,
      pensOverlapContent: false,
      isEditingLabelWithCustomTextEditing: false,
      isCanvasDeserializing: false,
      pendingImports: 0,
      loadingVideos: [],
      playbackVideo: null,
      errorPill: null,
      flashingLinkFabricObject: null,
    });
  }

  /** The page with its last change, also before the props have brought that back. */
  get page(): FabricData {
    return this.view._cachedFabricData ?? this.props.fabricData;
  }

  get pen(): PenSettings {
    return this.props.pens[this.state.selectedPen];
  }

  /** Acts on the page that was asked for last: within this call if it is there, else when it has loaded. */
  async onShownPage(act: (view: CanvasView) => void): Promise<void> {
    if (!this.view.pages.isShown) await this.view.whenPageIsShown();
    if (this.view.pages.isShown && !this.view._canvas.disposed) act(this.view);
  }

  unmount(): void {
    clearTimeout(this.linkFlashTimer);
    this.closeShortcutSummary?.();
  }
}
