/*
 * Renders the fabric canvas in a layer that fills the surface, and connects the two in both
 * directions. Downwards go the page's data, the pen, the dimensions and the drawing mode; upwards
 * come the canvas's events, which go straight to the host's props or through tool functions that
 * take the surface. The ref stores the view on the surface, and that is how the clipboard and
 * control functions reach it. The tools of an object are drawn by a render callback, once the free
 * area is known.
 */
import { useCallback } from 'react';
import type { CanvasView } from '../../canvas/view/canvas_view';
import type { CanvasDimensions, CanvasViewProps } from '../../canvas/view/canvas_view_props';
import { OrvaneFabricCanvas } from '../../canvas/view/orvane_fabric_canvas_web';
import { Colors } from '../../library/style/colors';
import { StyleSheet } from '../../library/style/discrete';
import { View } from '../../library/views/view';
import { ObjectTools } from '../objects/object_tools';
import { placeCameraResults } from './importing/cameras';
import { objectToolsOwnerOf } from './object_tools_owner';
import { getFreeCanvasDimensions } from './page_layout';
import type { Surface } from './surface';
import { followSelection } from './tools/colors';
import { selectHand, updatePensOverlapContent } from './tools/pens';
import { enterVideoPlayback, refreshPlaybackVideo, showVideoDisabledPill } from './video/playback';

/** The canvas lies below the controls, and yet an object's open menu lies over them. */
const NO_STACKING_CONTEXT = { zIndex: 'auto' };

/**
 * A fixed page has a width and height of its own and is centred by `layer`; a freeform page
 * overrides that centring with `alignSelf: 'stretch'` and takes the whole layer.
 */
const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    ...NO_STACKING_CONTEXT,
    alignItems: 'center',
    justifyContent: 'center',
  },
  freeformPage: { ...NO_STACKING_CONTEXT, alignSelf: 'stretch', flex: 1 },
  fixedPage: { ...NO_STACKING_CONTEXT, shadowColor: Colors.transparentBlack20, shadowRadius: 6 },
});

interface CanvasLayerProps {
  surface: Surface;
  /**
   * A truthy `inset` selects the fixed page with this exact width and height; otherwise both
   * numbers are left out of the style.
   */
  dimensions: CanvasDimensions;
}

/** The canvas view in its place, wired to the surface. */
export function CanvasLayer({ surface, dimensions }: CanvasLayerProps) {
  const { props, state } = surface;
  const { width, height, inset } = dimensions;
  const measured = state.unInsetFreeCanvasDimensions;
  // The measurement comes from the `freeArea.onMeasure` action of the controls. Until it has
  // arrived `free` is falsy, so the canvas is told of no free area and `renderObjectTools` draws
  // nothing.
  const free = measured && getFreeCanvasDimensions(measured, props.dimensions, dimensions);
  // The surface keeps the view after it is gone: a picker may still answer, and then finds no page.
  const keepView = useCallback(
    (view: CanvasView | null) => {
      // React passes null when the view unmounts, and that call is skipped. The callback changes
      // only with `surface`: a new function on each render would make React detach and attach the
      // ref every time.
      if (view) surface.view = view;
    },
    [surface],
  );
  return (
    <View style={styles.layer}>
      <OrvaneFabricCanvas
        ref={keepView}
        testID=":drawing-canvas"
        style={inset ? [styles.fixedPage, { width, height }] : styles.freeformPage}
        dimensions={dimensions}
        freeCanvasDimensions={free}
        renderObjectTools={(view, interaction) =>
          free && (
            <ObjectTools
              view={view}
              state={interaction}
              owner={objectToolsOwnerOf(surface)}
              freeCanvasDimensions={free}
            />
          )
        }
        isCanvasDisabled={props.isCanvasDisabled}
        drawingMode={state.selectedPen === 'hand' ? 'select' : 'draw'}
        pen={surface.pen}
        labelStylePreset={props.labelStylePreset}
        shapeStylePreset={props.shapeStylePreset}
        fabricData={props.fabricData}
        pageId={props.pageId}
        pagePicture={props.pagePicture}
        onFabricDataChanged={props.updateHistory}
        onLeftPageChanged={props.onLeftPageChanged}
        setDeserializing={(isCanvasDeserializing) => surface.setState({ isCanvasDeserializing })}
        onDeserialize={(...outcome) => {
          // The host hears of the outcome first. The playback video and the overlap with the pens
          // are refreshed after it, because a load can change what is on the page.
          surface.props.onDeserialize(...outcome);
          refreshPlaybackVideo(surface);
          updatePensOverlapContent(surface);
        }}
        onDeserializingAndImageLoadingDone={props.onDeserializingAndImageLoadingDone}
        onFailedObjectDeserialization={props.onFailedObjectDeserialization}
        onCanvasInitialized={props.onCanvasInitialized}
        addExternalAssetsToCanvas={() => placeCameraResults(surface)}
        onObjectModified={() => updatePensOverlapContent(surface)}
        onObjectSelectionChanged={({ selected }, preset) =>
          followSelection(surface, selected?.[0], preset)
        }
        onActiveObjectLockStatusChanged={() => followSelection(surface)}
        onRequestSelectionMode={() => selectHand(surface)}
        enterVideoPlayback={(video) => enterVideoPlayback(surface, video)}
        showVideoDisabledPill={() => showVideoDisabledPill(surface)}
        performanceSettings={props.performanceSettings}
        needsiOS10FontHacks={props.needsiOS10FontHacks}
        handleiOSCanvasImageAssetFirewalling={props.handleiOSCanvasImageAssetFirewalling}
        {...hostLabelEditor(surface)}
      />
    </View>
  );
}

/** While a host edits a label by itself, the colour bar has nothing to colour. */
function hostLabelEditor(
  surface: Surface,
): Pick<CanvasViewProps, 'editTextLabel' | 'finishEditTextLabel'> {
  const { editTextLabel, hideCanvasLabel } = surface.props;
  // An empty object adds no keys when it is spread into the canvas's props, so without a host
  // editor neither callback is passed at all.
  if (!editTextLabel) return {};
  return {
    editTextLabel(label) {
      // The flag goes up before the host's editor is called, and of these two callbacks only
      // `finishEditTextLabel` takes it down again. That is why they are handed over as a pair.
      surface.setState({ isEditingLabelWithCustomTextEditing: true });
      return editTextLabel(label);
    },
    finishEditTextLabel() {
      surface.setState({ isEditingLabelWithCustomTextEditing: false });
      hideCanvasLabel?.();
    },
  };
}
