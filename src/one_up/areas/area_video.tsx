import { useEffect, useRef, useState } from 'react';
import { Environment } from '../../bridge/environment';
import type { ButtonHandle } from '../../library/buttons/button';
import { usePageEvent } from '../../library/event_dispatcher';
import { leaveFullScreen } from '../../media/controls/fullscreen';
import { VideoPlayer } from '../../media/players/video_player';
import type { ClickMapArea, VideoPayload } from '../page/feed_item_record';
import { turnedBoxOf } from '../page/page_layout';
import { STOP_AUDIO_EVENT } from './stop_audio_event';
import { useReportWhile } from './use_report_while';

interface AreaVideoProps {
  area: ClickMapArea;
  video: VideoPayload;
  scale: number;
  isActive: boolean;
  /** Whether the keyboard goes along when the video becomes active. */
  takesFocus: boolean;
  logData: Record<string, unknown>;
  onExit: () => void;
  onPlayVideo?: () => void;
  onStopVideo?: () => void;
}

/** The controls for comments on the page around the viewer. A press on them doesn't stop the video. */
const COMMENT_CONTROLS = '.sp-comment-box, .sp-btn-show-comment > *, .sp-btn-post-comment > *';

/** A video in its place on the picture: ready from the start, and seen while it is active. */
export function AreaVideo({
  area,
  video,
  scale,
  isActive,
  takesFocus,
  logData,
  onExit,
  onPlayVideo,
  onStopVideo,
}: AreaVideoProps) {
  const media = useRef<HTMLVideoElement>(null);
  const playPause = useRef<ButtonHandle>(null);
  const { width, height, ...place } = turnedBoxOf(area, scale);
  const hasFailed = useRef(false);
  const [attempt, setAttempt] = useState(1);
  useReportWhile(isActive, undefined, onStopVideo);
  // It loads before anybody wants it: the network may have come back since.
  useEffect(() => {
    if (!isActive || !hasFailed.current) return;
    hasFailed.current = false;
    setAttempt((last) => last + 1);
  }, [isActive]);
  useEffect(() => {
    if (!isActive) media.current?.pause();
    else if (takesFocus) playPause.current?.focus();
  }, [isActive, takesFocus]);
  usePageEvent(STOP_AUDIO_EVENT, () => {
    if (!isActive || media.current?.played.length !== 0) return;
    onExit();
    leaveFullScreen(media.current);
  });
  return (
    <VideoPlayer
      key={attempt}
      src={video.videoSrc}
      captions={video.captions}
      isTranscoding={video.is_transcoding}
      logData={{
        ...logData,
        assetS3Id: video.videoSrc_S3id,
        origin: 'Error on video element in collection feed item',
      }}
      style={[place, !isActive && { display: 'none' }]}
      width={width}
      height={height}
      angle={area.angle}
      autoPlay={isActive}
      controlsList={Environment.platform === Environment.WEB ? undefined : 'nodownload'}
      videoRef={media}
      playPauseRegionRef={playPause}
      onPlay={({ currentTarget }) => {
        if (isActive) onPlayVideo?.();
        // A press that waited for a second one may come when the video has been closed.
        else currentTarget.pause();
      }}
      onError={() => {
        hasFailed.current = true;
      }}
      exitPlayback={({ target }) => {
        const isComment = target instanceof Element && target.matches(COMMENT_CONTROLS);
        if (isActive && !isComment) onExit();
      }}
    />
  );
}
