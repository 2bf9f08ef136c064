/*
 * Sets video and audio players side by side in several sizes and states: with two caption tracks,
 * one or none, with a missing source and with one that is still transcoding. Exits from the videos
 * and errors of the first audio player go to report. The only state is the address that the first
 * audio player plays.
 */
import { useState } from 'react';
import { StyleSheet } from '../../../src/library/style/discrete';
import { Screen } from '../../../src/library/views/screen';
import { View } from '../../../src/library/views/view';
import { AudioPlayer } from '../../../src/media/players/audio_player';
import { VideoPlayer, type VideoPlayerProps } from '../../../src/media/players/video_player';
import { Video } from '../../../src/media/players/video_web';
import { FeatureFlagsContainer } from '../../../src/services/containers/feature_flags_container';
import { report } from '../reports';

const BEAN = '/media/bean.webm';
const captions = ['en', 'es'].map((languageCode) => ({
  languageCode,
  captionSrc: `/media/bean.${languageCode}.vtt`,
}));

const styles = StyleSheet.create({
  page: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-start', gap: 30, padding: 20 },
  library: { height: 240, width: 320 },
});

/**
 * The size goes both to the surrounding View and to the player, while style goes to the player
 * alone. The type leaves out exitPlayback because it is set here: it reports the size, such as
 * "360 x 270", followed by "exit".
 */
function Boxed({ width, height, style, ...props }: Omit<VideoPlayerProps, 'exitPlayback'>) {
  return (
    <View style={{ height, width }}>
      <VideoPlayer
        {...{ width, height, style }}
        exitPlayback={() => report(`${width} x ${height}`, 'exit')}
        {...props}
      />
    </View>
  );
}

export default function PlayersShowcase() {
  // Leaving the second audio player replaces this with the missing file, so the first player meets
  // a failing source after it has been mounted with another one, and its onError can be watched.
  const [recording, setRecording] = useState('/media/voice_note.mp3');
  return (
    <Screen style={{ overflow: 'auto' }}>
      <FeatureFlagsContainer featureFlags={{ 'video-captions-mode': 'view' }} />
      <View style={styles.page}>
        <Boxed src={BEAN} width={360} height={270} captions={captions} />
        <Boxed src={BEAN} width={200} height={150} captions={captions.slice(0, 1)} />
        <Boxed src={BEAN} width={150} height={110} />
        <Boxed src="/media/missing.webm" width={300} height={180} />
        <Boxed src="/media/missing.webm" width={150} height={110} isTranscoding />
        <AudioPlayer src={recording} autoPlay={false} onError={() => report('voice', 'error')} />
        <AudioPlayer src="/media/missing.mp3" onExit={() => setRecording('/media/missing.mp3')} />
        <Video sources={[{ src: BEAN }]} controls preload="none" style={styles.library} />
      </View>
    </Screen>
  );
}
