/*
 * Turns the screen's state into the props of the drawing surface and lays the surface out in the
 * room it has. The outer view reports its measured size into the state, and the surface mounts
 * once that size, a drawing and the fonts are there; a spinner stands in until then. What happens
 * on the surface goes back through callbacks that act on the screen, and the changed state comes
 * down again with the next render. A subscription beside this loop watches for a page that gains a
 * video and resets the zoom.
 */
import { use, useEffect, useMemo } from 'react';
import { OutsideClickHandler } from '../../../library/input/outside_click_handler';
import { ActivityIndicator } from '../../../library/status/activity_indicator';
import { TransientStatusMessage } from '../../../library/status/transient_status_message';
import { Colors } from '../../../library/style/colors';
import { DiscreteDimensionsContext, StyleSheet } from '../../../library/style/discrete';
import { MeasuredView } from '../../../library/views/measured';
import { View } from '../../../library/views/view';
import { DrawingCanvasHOC } from '../../surface/drawing_canvas';
import { type PassedToSurface, SURFACE_PROPS } from '../drawing_tool_screen_props';
import { pictureOfPage } from '../saving/page_pictures';
import type { ToolScreen } from '../tool_screen';
import { areDrawingToolsShown, isReady, isVideoPage, isZoomDisabled } from '../tool_state';
import type { ScreenPartProps } from './screen_part';
import { createSurfaceCallbacks } from './surface_callbacks';

/** Outside-click targets that act on the selected object, or leave it alone. */
const KEEPS_SELECTION = ['ZoomButton', 'AudioEditor', 'Modal', 'AccessibilitySettings'];

const styles = StyleSheet.create({
  area: { flex: 1, flexDirection: 'row', overflow: 'hidden' },
  content: { flex: 1 },
  overlay: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  // A spinner alone is lost among the strokes of a full page.
  disc: { backgroundColor: Colors.white, borderRadius: 30, padding: 12 },
  spinner: { ...StyleSheet.absoluteFill, position: 'fixed' },
});

/** The drawing surface, in the room that the page drawer leaves it. */
export function CanvasArea({ screen, state, toolProps }: ScreenPartProps) {
  const { size } = use(DiscreteDimensionsContext);
  // The callbacks include the surface's ref. React calls a ref function whose identity has changed
  // with null and then with the handle again, so building them at each render could leave
  // `screen.drawingCanvas` empty for a moment.
  const callbacks = useMemo(() => createSurfaceCallbacks(screen), [screen]);
  // The effect hands back what `subscribe` returned as its cleanup, so the subscription ends on
  // unmount or when another screen is passed in.
  useEffect(() => zoomOutForNewVideo(screen), [screen]);

  const { drawingState: drawing, contentDimensions, captionStatusMessage } = state;
  const showDrawingTools = areDrawingToolsShown(state);
  // On a page without video and with the drawing tools shown, every size but xlarge puts the
  // caption button in the menu, which makes `showCaptionButton` false. At xlarge it stands on its
  // own, provided that no popover has hidden it.
  const isCaptionInMoreMenu = size !== 'xlarge' && !isVideoPage(state) && showDrawingTools;
  const showCaptionButton =
    state.showAllTools && state.isCaptionButtonVisible && !isCaptionInMoreMenu;

  // The measuring view has to render even while the surface can't: `contentDimensions` comes from
  // its `onMeasure`, and without it the spinner would never give way.
  return (
    <MeasuredView
      testID=":canvas-area"
      aria-busy={!isReady(state) || state.isLeavingPage}
      style={styles.area}
      onMeasure={(measured) => screen.setState({ contentDimensions: measured })}
    >
      {drawing && contentDimensions && !toolProps.isFontLoading ? (
        <OutsideClickHandler
          style={styles.content}
          onOutsideClick={(_event, target) => {
            // A press without a named target counts as outside and deselects, as does a name that
            // isn't in the list.
            if (!KEEPS_SELECTION.includes(target ?? ''))
              screen.drawingCanvas?.deselectActiveObjects();
          }}
        >
          <DrawingCanvasHOC
            {...callbacks}
            {...passedToSurface(toolProps)}
            dimensions={contentDimensions}
            pageId={drawing.currentPageId()}
            fabricData={drawing.currentFabricData()}
            pagePicture={pictureOfPage(state, drawing.currentPageId())}
            captionData={drawing.currentCaptionData()}
            currentScreenRecording={drawing.currentVideoData()}
            itemId={toolProps.item?.item_id}
            clipboardId={screen.clipboardId}
            pens={state.pens}
            labelStylePreset={state.labelStylePreset}
            shapeStylePreset={state.shapeStylePreset}
            isCanvasDisabled={state.isCanvasDisabled}
            isAddingFullSizeLink={state.isAddingFullSizeLink}
            showDrawingTools={showDrawingTools}
            viewportIsVisible={!isZoomDisabled(state)}
            shouldShowCaptionButton={showCaptionButton}
            showCaptionButtonInMoreMenu={isCaptionInMoreMenu}
            captionStatusMessage={captionStatusMessage}
            isSavingRecording={state.isSavingRecording}
          />
          {(state.isLeavingPage || state.isWaitingForCamera) && (
            <View pointerEvents="none" style={styles.overlay}>
              <ActivityIndicator size="large" style={styles.disc} />
            </View>
          )}
          {captionStatusMessage && !showCaptionButton && (
            <View pointerEvents="none" style={styles.overlay}>
              <TransientStatusMessage
                statusMessage={captionStatusMessage}
                onFadeOutStatusMessage={callbacks.handleFadeOutCaptionStatusMessage}
              />
            </View>
          )}
        </OutsideClickHandler>
      ) : (
        <ActivityIndicator size="large" pointerEvents="none" style={styles.spinner} />
      )}
    </MeasuredView>
  );
}

/**
 * Picks the listed props, so the rest of the tool's props stay out of the surface. The result is
 * spread before the props written out above, which therefore win if a name occurs in both.
 */
function passedToSurface(toolProps: PassedToSurface): PassedToSurface {
  return Object.fromEntries(SURFACE_PROPS.map((name) => [name, toolProps[name]]));
}

/** A page video can't be zoomed, so there would be no way back to the whole page. */
function zoomOutForNewVideo(screen: ToolScreen): () => void {
  return screen.subscribe((state, previous) => {
    // Turning to a page that already has a video is not a new video, so the page must be the same
    // before and after the change.
    const isSamePage =
      state.drawingState?.currentPageId() === previous.drawingState?.currentPageId();
    // Only the step from no video to a video on one page counts. Later changes of state on that
    // page find a video on both sides and leave the zoom alone.
    if (isSamePage && isVideoPage(state) && !isVideoPage(previous))
      screen.drawingCanvas?.zoomOut(true);
  });
}
