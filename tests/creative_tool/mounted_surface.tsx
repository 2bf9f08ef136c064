/*
 * Mounts the drawing canvas under a minimal owner and gives the test its handle, its view and
 * lists of what it reported. The props live in a closure variable: callbacks of the surface go
 * through `change`, which replaces the props and makes `Owner` read them again, so the surface
 * gets its own updates back as from a real owner. Cleaning up is tied to the running test, so
 * `mountSurface` has to be called within one.
 */
import { createRef, useSyncExternalStore } from 'react';
import { expect, onTestFinished, vi } from 'vitest';
import type { FabricData } from '../../src/canvas/engine/base/page_record';
import { StylePreset } from '../../src/canvas/engine/objects/style_preset';
import type { AssetFileData } from '../../src/creative_tools/assets/canvas_upload_service';
import { createInitialPens } from '../../src/creative_tools/palette/pens/pens';
import { DrawingCanvasHOC } from '../../src/creative_tools/surface/drawing_canvas';
import type { DrawingCanvasHandle } from '../../src/creative_tools/surface/drawing_canvas_handle';
import type { DrawingCanvasProps } from '../../src/creative_tools/surface/drawing_canvas_props';
import { Alert } from '../../src/library/dialogs/alert';
import { View } from '../../src/library/views/view';
import {
  type FeatureFlags,
  FeatureFlagsContainer,
} from '../../src/services/containers/feature_flags_container';
import { mount } from '../mount';

const DIMENSIONS = { width: 800, height: 600 };

const nothing = () => {};

interface OwnerProps {
  subscribe(listener: () => void): () => void;
  getProps(): DrawingCanvasProps;
}

function Owner({ subscribe, getProps }: OwnerProps) {
  return <DrawingCanvasHOC {...useSyncExternalStore(subscribe, getProps)} />;
}

/** The surface as the web app has it, with an upload service and no host, under the least of an owner. */
export async function mountSurface(given: Partial<DrawingCanvasProps> = {}, flags?: FeatureFlags) {
  const handle = createRef<DrawingCanvasHandle>();
  const reports: FabricData[] = [];
  const uploads: AssetFileData[] = [];
  const alerts: string[] = [];
  for (const kind of ['ok', 'error'] as const) {
    // The spies are in place before the surface is mounted, so an alert raised while mounting is
    // noted too and opens no dialog.
    vi.spyOn(Alert, kind).mockImplementation(async (title: string) => alerts.push(title));
  }

  // Until `Owner` subscribes, a change only replaces `props`. It isn't lost, because React
  // compares the snapshot again once it has subscribed.
  let render = nothing;
  const change = (next: Partial<DrawingCanvasProps>) => {
    // `useSyncExternalStore` compares snapshots by identity, so a changed prop needs a new object;
    // written into the old one, it would cause no render. Between changes `getProps` has to return
    // the same object, or React would render again and again.
    props = { ...props, ...next };
    render();
  };
  let props: DrawingCanvasProps = {
    dimensions: DIMENSIONS,
    fabricData: { backgroundColor: '#ffffff', objects: [] },
    ref: handle,
    pageId: 'page',
    clipboardId: 'item',
    // Notes the report and hands the data back as the new `fabricData`. A test that gives its own
    // `updateHistory` replaces both effects: `reports` stays empty and `objects()` keeps showing
    // the initial data unless the test updates it.
    updateHistory(fabricData) {
      reports.push(fabricData);
      change({ fabricData });
    },
    pens: createInitialPens(),
    // Reads `props.pens` when it is called, so that one update builds on the last, and merges the
    // settings into the one pen without touching the others.
    onPenSettingUpdate: (pen, settings) =>
      change({ pens: { ...props.pens, [pen]: { ...props.pens[pen], ...settings } } }),
    labelStylePreset: new StylePreset('labelPreset1', '#000000'),
    shapeStylePreset: new StylePreset('shapePreset1', '#000000'),
    onLabelStylePresetChange: (labelStylePreset) => change({ labelStylePreset }),
    onShapeStylePresetChange: (shapeStylePreset) => change({ shapeStylePreset }),
    canvasUploadService: { requestAssetUploadAndProceed: async (asset) => uploads.push(asset) },
    isCanvasDisabled: false,
    showDrawingTools: true,
    viewportIsVisible: true,
    getPagesForLinking: () => ({ relativePages: [], absolutePages: [] }),
    getLinkRefIdFromPageId: () => null,
    getPageDetails: () => ({ pageId: null, title: '' }),
    onAddCaption: nothing,
    onCanvasPhotoAdded: nothing,
    onCanvasVideoAdded: nothing,
    onDeserialize: nothing,
    onFilesUploaded: nothing,
    onGoToPage: nothing,
    onScreenRecordingDeleted: nothing,
    onSetCanvasDisabled: nothing,
    onShowBackgroundPicker: nothing,
    onShowLinkAdder: nothing,
    onShowShapePicker: nothing,
    toggleScreenRecording: nothing,
    ...given,
  };
  // There is room for a single listener, which is enough for the one `Owner`.
  const subscribe = (listener: () => void) => {
    render = listener;
    return nothing;
  };
  const { host, unmount } = mount(
    <FeatureFlagsContainer featureFlags={{ enableToolKeyboardShortcuts: true, ...flags }}>
      <View style={DIMENSIONS}>
        <Owner subscribe={subscribe} getProps={() => props} />
      </View>
    </FeatureFlagsContainer>,
  );
  // Unmounting comes first, so that an alert raised by it still meets the spies.
  onTestFinished(() => {
    unmount();
    vi.restoreAllMocks();
  });
  // The handle is read at once, which relies on `mount` having rendered by the time it returns.
  const drawingCanvas = handle.current as DrawingCanvasHandle;
  const view = drawingCanvas._orvaneFabricCanvas;
  await view.whenPageIsShown();
  const untilPlaced = () => expect.poll(() => drawingCanvas.isFileLoading()).toBe(false);

  return {
    ...{ drawingCanvas, view, host, reports, uploads, alerts, untilPlaced },
    // A function, because `change` replaces the object: a reference handed out once would soon
    // show old props.
    props: () => props,
    objects: () => props.fabricData.objects.filter((object) => !object.orvaneImplicitBounds),
    /** Settles when the files are taken. */
    async drop(...files: File[]) {
      // The `DragEvent` constructor takes only a real `DataTransfer`, so the files are added to
      // one instead of being passed as a plain list.
      const dataTransfer = new DataTransfer();
      for (const file of files) dataTransfer.items.add(file);
      const at = { clientX: 300, clientY: 200, bubbles: true, cancelable: true };
      view._canvas.upperCanvasEl.dispatchEvent(new DragEvent('drop', { dataTransfer, ...at }));
      // Dispatching returns before asynchronous work on the files is done, so the loading state is
      // polled until it ends.
      await untilPlaced();
    },
  };
}
