import { DrawingState } from '../../canvas/document/drawing_state';
import { StylePreset } from '../../canvas/engine/objects/style_preset';
import type { MeasuredDimensions } from '../../library/primitives/measure';
import type { StatusMessage } from '../../library/status/transient_status_message';
import { Colors } from '../../library/style/colors';
import type { SizeName } from '../../library/style/discrete';
import type { WebviewLogger } from '../../services/containers/webview_logger';
import { createInitialPens, type PenSettingsMap } from '../palette/pens/pens';
import { RecordingState } from '../recording/recording_state';
import { type CanvasItem, pagesOf, toDrawingPage } from './canvas_item';
import { isMultipageNavOpenDefault } from './drawer/drawer_layout';
import type { ConnectedScreenProps, StylePresets } from './drawing_tool_screen_props';
import type { SerializedPage } from './saving/serialized_page';
import { hasPagesToRestore } from './saving/start_pictures';

export interface ToolState extends StylePresets {
  /** Absent while pictures are being turned into pages. */
  drawingState: DrawingState | undefined;
  /** Of every page so far, deleted ones included. Null until the pictures to start from are there. */
  serializedPages: Record<string, SerializedPage> | null;
  pageIdToThumbnailUrl: Record<string, string | undefined>;
  /** The canvas doesn't show the current page yet. */
  deserializationInProgress: boolean;
  /** The canvas has shown no page yet. */
  firstDeserializationOnMount: boolean;
  /** A large page is about to get its picture, which takes long, or files are on their way to the page. */
  isLeavingPage: boolean;
  didPressDoneOnMobile: boolean;
  /** From Done until the host has the work, or refuses it. */
  isHostUploading: boolean;
  /** Pages are shown for the sake of their pictures, and the user has to wait. */
  isTakingPictures: boolean;

  contentDimensions: MeasuredDimensions | null;
  showAllTools: boolean;
  isCanvasDisabled: boolean;
  pens: PenSettingsMap;

  isMultipageNavOpen: boolean;
  isPageContextMenuOpen: boolean;
  /** The page that is being dragged in the drawer. */
  sortingPageId: string | null;

  shapePickerShown: boolean;
  backgroundPickerShown: boolean;
  linkAdderShown: boolean;
  /** The tool was opened for a link, whose picture is to fill the page. */
  isAddingFullSizeLink: boolean;

  showAudioTextCaption: boolean;
  isCaptionButtonVisible: boolean;
  captionStatusMessage: StatusMessage | null;

  recordingState: RecordingState;
  /** A finished recording is on its way to the host and onto its page. */
  isSavingRecording: boolean;
  /** The camera opens as soon as what was added is on its page. */
  isWaitingForCamera: boolean;
  elapsedRecordingTimeMs: number;
}

export function createInitialState(props: ConnectedScreenProps, size: SizeName): ToolState {
  const {
    cachedStylePresets,
    cachedScreenRecorder,
    backgroundImages = [],
    showLinkPopover = false,
  } = props;
  const drawingState = firstDocument(props);
  const pagesToCome = props.item ? pagesOf(props.item) : backgroundImages;
  const pageCount = drawingState?.numPages() ?? pagesToCome.length;
  return {
    drawingState,
    serializedPages: null,
    pageIdToThumbnailUrl: {},
    deserializationInProgress: props.cachedDrawingState !== undefined,
    firstDeserializationOnMount: true,
    isLeavingPage: false,
    didPressDoneOnMobile: false,
    isHostUploading: false,
    isTakingPictures: false,

    contentDimensions: null,
    showAllTools: true,
    isCanvasDisabled: false,
    pens: props.cachedPens ?? createInitialPens(),
    labelStylePreset:
      cachedStylePresets?.labelStylePreset ?? new StylePreset('labelPreset2', Colors.black),
    shapeStylePreset:
      cachedStylePresets?.shapeStylePreset ?? new StylePreset('shapePreset3', Colors.brightBlue),

    isMultipageNavOpen: isMultipageNavOpenDefault(pageCount, size, props.account?.currentRole),
    isPageContextMenuOpen: false,
    sortingPageId: null,

    shapePickerShown: false,
    backgroundPickerShown: false,
    linkAdderShown: showLinkPopover,
    isAddingFullSizeLink: showLinkPopover,

    showAudioTextCaption: false,
    isCaptionButtonVisible: true,
    captionStatusMessage: null,

    recordingState: cachedScreenRecorder?.isActive() ? RecordingState.PAUSED : RecordingState.OFF,
    isSavingRecording: false,
    isWaitingForCamera: false,
    elapsedRecordingTimeMs: cachedScreenRecorder?.getElapsedTimeMs() ?? 0,
  };
}

function firstDocument(props: ConnectedScreenProps): DrawingState | undefined {
  const { cachedDrawingState, item, backgroundImages, logging } = props;
  if (cachedDrawingState) return cachedDrawingState;
  if (item) return hasPagesToRestore(item) ? undefined : documentOf(item, logging);
  return backgroundImages?.length ? undefined : DrawingState.empty();
}

export const documentOf = (item: CanvasItem, logging: WebviewLogger | undefined): DrawingState =>
  DrawingState.fromPages(pagesOf(item).map(toDrawingPage), null, logging);

export const isInitialized = ({ drawingState, serializedPages }: ToolState): boolean =>
  drawingState !== undefined && serializedPages !== null;

export const isLoadingPage = (state: ToolState): boolean =>
  state.deserializationInProgress || state.firstDeserializationOnMount;

/** The canvas shows the current page, and every page is serialized: anything may be done. */
export const isReady = (state: ToolState): boolean => isInitialized(state) && !isLoadingPage(state);

export const isOverlayShown = (state: ToolState): boolean =>
  state.showAudioTextCaption ||
  state.backgroundPickerShown ||
  state.shapePickerShown ||
  state.linkAdderShown;

export const areDrawingToolsShown = (state: ToolState): boolean =>
  state.showAllTools && !isOverlayShown(state);

export const isVideoPage = ({ drawingState }: ToolState): boolean =>
  Boolean(drawingState?.currentVideoData()?.videoUrl);

export const isZoomDisabled = (state: ToolState): boolean =>
  isVideoPage(state) || !areDrawingToolsShown(state);
