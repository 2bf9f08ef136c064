/*
 * Builds the callbacks for the palette, grouped by control so that a group can be spread into its
 * component as props. They close over the surface instead of its view or props, which are looked
 * up when a callback runs; this is what lets one set serve for as long as the surface does. Some
 * call the view or the host directly, others go through the tool and importing functions.
 */
import type { TriggeringEvent } from '../../../bridge/bridge_message';
import type { MeasuredDimensions } from '../../../library/primitives/measure';
import type { PenType } from '../../palette/pens/pens';
import { takePhoto, takeVideo } from '../importing/cameras';
import { pickAssets } from '../importing/pickers';
import type { Surface } from '../surface';
import { addLabel, startVoiceLabel } from '../tools/add_objects';
import { endColorPreview, previewColor, selectColor } from '../tools/colors';
import { changePen, changePenSize, eraseAll, updatePensOverlapContent } from '../tools/pens';

/** The callbacks of each control. They are made once, so that a stroke re-renders no control. */
export function createControlActions(surface: Surface) {
  return {
    miniMap: {
      onPan: (deltaX: number, deltaY: number, event?: Event | Touch) =>
        surface.view.panBy(deltaX, deltaY, event),
      onZoomIn: () => surface.view.zoomIn(),
      // Called without `fully`, this uses `zoomOut`.
      onZoomOut: (fully?: boolean) =>
        fully ? surface.view.zoomFullyOut() : surface.view.zoomOut(),
    },
    toolColumn: {
      // The wrapper drops whatever the button passes: the second parameter of `addLabel` is the
      // label's text, which `paste` fills in.
      onAddLabel: () => addLabel(surface),
      onPressVoiceButton: () => startVoiceLabel(surface),
      onTakePhoto: (event?: TriggeringEvent) => takePhoto(surface, event),
      onTakeVideo: (event?: TriggeringEvent) => takeVideo(surface, event),
      onAddAsset: (event?: TriggeringEvent) => pickAssets(surface, event),
      onToggleScreenRecording: () => surface.props.toggleScreenRecording(),
      onShowShapePicker: () => surface.props.onShowShapePicker(),
      onShowBackgroundPicker: () => surface.props.onShowBackgroundPicker(),
      onShowLinkAdder: () => surface.props.onShowLinkAdder(),
      onAddCaption: () => surface.props.onAddCaption(),
      setIsCanvasDisabled: (isDisabled: boolean) => surface.props.onSetCanvasDisabled(isDisabled),
    },
    freeArea: {
      // `CanvasLayer` works out the free canvas area from this state, and shows no object tools
      // before it is set.
      onMeasure: (measured: MeasuredDimensions) =>
        surface.setState({ unInsetFreeCanvasDimensions: measured }),
    },
    colorBar: {
      onPreviewColor: (color: string) => previewColor(surface, color),
      onSelectColor: (event: { preventDefault(): void }) => selectColor(surface, event),
      onCancel: () => endColorPreview(surface),
    },
    penPicker: {
      onPenChange: (pen: PenType) => changePen(surface, pen),
      onPenSizeChange: (size: number) => changePenSize(surface, size),
      onEraseAll: () => eraseAll(surface),
      onPenPickerSizeChange(width: number, height: number) {
        // Stored as a plain field, so that the size itself causes no render, and stored first, so
        // that the update after it finds the new size.
        surface.penPickerSize = { width, height };
        updatePensOverlapContent(surface);
      },
    },
  };
}

/**
 * Derived from the function, so a callback added or changed there reaches the types of the
 * controls without a second list.
 */
export type ControlActions = ReturnType<typeof createControlActions>;
