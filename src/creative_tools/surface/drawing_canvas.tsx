/*
 * Renders one `Surface` as a React view and keeps the two in step. Each render hands the surface
 * its newest props and reads its state, which decides on the posters and the player shown. Effects
 * tie it to the document and to panning, and take it down at unmount, while a parent steers it
 * through the handle behind `ref`. Dropped files go to the import queue with their point in canvas
 * pixels. When `currentScreenRecording` has a video address, an overlay shows that video and the
 * drawing area is hidden but stays mounted.
 */
import { type DragEvent, useEffect, useImperativeHandle, useLayoutEffect, useState } from 'react';
import { useViewportEvent } from '../../canvas/engine/page/viewport_events';
import { useStoreState } from '../../library/external_store';
import { Colors } from '../../library/style/colors';
import { StyleSheet } from '../../library/style/discrete';
import { View } from '../../library/views/view';
import { WithFeatureFlags } from '../../services/containers/feature_flags_container';
import { WithLogging } from '../../services/containers/logging_container';
import { WithNetworkConnection } from '../../services/containers/network_connection_container';
import { WithScreenRecordingState } from '../../services/containers/screen_recording_state_container';
import { screenRecordingCountdown } from '../recording/countdowns';
import { CanvasLayer } from './canvas_layer';
import { PageCaptionButton } from './controls/page_caption_button';
import { SurfaceControls } from './controls/surface_controls';
import { listenToDocument } from './document_events';
import { createHandle } from './drawing_canvas_handle';
import type { SurfaceProps } from './drawing_canvas_props';
import { loadAndUploadFiles } from './importing/import_files';
import { getAspectFitCanvasDimensions, toCanvasPoint } from './page_layout';
import { StatusLayer } from './status_layer';
import { Surface } from './surface';
import { leaveHandToolIfEmpty } from './tools/pens';
import { SurfaceKeys } from './tools/surface_keys';
import { PageVideoOverlay } from './video/page_video';
import { exitVideoPlayback } from './video/playback';
import { CanvasVideoPlayer, PosterPlayer } from './video/video_players';

const styles = StyleSheet.create({
  surface: { alignSelf: 'stretch', backgroundColor: Colors.lightGray, flex: 1 },
  // What is clipped must not scroll into sight either when it gets the focus.
  drawingArea: { flex: 1, overflow: 'clip' },
  // What lies under a page's video is out of the way of the Tab key and of screen readers too.
  covered: { visibility: 'hidden' },
});

/** The canvas view with the tools around it. It stays mounted while the user moves between pages. */
function DrawingCanvas(props: SurfaceProps) {
  // The initializer form keeps one surface for the whole mount. A change of page replaces only its
  // `props`, so running imports and the import queue carry on.
  const [surface] = useState(() => new Surface(props));
  // The children's effects run before this component's, and already call the surface.
  surface.props = props;
  const state = useStoreState(surface);
  // Made once, because its methods read the surface when they are called. New props therefore need
  // no new handle, and a parent can hold on to the one it has.
  const [handle] = useState(() => createHandle(surface));
  useImperativeHandle(props.ref, () => handle, [handle]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: it looks at the page, whenever that is another.
  useLayoutEffect(() => leaveHandToolIfEmpty(surface), [surface, props.fabricData]);
  useEffect(() => listenToDocument(surface), [surface]);
  // The surface keeps its identity, so this cleanup runs at unmount and not between pages. It
  // stands after the document effect because React runs cleanups in that order: the listeners are
  // gone before the surface is taken down.
  useEffect(() => () => surface.unmount(), [surface]);
  useViewportEvent('viewport:pan:changed', () => exitVideoPlayback(surface));

  const canvasDimensions = getAspectFitCanvasDimensions(props);
  // The fallback covers null as well as undefined. `videoUrl` is then undefined, which leaves the
  // drawing area visible and the tool keys to their feature flag.
  const { videoUrl, thumbnailUrl, mimeType } = props.currentScreenRecording ?? {};
  // One element for two places: among the controls on a drawn page, or inside the overlay on a
  // video page, where the controls are hidden.
  const captionButton = props.shouldShowCaptionButton && <PageCaptionButton surface={surface} />;

  function drop(event: DragEvent) {
    // Without this the browser would handle the dropped file itself, for instance by opening it in
    // place of the tool. The drop event only comes at all because `onDragOver` prevents its
    // default too.
    event.preventDefault();
    const coords = toCanvasPoint(event, props.dimensions, canvasDimensions);
    // The spread copies the list while the event is still being handled; the import may not reach
    // these files until earlier ones are done.
    void loadAndUploadFiles(surface, [...event.dataTransfer.files], { coords });
  }

  return (
    <View style={styles.surface}>
      <SurfaceKeys
        surface={surface}
        hasToolKeys={!videoUrl && Boolean(props.featureFlags?.enableToolKeyboardShortcuts)}
        isHandSelected={state.selectedPen === 'hand'}
      />
      <View
        style={[styles.drawingArea, Boolean(videoUrl) && styles.covered]}
        onDragOver={(event) => event.preventDefault()}
        onDrop={drop}
      >
        <CanvasLayer surface={surface} dimensions={canvasDimensions} />
        <SurfaceControls surface={surface} canvasDimensions={canvasDimensions}>
          {!videoUrl && captionButton}
        </SurfaceControls>
        <StatusLayer surface={surface} />
        {state.loadingVideos.map((video) => (
          <PosterPlayer key={video.videoId} surface={surface} video={video} />
        ))}
        {state.playbackVideo && (
          <CanvasVideoPlayer
            key={state.playbackVideo.videoId}
            surface={surface}
            video={state.playbackVideo}
            inset={canvasDimensions.inset}
          />
        )}
      </View>
      {videoUrl && (
        <PageVideoOverlay
          {...{ videoUrl, thumbnailUrl, mimeType }}
          isDisabled={props.isCanvasDisabled}
          onReRecord={props.onScreenRecordingDeleted}
        >
          {captionButton}
        </PageVideoOverlay>
      )}
    </View>
  );
}

/** The surface with the page's shared containers: the form that the tool screen renders. */
export const DrawingCanvasHOC = Object.assign(
  WithLogging(WithNetworkConnection(WithFeatureFlags(WithScreenRecordingState(DrawingCanvas)))),
  { countdown: screenRecordingCountdown },
);
