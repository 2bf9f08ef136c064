/*
 * Shows a video in place of the canvas and lets the back key stop it. The player arrives through
 * onReady and is kept in state, and both the context menu and the back key wait for it. The
 * player's own events then decide whether the back key is taken. The video element is keyed by its
 * address, so another address mounts a new one.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { useBackKey } from '../../../library/back_key';
import { getMimeTypeFromUrl } from '../../../library/component_utils';
import { Colors } from '../../../library/style/colors';
import { StyleSheet } from '../../../library/style/discrete';
import { View } from '../../../library/views/view';
import type { LibraryPlayer } from '../../../media/players/video_js_player';
import { Video } from '../../../media/players/video_web';
import { VideoContextMenu } from '../../recording/video_context_menu';

const styles = StyleSheet.create({
  overlay: { ...StyleSheet.absoluteFill, backgroundColor: Colors.lightGray },
  video: { flex: 1 },
});

interface PageVideoOverlayProps {
  videoUrl: string;
  thumbnailUrl?: string;
  mimeType?: string;
  isDisabled: boolean;
  onReRecord: () => void;
  /** Lies over the video. */
  children?: ReactNode;
}

/** A page that consists of a video shows it in place of the canvas and its tools. */
export function PageVideoOverlay({
  videoUrl,
  thumbnailUrl,
  mimeType = getMimeTypeFromUrl(videoUrl),
  isDisabled,
  onReRecord,
  children,
}: PageVideoOverlayProps) {
  const [player, setPlayer] = useState<LibraryPlayer>();
  useBackKeyToStop(player);
  return (
    <View style={styles.overlay} pointerEvents={isDisabled ? 'none' : 'auto'}>
      <Video
        key={videoUrl}
        style={styles.video}
        controls
        autoplay={false}
        poster={thumbnailUrl}
        sources={[{ src: videoUrl, type: mimeType }]}
        onReady={setPlayer}
      />
      {player && <VideoContextMenu player={player} onReRecord={onReRecord} />}
      {children}
    </View>
  );
}

/** The phone's back key ends a video that plays or fills the screen, before it ends the tool. */
function useBackKeyToStop(player: LibraryPlayer | undefined): void {
  // True while the video plays or fills the screen, so a paused video in full screen still holds
  // the back key.
  const [isWatched, setIsWatched] = useState(false);
  useEffect(() => {
    if (!player) return;
    const update = () => setIsWatched(!player.paused() || Boolean(player.isFullscreen()));
    const events = ['play', 'pause', 'fullscreenchange'];
    player.on(events, update);
    return () => {
      // The player may have been disposed of before this cleanup runs, and then its listeners are
      // left alone.
      if (!player.isDisposed()) player.off(events, update);
      // Without this, a player that goes away while playing would leave the back key taken.
      setIsWatched(false);
    };
  }, [player]);
  // One press does both: a video playing in full screen is paused and also leaves full screen.
  useBackKey(() => {
    player?.pause();
    if (player?.isFullscreen()) void player.exitFullscreen();
  }, isWatched);
}
