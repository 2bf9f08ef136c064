import type { Canvas, FabricObject, TPointerEvent } from 'fabric';
import type { ReactNode, Ref } from 'react';
import type { TestID } from '../../library/primitives/attributes';
import type { StyleValue } from '../../library/primitives/style';
import type { FeatureFlags } from '../../services/containers/feature_flags_container';
import type { FabricData, ObjectRecord } from '../engine/base/page_record';
import type { PerformanceSettings } from '../engine/base/performance_settings';
import type { VideoPlaybackData } from '../engine/objects/orvane_fabric_video';
import type { StylePreset } from '../engine/objects/style_preset';
import type { CanvasView } from './canvas_view';
import type { LabelEditingData } from './labels/host_label_editor';
import type { PagePicture } from './page/page_preview';
import type { PenSettings } from './pen_settings';
import type { InteractionState } from './selection/interaction_store';

export interface CanvasDimensions {
  width: number;
  height: number;
  /** Around the canvas; for the host's layout only. */
  margin?: number;
  /** Where the canvas lies in the drawing area. */
  inset?: { x: number; y: number };
}

/** The part of the canvas that the tool's controls leave free, in pixels of the canvas. */
export interface FreeCanvasDimensions {
  x: number;
  y: number;
  width: number;
  height: number;
}

export interface ObjectEvent {
  target: FabricObject;
}

export interface SelectionEvent {
  selected?: FabricObject[];
  deselected?: FabricObject[];
  e?: TPointerEvent;
}

export interface CanvasViewProps {
  /**
   * The page to show. The record that was reported last is on the canvas already; any other is
   * loaded, also an equal copy.
   */
  fabricData: FabricData;
  /** Whose record that is. Another record of the same page is an undo or a redo, and keeps what objects it can. */
  pageId: string;
  /** The last picture of that very record. It is shown while a large page loads. */
  pagePicture?: PagePicture;
  /**
   * Gets the page's new record after each change, at once. The next render has to bring it back: an
   * older record is an undo. So keep the pages where no other update can overtake this one, such as
   * in an external store.
   */
  onFabricDataChanged(fabricData: FabricData): void;
  /** Gets a stroke or a text that was still in progress when another page was handed in. */
  onLeftPageChanged?(pageId: string, fabricData: FabricData): void;

  /** Told of the start and of the end of each load; one that a newer load supersedes has no end. */
  setDeserializing(isDeserializing: boolean): void;
  /** The page is on the canvas, and `takeThumbnail` would show it; or it can't be shown, with the error alone. */
  onDeserialize(error: unknown, takeThumbnail?: () => void): void;
  onDeserializingAndImageLoadingDone?(): void;
  /** An object can't be shown. Its record stays in the page all the same. */
  onFailedObjectDeserialization?(record: ObjectRecord): void;
  /** Called once, after the first page. */
  addExternalAssetsToCanvas(): void;
  onCanvasInitialized?(canvas: Canvas): void;

  /** After an object was added, changed or removed, before that is reported. */
  onObjectModified?(event: ObjectEvent): void;
  /** At each step of the gesture. Skewing and a track pad's pinch count as scaling. */
  onObjectMoving?(event: ObjectEvent): void;
  onObjectScaling?(event: ObjectEvent): void;
  onObjectRotating?(event: ObjectEvent): void;
  /** With the style of the label or shape that is selected now. */
  onObjectSelectionChanged?(event: SelectionEvent, stylePreset?: StylePreset | null): void;
  onActiveObjectLockStatusChanged?(): void;
  onTextEditingEntered?(event: ObjectEvent): void;
  /** An object is about to be selected by keyboard: that needs the hand tool. */
  onRequestSelectionMode?(): void;
  /** A video's play button was pressed. */
  enterVideoPlayback?(video: VideoPlaybackData): void;
  /** The same during a recording, when no video plays. */
  showVideoDisabledPill?(): void;

  /** "select" is for the hand tool, "draw" for all others. */
  drawingMode: 'select' | 'draw';
  pen: PenSettings;
  /** The style of new labels. A new preset restyles the selected label. */
  labelStylePreset?: StylePreset;
  /** A new preset restyles the selected shape. */
  shapeStylePreset?: StylePreset;
  dimensions: CanvasDimensions;
  /** Until it is known, the selected object gets no buttons and no messages. */
  freeCanvasDimensions?: FreeCanvasDimensions | null;
  /** The canvas takes no presses. */
  isCanvasDisabled?: boolean;
  testID: TestID;
  style?: StyleValue;
  featureFlags?: FeatureFlags;

  performanceSettings?: PerformanceSettings;
  /** Has labels drawn once more, where a web view shows them too early. */
  needsiOS10FontHacks?: boolean;
  /** A picture at a local address did not load, as where a web view refuses those. */
  handleiOSCanvasImageAssetFirewalling?(): void;
  /** The host's own editor for labels, in place of writing on the canvas. Returns the new text. */
  editTextLabel?(labelEditingData: LabelEditingData): Promise<string>;
  finishEditTextLabel?(): void;
}

export interface OrvaneFabricCanvasProps extends CanvasViewProps {
  ref?: Ref<CanvasView>;
  /**
   * Renders the menus, buttons and focus ring of the objects, in pixels of the canvas. Called again
   * whenever the state changes or the objects may lie elsewhere.
   */
  renderObjectTools?(view: CanvasView, state: InteractionState): ReactNode;
}
