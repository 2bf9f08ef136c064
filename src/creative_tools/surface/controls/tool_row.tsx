/*
 * Draws the mini-map and tools at the left, the colour bar at the right, and between them an empty
 * view whose measured size is reported to the surface as free room. A tracker around each side
 * tells its render function whether it is touched and whether it is the target of that touch. When
 * it is touched without being the target, the controls at the left let the pointer through and the
 * colour bar slides aside, so a stroke can pass.
 */
import { memo, use } from 'react';
import { Viewport } from '../../../canvas/engine/mini_map/viewport';
import { pictureSizeFor } from '../../../canvas/engine/mini_map/viewport_layout';
import {
  HIDE_TOOL_ON_DRAWING_DISTANCE_PIXELS as NEAR,
  TO_THE_EDGE,
} from '../../../library/input/hit_slop';
import { TouchTracker } from '../../../library/input/touch_tracker';
import { DiscreteDimensionsContext, StyleSheet } from '../../../library/style/discrete';
import { MeasuredView } from '../../../library/views/measured';
import { View } from '../../../library/views/view';
import { ColorPickerBar } from '../../palette/color_bar/color_picker_bar_web';
import { useIsLowScreen } from '../../palette/low_screen';
import { SLIDE_BACK_MS, SLIDE_OUT_MS, slideTo } from '../../palette/slide';
import { DrawingToolButtons } from '../../palette/tool_column/drawing_tool_buttons';
import type { ControlActions } from './control_actions';

/** Menus may lie over the room that the mini-map takes, but for this much of it. */
const KEPT_OF_MINI_MAP = 16;

/**
 * On a low screen the tracker of the colour bar reaches 80 below the row, into the pen row, which
 * `SurfaceControls` pads by 50 on both sides to leave room. `aside` moves the bar by 60, more than
 * its greatest width of 50.
 */
const styles = StyleSheet.create({
  row: { flex: 1, flexDirection: 'row' },
  leftTracker: { alignItems: 'flex-start', justifyContent: 'center', overflow: 'visible' },
  leftControls: { alignItems: 'flex-start', flex: 1 },
  fill: { flex: 1 },
  colorTracker: { marginTop: 80, overflow: 'visible' },
  // On a low screen the mini-map lies beside the tool column, and the colour bar reaches down beside the pens.
  lowLeftControls: { paddingTop: 10 },
  miniMapBesideColumn: { left: 50, position: 'absolute', top: 0 },
  longColorTracker: { marginBottom: -80, marginTop: 70 },
  colorBar: { flex: 1, small: { width: 35 }, medium: { width: 40 }, large: { width: 50 } },
  colorBarOnTablet: { flex: 1, width: 40 },
  aside: slideTo({ x: 60 }, SLIDE_OUT_MS),
  inPlace: slideTo({}, SLIDE_BACK_MS),
  hidden: { display: 'none' },
});

interface ToolRowProps {
  actions: ControlActions;
  canvasWidth: number;
  canvasHeight: number;
  viewportIsVisible: boolean;
  showDrawingTools: boolean;
  showCaptionButtonInMoreMenu?: boolean;
  isRecordingDisabled: boolean;
  isPhotoDisabled: boolean;
  isVideoDisabled: boolean;
  /**
   * Hides the bar by style alone: it stays mounted as long as the drawing tools are shown.
   */
  showColorBar: boolean;
  color: string;
}

/** The mini-map and the tool column on the left, the colour bar on the right, and the free room between them. */
export const ToolRow = memo(function ToolRow({
  actions,
  canvasWidth,
  canvasHeight,
  viewportIsVisible,
  showDrawingTools,
  showCaptionButtonInMoreMenu = false,
  isRecordingDisabled,
  isPhotoDisabled,
  isVideoDisabled,
  showColorBar,
  color,
}: ToolRowProps) {
  const { fullScreenTabletAspectRatio: isTablet } = use(DiscreteDimensionsContext);
  const isLowScreen = useIsLowScreen();
  const canvas = { width: canvasWidth, height: canvasHeight };
  // How far the free area reaches back under the mini-map. A picture 100 wide gives 100 - 16 = 84,
  // so the measured view gets a left margin of -84. On a low screen the mini-map is positioned
  // absolutely and takes no width in the row, which gives 0. A picture narrower than 16 would give
  // a negative number, and `Math.max` turns that into 0 where the margin is set.
  const overMiniMap =
    viewportIsVisible && !isLowScreen ? pictureSizeFor(canvas).width - KEPT_OF_MINI_MAP : 0;

  // Outside the trackers' functions, so that a passing stroke doesn't render them.
  const miniMap = (
    <View pointerEvents="box-none" style={isLowScreen && styles.miniMapBesideColumn}>
      <Viewport {...actions.miniMap} canvasDimensions={canvas} visible={viewportIsVisible} />
    </View>
  );
  // Without drawing tools this is `false`, which React renders as nothing, while the mini-map
  // keeps its place.
  const toolColumn = showDrawingTools && (
    <DrawingToolButtons
      {...actions.toolColumn}
      showCaptionButtonInMoreMenu={showCaptionButtonInMoreMenu}
      isRecordingDisabled={isRecordingDisabled}
      isPhotoDisabled={isPhotoDisabled}
      isVideoDisabled={isVideoDisabled}
      hasFullScreenTabletAspectRatio={isTablet}
    />
  );
  // When only a tracker's touch flags change, its function returns this very same element again,
  // and React skips a child whose element is identical. The wrapper gets its new style and the bar
  // is left alone.
  const colorBar = (
    <ColorPickerBar
      {...actions.colorBar}
      color={color}
      style={isTablet ? styles.colorBarOnTablet : styles.colorBar}
    />
  );

  // The row and its wrappers use `box-none` and the measured view `none`, so presses between the
  // controls fall through to the canvas. The measured view stays in the row even without drawing
  // tools, so the free area is still reported then.
  return (
    <View pointerEvents="box-none" style={styles.row}>
      <TouchTracker
        style={styles.leftTracker}
        hitSlopTop={NEAR}
        hitSlopRight={NEAR}
        hitSlopBottom={NEAR}
        hitSlopLeft={TO_THE_EDGE}
      >
        {(isTouched, isTouchTarget) => (
          <View
            pointerEvents={isTouched && !isTouchTarget ? 'none' : 'box-none'}
            style={[styles.leftControls, isLowScreen && styles.lowLeftControls]}
          >
            {miniMap}
            {toolColumn}
          </View>
        )}
      </TouchTracker>
      <MeasuredView
        {...actions.freeArea}
        pointerEvents="none"
        style={[styles.fill, { marginLeft: -Math.max(0, overMiniMap) }]}
      />
      {showDrawingTools && (
        <TouchTracker
          style={[styles.colorTracker, isLowScreen && styles.longColorTracker]}
          hitSlopTop={NEAR}
          hitSlopBottom={NEAR}
          hitSlopLeft={NEAR}
        >
          {(isTouched, isTouchTarget) => (
            <View
              pointerEvents="box-none"
              style={[
                styles.fill,
                isTouched && !isTouchTarget ? styles.aside : styles.inPlace,
                !showColorBar && styles.hidden,
              ]}
            >
              {colorBar}
            </View>
          )}
        </TouchTracker>
      )}
    </View>
  );
});
