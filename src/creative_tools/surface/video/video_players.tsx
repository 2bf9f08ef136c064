/*
 * Renders the two kinds of player that a surface needs: a hidden one that loads a new video for
 * its poster, and one that lies over the canvas. The second follows isPlaying: an effect starts
 * the element, and its cleanup pauses it. While it plays, each render of the main canvas calls
 * followPlayingVideo, which stores a new place when the object has moved.
 */
import { useEffect, useRef } from 'react';
import { useBackKey } from '../../../library/back_key';
import type { ButtonHandle } from '../../../library/buttons/button';
import { StyleSheet } from '../../../library/style/discrete';
import { readCaptionTracks } from '../../../media/captions/caption_tracks';
import { leaveFullScreen } from '../../../media/controls/fullscreen';
import { VideoPlayer } from '../../../media/players/video_player';
import type { Surface } from '../surface';
import type { LoadingVideo, PlaybackVideo } from './overlay_video';
import { exitVideoPlayback, followPlayingVideo } from './playback';

const styles = StyleSheet.create({ hidden: { display: 'none' }, overCanvas: { zIndex: 100 } });

const logDataOf = ({ props }: Surface, origin: string, assetS3Id?: unknown) => ({
  itemId: props.itemId,
  itemPageId: props.pageId,
  assetS3Id,
  origin,
});

/**
 * Its callbacks settle the promise that takePoster waits for: loading starts the seek to the
 * poster's frame, and an error rejects.
 */
export function PosterPlayer({ surface, video }: { surface: Surface; video: LoadingVideo }) {
  return (
    <VideoPlayer
      style={styles.hidden}
      src={video.videoSrc}
      width={0}
      height={0}
      logData={logDataOf(surface, 'Error on video element adding new upload to canvas')}
      exitPlayback={() => {}}
      onLoadedData={({ currentTarget }) => video.onLoaded(currentTarget)}
      onError={video.onError}
    />
  );
}

interface CanvasVideoPlayerProps {
  surface: Surface;
  video: PlaybackVideo;
  /** Where the canvas lies on the surface. */
  inset?: { x: number; y: number };
}

/** Lies exactly over the video's object while it plays. */
export function CanvasVideoPlayer({ surface, video, inset }: CanvasVideoPlayerProps) {
  const { videoSrc, videoS3Id, x, y, width, height, angle, isPlaying } = video;
  const element = useRef<HTMLVideoElement>(null);
  const playPauseRegion = useRef<ButtonHandle>(null);

  // Place and size are left out of the dependencies on purpose of continuity: followPlayingVideo
  // changes them during playback, and a rerun would pause and start the video each time.
  useEffect(() => {
    // Nothing needs pausing here, because the cleanup of the playing run has done it.
    if (!isPlaying) return;
    // The player shows a video's errors itself, and a pause may come before the start.
    element.current?.play().catch(() => {});
    if (surface.props.featureFlags?.canvasKeyboardNavigation) playPauseRegion.current?.focus();
    const { _canvas: canvas } = surface.view;
    const stopFollowing = canvas.on('after:render', ({ ctx }) => {
      // A thumbnail is rendered too, with a viewport of its own.
      if (ctx === canvas.getContext()) followPlayingVideo(surface);
    });
    // Runs when playback ends and also when the player is unmounted, so no listener stays on the
    // canvas.
    return () => {
      stopFollowing();
      element.current?.pause();
    };
  }, [surface, isPlaying]);

  // Taken only while the video plays. It ends playback first and then full screen, if the element
  // is still there.
  useBackKey(() => {
    exitVideoPlayback(surface);
    if (element.current) leaveFullScreen(element.current);
  }, isPlaying);

  // Has to stay below the hooks, which React needs in the same order on every render.
  if (!videoSrc) return null;
  // The object's place counts from the canvas and the player's from the surface: x 40 with an
  // inset of 16 gives left 56, and without an inset 40.
  const place = { left: x + (inset?.x ?? 0), top: y + (inset?.y ?? 0) };
  return (
    <VideoPlayer
      style={[
        styles.overCanvas,
        { ...place, transform: [{ rotate: `${angle}deg` }] },
        !isPlaying && styles.hidden,
      ]}
      {...{ width, height, angle }}
      src={videoSrc}
      captions={readCaptionTracks(video.captions)}
      isTranscoding={video.isTranscoding}
      logData={logDataOf(surface, 'Error on video element in canvas', videoS3Id)}
      exitPlayback={() => exitVideoPlayback(surface)}
      videoRef={element}
      playPauseRegionRef={playPauseRegion}
    />
  );
}
