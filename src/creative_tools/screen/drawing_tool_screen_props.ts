import type { Ref } from 'react';
import type { TriggeringEvent } from '../../bridge/bridge_message';
import type { DrawingPage } from '../../canvas/document/drawing_page';
import type { DrawingState } from '../../canvas/document/drawing_state';
import type { StylePreset } from '../../canvas/engine/objects/style_preset';
import type { PressEvent } from '../../library/primitives/press_tracker';
import type { Account } from '../../services/containers/account_container';
import type { FeatureFlags } from '../../services/containers/feature_flags_container';
import type { WebviewLogger } from '../../services/containers/webview_logger';
import type { TranscodingUploadService } from '../assets/canvas_upload_service';
import type { PenSettingsMap } from '../palette/pens/pens';
import type { RecordedVideo } from '../recording/recorded_video';
import type { ScreenRecorder } from '../recording/video/orvane_fabric_screen_recorder';
import type { DrawingCanvasProps } from '../surface/drawing_canvas_props';
import type { BackgroundImage, CanvasItem, PromptInfo } from './canvas_item';
import type { CompositeImageScaleMap, CompositeImageURLMap } from './saving/serialized_page';
import type { FileUploadMap, UploadData } from './saving/upload_records';

/** The styles that new labels and shapes get. */
export interface StylePresets {
  labelStylePreset: StylePreset;
  shapeStylePreset: StylePreset;
}

/** Where an earlier screen left off: what was autosaved, or kept during a detour to the camera. */
export interface DrawingToolCaches {
  /** Goes before `item` and `backgroundImages`. */
  cachedDrawingState?: DrawingState;
  cachedCompositeImageURLs?: CompositeImageURLMap;
  cachedCompositeImageScaleMappings?: CompositeImageScaleMap;
  cachedPens?: PenSettingsMap;
  cachedStylePresets?: Partial<StylePresets>;
  /** A paused recording, with its microphone open. A host that builds no further screen has to `dispose` it. */
  cachedScreenRecorder?: ScreenRecorder;
  cachedShouldResumeRecording?: boolean;
}

/** A host that wants to keep the work over a restart is told of every change. */
export interface AutosaveCallbacks {
  autosavePagesData?(pages: DrawingPage[]): void;
  autosaveCompositeImageURLs?(toUpdate: CompositeImageURLMap | null, toDelete?: string[]): void;
  autosaveCompositeImageScaleMappings?(
    toUpdate: CompositeImageScaleMap | null,
    toDelete?: string[],
  ): void;
  autosaveCurrentPageId?(pageId: string): void;
}

/** What a host gives the drawing surface: its pickers, cameras and uploads, and assets to place. */
export const SURFACE_PROPS = [
  'canvasUploadService',
  'addCanvasAsset',
  'takeCanvasPhoto',
  'takeCanvasVideo',
  'canvasPhotoUrl',
  'canvasVideoData',
  'canvasAudioData',
  'onCanvasAudioAdded',
  'fetchLinkDetails',
  'followExternalLink',
  'performanceSettings',
  'needsiOS10FontHacks',
  'editTextLabel',
  'hideCanvasLabel',
  'handleiOSCanvasImageAssetFirewalling',
] as const;

export type PassedToSurface = Pick<DrawingCanvasProps, (typeof SURFACE_PROPS)[number]>;

/** The work to edit is read once, when the screen mounts. A callback that a host leaves out is skipped. */
export interface DrawingToolScreenProps
  extends DrawingToolCaches,
    AutosaveCallbacks,
    PassedToSurface {
  ref?: Ref<DrawingToolScreenHandle>;

  canvasUploadService?: TranscodingUploadService;
  item?: CanvasItem;
  /** Without an item, each becomes a page. */
  backgroundImages?: BackgroundImage[];
  prompt?: PromptInfo | null;
  showSaveAsDraft?: boolean;
  /** Opens with the popover for a link. */
  showLinkPopover?: boolean;

  /** The event is null when the screen gives up over work that it can't load. */
  onExit(event: TriggeringEvent | null | undefined, shouldSkipGoBackAlert: boolean): void;
  /** The host uploads the local files and then asks for the upload data. */
  onDone(): void;
  onSaveDraft?(): void;
  onViewPromptInstructions(event: PressEvent): void;
  /** Called once, when every page has its picture. */
  onFinishLoadingCanvas?(layout: { navigationBarHeight: number }): void;
  /** `canvasPhotoUrl` or `canvasVideoData` is on the page, and the host can forget it. */
  onCanvasPhotoAdded?(): void;
  onCanvasVideoAdded?(): void;
  /** The host shows the tool's own camera, and then a new screen with these caches. */
  onCanvasCameraButtonPressed?(isVideoCamera: boolean, caches: DrawingToolCaches): void;
  /** Takes a finished recording, and returns the one to place. */
  onScreenRecordingAdded?(recording: RecordedVideo): Promise<RecordedVideo>;

  /** While set, the canvas is not shown. */
  isFontLoading?: boolean;
  disablesTextCaptionAutoFocus?: boolean;
  /** The host has no place for a page's voice. Objects have theirs all the same. */
  hasOnlyTextCaptions?: boolean;
  /** The host has no place for a page's id in links, so a page that gets one doesn't count as changed. */
  storesNoLinkRefIds?: boolean;
  handleiOSBackgroundImageAssetFirewalling?(report: {
    firewalledBackgroundImageAssetErrorObject: string;
  }): void;
}

/** With what the shared containers add. */
export interface ConnectedScreenProps extends DrawingToolScreenProps {
  featureFlags?: FeatureFlags;
  account?: Account;
  isOnline?: boolean;
  logging?: WebviewLogger;
}

/** What a host's reference to the screen holds. */
export interface DrawingToolScreenHandle {
  /** Nothing while background pictures are still being turned into pages. */
  getDrawingState(): DrawingState | undefined;
  /** The addresses of the files that are on this device only. */
  getAssetsAttachedToCanvas(): string[];
  /** Waits for a page that is loading. Writes the storage ids into the pages. */
  getUploadData(fileUploadMap: FileUploadMap): Promise<UploadData>;
  /** A picture of every page so far by its id, deleted pages included. */
  generatePageIdToThumbnailUrlMap(): Record<string, string | undefined>;
  /** Locks Done while the host is at work, for ten seconds at most. */
  _didPressDoneOnMobile(isProcessing: boolean): void;
  /** Asks the user whatever has to be asked, and then calls `onExit` or doesn't. */
  confirmExit(event?: PressEvent): Promise<void>;
  /** Whether leaving now would lose something, for a host that doesn't autosave. */
  hasUnsavedWork(): boolean;
  /** Ends a stroke or a text that is in progress, and sends every autosave report that is due. */
  flushAutosave(): void;

  /** Not while it is paused. */
  isScreenRecordingActive(): boolean;
  pauseScreenRecording(): void;
  stopScreenRecording(): void;

  isVideoPlaying(): boolean;
  exitVideoPlayback(): void;
  exitAudioPlayback(): void;
  getSvgForTesting(): string | undefined;
}
