import type { Canvas, FabricObject } from 'fabric';
import type { Ref } from 'react';
import type { TestID } from '../../library/primitives/attributes';
import type { StyleValue } from '../../library/primitives/style';
import type { FeatureFlags } from '../../services/containers/feature_flags_container';
import type { FabricData, ObjectRecord } from '../engine/base/page_record';
import type { PerformanceSettings } from '../engine/base/performance_settings';
import type { CanvasView } from './canvas_view';
import type { PenSettings } from './pen_settings';

export interface CanvasDimensions {
  width: number;
  height: number;
  /** Around the canvas; for the host's layout only. */
  margin?: number;
  /** Where the canvas lies in the drawing area. */
  inset?: { x: number; y: number };
}

export interface CanvasViewProps {
  /**
   * The page to show. A page is known by its very record: the one that was reported last is on the
   * canvas already, an equal copy of it is another page.
   */
  fabricData: FabricData;
  /**
   * Gets the page's new record after each change, at once. The next draw has to bring it back: an
   * older record is an undo. So keep the pages where no other update can overtake this one, such as
   * in an external store.
   */
  onFabricDataChanged(fabricData: FabricData): void;

  /** Told of the start and of the end of each load; one that a newer load overtakes has no end. */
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
  onObjectModified?(event: { target: FabricObject }): void;

  /** "select" is for the hand tool, "draw" for all others. */
  drawingMode: 'select' | 'draw';
  pen: PenSettings;
  dimensions: CanvasDimensions;
  /** The canvas takes no presses. */
  isCanvasDisabled?: boolean;
  testID: TestID;
  style?: StyleValue;
  featureFlags?: FeatureFlags;
  performanceSettings?: PerformanceSettings;
  /** Has labels drawn once more, where a web view shows them too early. */
  needsiOS10FontHacks?: boolean;
}

export interface OrvaneFabricCanvasProps extends CanvasViewProps {
  ref?: Ref<CanvasView>;
}
