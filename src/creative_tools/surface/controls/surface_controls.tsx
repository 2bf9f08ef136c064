/*
 * Lays out the palette: the tool row, then the caller's children, then the pens. Each render reads
 * the surface's props, state and pen and passes plain values down, next to callbacks that are made
 * once. Without `showDrawingTools` the pen row is left out, and the tool row is told so too.
 */
import { type ReactNode, use, useState } from 'react';
import type { CanvasDimensions } from '../../../canvas/view/canvas_view_props';
import { DiscreteDimensionsContext, StyleSheet } from '../../../library/style/discrete';
import { View } from '../../../library/views/view';
import { useIsLowScreen } from '../../palette/low_screen';
import { PenPicker } from '../../palette/pens/pen_picker';
import { hasSelectableObjects } from '../page_contents';
import type { Surface } from '../surface';
import { shouldShowColorPicker } from '../tools/colors';
import { createControlActions } from './control_actions';
import { ToolRow } from './tool_row';

/**
 * Shared by both pen pickers, which shrink to 200 at the least and differ only in how wide they
 * may grow.
 */
const PEN_PICKER = { flexGrow: 1, flexShrink: 1, height: 85, minWidth: 200 };

const styles = StyleSheet.create({
  penRow: { flexDirection: 'row', justifyContent: 'center' },
  besideColorBar: { paddingHorizontal: 50 },
  penPicker: { ...PEN_PICKER, maxWidth: 600 },
  penPickerOnTablet: { ...PEN_PICKER, maxWidth: 549 },
});

interface SurfaceControlsProps {
  surface: Surface;
  canvasDimensions: CanvasDimensions;
  /** Lies over the tool row and under the pens. */
  children?: ReactNode;
}

/** The palette around the canvas. Presses between its controls reach the canvas. */
export function SurfaceControls({ surface, canvasDimensions, children }: SurfaceControlsProps) {
  const { props, state, pen } = surface;
  // The initialiser runs on the first render only, so the memoised `ToolRow` gets the same
  // `actions` each time. It also binds them to the first surface: a different one needs a remount,
  // for instance through a new `key`.
  const [actions] = useState(() => createControlActions(surface));
  const { fullScreenTabletAspectRatio: isTablet } = use(DiscreteDimensionsContext);
  const isLowScreen = useIsLowScreen();
  // While a recording is being saved, a photo or video is still possible if the host supplies its
  // own function for it. With only `takeCanvasPhoto` given, photos stay enabled, and videos and
  // recording are disabled.
  const { isSavingRecording = false, takeCanvasPhoto, takeCanvasVideo } = props;
  // Only the hand makes the pens duck; with another pen selected they stay up even over content.
  // Ducked pens also let presses through to what lies behind them, whatever the feature flag says.
  const duckPens = state.pensOverlapContent && state.selectedPen === 'hand';
  // The canvas size goes to `ToolRow` as two numbers, because `memo` compares props one by one: a
  // new dimensions object with equal numbers then causes no render.
  return (
    <>
      <ToolRow
        actions={actions}
        canvasWidth={canvasDimensions.width}
        canvasHeight={canvasDimensions.height}
        viewportIsVisible={props.viewportIsVisible}
        showDrawingTools={props.showDrawingTools}
        showCaptionButtonInMoreMenu={props.showCaptionButtonInMoreMenu}
        isRecordingDisabled={isSavingRecording}
        isPhotoDisabled={isSavingRecording && !takeCanvasPhoto}
        isVideoDisabled={isSavingRecording && !takeCanvasVideo}
        showColorBar={shouldShowColorPicker(state)}
        color={pen.color}
      />
      {children}
      {props.showDrawingTools && (
        <View
          pointerEvents="box-none"
          style={[styles.penRow, isLowScreen && styles.besideColorBar]}
        >
          <PenPicker
            {...actions.penPicker}
            style={isTablet ? styles.penPickerOnTablet : styles.penPicker}
            dimensions={props.dimensions}
            pens={props.pens}
            pen={state.selectedPen}
            size={pen.size}
            shouldShowHandTool={hasSelectableObjects(props.fabricData)}
            shouldShowPointerTool={props.screenRecordingState?.isActive() ?? false}
            duckPens={duckPens}
            allowInteractionBehindPens={
              duckPens || Boolean(props.featureFlags?.allowCanvasInteractionBehindPens)
            }
            hasFullScreenTabletAspectRatio={isTablet}
          />
        </View>
      )}
    </>
  );
}
