import type { Ref } from 'react';
import type { AudioRecording, CaptionData } from '../../canvas/document/drawing_page';
import type { FabricData } from '../../canvas/engine/base/page_record';
import type { StylePreset } from '../../canvas/engine/objects/style_preset';
import type { CanvasViewProps } from '../../canvas/view/canvas_view_props';
import type { PenSettings } from '../../canvas/view/pen_settings';
import type { StatusMessage } from '../../library/status/transient_status_message';
import type { FetchLinkDetails } from '../../links/canvas_link_utils';
import type { FeatureFlags } from '../../services/containers/feature_flags_container';
import type { ScreenRecordingState } from '../../services/containers/screen_recording_state_container';
import type { WebviewLogger } from '../../services/containers/webview_logger';
import type { CanvasUploadService } from '../assets/canvas_upload_service';
import type { CanvasAssetInfo, CaptureAsset, PickAssets } from '../assets/host_assets';
import type { ObjectToolsOwner } from '../objects/object_tools_owner';
import type { PageLinks } from '../objects/page_links';
import type { PenSettingsMap, PenType } from '../palette/pens/pens';
import type { DrawingCanvasHandle } from './drawing_canvas_handle';

export interface SurfaceDimensions {
  width: number;
  height: number;
  /** Where the surface lies in the window. */
  pageX?: number;
  pageY?: number;
}

/** The video that a page of an existing item consists of. */
export interface PageVideo {
  videoUrl?: string;
  thumbnailUrl?: string;
  mimeType?: string;
}

/** These reach the canvas view as they are. */
export type PassedToView = Pick<
  CanvasViewProps,
  | 'onDeserializingAndImageLoadingDone'
  | 'onFailedObjectDeserialization'
  | 'onCanvasInitialized'
  | 'needsiOS10FontHacks'
  | 'performanceSettings'
  | 'handleiOSCanvasImageAssetFirewalling'
>;

interface PageProps {
  dimensions: SurfaceDimensions;
  fabricData: FabricData;
  pageId: string;
  pagePicture?: CanvasViewProps['pagePicture'];
  itemId?: string;
  /** Gets the page's new record after each change. The next render has to bring it back. */
  updateHistory(fabricData: FabricData): void;
  /** A stroke or a text was still in progress when another page was handed in. */
  onLeftPageChanged?(pageId: string, fabricData: FabricData): void;
  onLeftObjectChanged?: ObjectToolsOwner['onLeftObjectChanged'];
  onDeserialize: CanvasViewProps['onDeserialize'];
  isCanvasDisabled: boolean;
  onSetCanvasDisabled(isDisabled: boolean): void;
  currentScreenRecording?: PageVideo | null;
  onScreenRecordingDeleted(): void;
}

interface ToolProps {
  /** The tool column, the colour bar and the pen picker. */
  showDrawingTools: boolean;
  /** The mini-map may show, and the zoom keys work. */
  viewportIsVisible: boolean;
  pens: PenSettingsMap;
  onPenSettingUpdate(pen: PenType, settings: Partial<PenSettings>): void;
  labelStylePreset: StylePreset;
  shapeStylePreset: StylePreset;
  onLabelStylePresetChange(preset: StylePreset): void;
  onShapeStylePresetChange(preset: StylePreset): void;
  toggleScreenRecording(): void;
  /** Until it is on its page, no other recording can start and the tool's own camera can't open. */
  isSavingRecording?: boolean;
  onShowShapePicker(): void;
  onShowBackgroundPicker(): void;
  onShowLinkAdder(): void;
  /** The next link fills the page and is locked. */
  isAddingFullSizeLink?: boolean;
  /** A host's own editor for labels, and how it is closed. */
  editTextLabel?: CanvasViewProps['editTextLabel'];
  hideCanvasLabel?(): void;
}

interface CaptionProps {
  onAddCaption(): void;
  captionData?: CaptionData;
  shouldShowCaptionButton?: boolean;
  showCaptionButtonInMoreMenu?: boolean;
  captionStatusMessage?: StatusMessage | null;
  handleFadeOutCaptionStatusMessage?(): void;
  /** Returns the address to store for the voice of an object. */
  uploadAudio?(audio: AudioRecording): Promise<string | null | undefined>;
}

interface AssetProps {
  /** Pictures and videos are pasted as objects only where this is the same as at the copy. */
  clipboardId: string | number;
  canvasUploadService?: CanvasUploadService;
  onFilesUploaded(): void;
  /** The host's picker. Without it the browser's file chooser opens. */
  addCanvasAsset?: PickAssets;
  /** The host's cameras. Without them `onCameraButtonPressed` leads to the tool's own. */
  takeCanvasPhoto?: CaptureAsset;
  takeCanvasVideo?: CaptureAsset;
  onCameraButtonPressed?(isVideoCamera?: boolean): void;
  /** What the tool's own camera brought back. It is placed once, after the first page has loaded. */
  canvasPhotoUrl?: string | null;
  canvasVideoData?: Partial<CanvasAssetInfo> | null;
  canvasAudioData?: Partial<CanvasAssetInfo> | null;
  onCanvasPhotoAdded(): void;
  onCanvasVideoAdded(): void;
  onCanvasAudioAdded?(): void;
  fetchLinkDetails?: FetchLinkDetails;
  followExternalLink?(url: string): void;
}

/** Callbacks need not keep their identity: the newest ones are called. */
export interface DrawingCanvasProps
  extends PageProps,
    ToolProps,
    CaptionProps,
    AssetProps,
    PageLinks,
    PassedToView {
  ref?: Ref<DrawingCanvasHandle>;
}

/** With what the shared containers add. */
export interface SurfaceProps extends DrawingCanvasProps {
  logging: WebviewLogger;
  isOnline?: boolean;
  featureFlags?: FeatureFlags;
  screenRecordingState?: ScreenRecordingState;
}
