import type { FabricObject } from 'fabric';
import type { VideoOrigin } from '../../canvas/engine/objects/orvane_fabric_video';
import type { StylePreset } from '../../canvas/engine/objects/style_preset';
import type { CanvasView } from '../../canvas/view/canvas_view';
import type { BackgroundChoice } from '../../canvas/view/page/page_background';
import type { CanvasSerialization } from '../../canvas/view/page/serialize_page';
import type { LoadAssetOptions } from '../../canvas/view/placement/load_asset';
import type { LinkDetails } from '../../links/canvas_link_utils';
import type { CanvasAssetInfo, PickAudio } from '../assets/host_assets';
import type { PenType } from '../palette/pens/pens';
import { placeHostAssets } from './importing/host_assets';
import { addLink } from './importing/links';
import { pickAudio } from './importing/pickers';
import { isFileLoading, whenFilesLoaded, whileRequesting } from './importing/place_asset';
import type { Surface } from './surface';
import { addShape } from './tools/add_objects';
import { changePen } from './tools/pens';
import { addVideoToCanvas } from './video/add_video';
import { exitVideoPlayback, isVideoPlaying } from './video/playback';

/** What a reference to `DrawingCanvas` holds: the same object for as long as it is mounted. */
export interface DrawingCanvasHandle {
  /** For `finishGesture()`, `whenPageIsShown()`, nudging, page settings and the play buttons. */
  readonly _orvaneFabricCanvas: CanvasView;
  /** Throws while a page is loading. */
  serialize(): CanvasSerialization;
  getSvgForTesting(): string;
  zoomOut(fully?: boolean): void;
  isEditingLabel(): boolean;
  deselectActiveObjects(): void;
  _onPenChange(pen: PenType): void;

  onPickShape(shape: FabricObject, stylePreset: StylePreset): void;
  selectLastShape(): void;
  setBackgroundColor(...choice: BackgroundChoice): void;
  /** The status in the answer says why nothing was placed, if so. */
  onAddLink(url: string, isWanted: () => boolean): Promise<LinkDetails>;

  /** Something is on its way to the page, which is not complete without it. */
  isFileLoading(): boolean;
  /** Waits for what is on its way now. */
  whenFilesLoaded(): Promise<void>;
  /** Files or assets are on their way to the page that they were chosen for, which stays on screen. */
  isImporting(): boolean;
  whenImported(): Promise<unknown>;
  /** Both settle when all is placed, or the user was told what could not be. */
  _loadAssetsOnCanvasMobile(assets: readonly CanvasAssetInfo[], askedAt?: number): Promise<void>;
  addVideoToCanvas(
    assetUrl: string,
    thumbnailUrl: string,
    options?: LoadAssetOptions,
  ): Promise<void>;
  _addAudioAssetToCanvas: PickAudio;

  isVideoPlaying(): boolean;
  exitVideoPlayback(): void;
  removeVideo(origin: VideoOrigin): void;
}

export function createHandle(surface: Surface): DrawingCanvasHandle {
  return {
    get _orvaneFabricCanvas() {
      return surface.view;
    },
    serialize: () => surface.view.serialize(),
    getSvgForTesting: () => surface.view.getSvgForTesting(),
    zoomOut: (fully) => (fully ? surface.view.zoomFullyOut() : surface.view.zoomOut()),
    isEditingLabel: () => surface.view.activeLabelIsEditing(),
    deselectActiveObjects: () => surface.view.deselectActiveObjects(),
    _onPenChange: (pen) => changePen(surface, pen),

    onPickShape: (shape, stylePreset) => addShape(surface, shape, stylePreset),
    selectLastShape: () => surface.view.selectLastShape(),
    setBackgroundColor: (...choice) => surface.view._changeBackground(...choice),
    onAddLink: (...link) => whileRequesting(surface, addLink(surface, ...link)),

    isFileLoading: () => isFileLoading(surface),
    whenFilesLoaded: () => whenFilesLoaded(surface),
    isImporting: () => surface.state.pendingImports > 0,
    whenImported: () => surface.importQueue,
    _loadAssetsOnCanvasMobile: (...asked) => placeHostAssets(surface, ...asked),
    addVideoToCanvas: (...video) => addVideoToCanvas(surface, ...video),
    _addAudioAssetToCanvas: (...request) => pickAudio(surface, ...request),

    isVideoPlaying: () => isVideoPlaying(surface),
    exitVideoPlayback: () => exitVideoPlayback(surface),
    removeVideo: (origin) => surface.view.removeVideo(origin),
  };
}
