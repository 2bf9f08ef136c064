/*
 * Shows the button of a voice and, while its parent holds the voice active, mounts an audio player
 * placed from the same position. The parent owns both the active and the focused flag: pressing,
 * hovering, leaving and clicking outside only call back, and the next props decide what is seen.
 * Losing the focus hides the player with a style and does not unmount it.
 */
import { Images } from '../../library/pictures/images';
import type { Style } from '../../library/primitives/style';
import { PopoutAudioPlayerStyle } from '../../library/style/style_constants';
import { View } from '../../library/views/view';
import { AudioPlayer } from '../../media/players/audio_player';
import { SHARED_LAYERS } from '../page/page_layout';
import { AreaActionButton } from './area_action_button';
import { getPopoutPositionStyle, type PopoutPlacement } from './popout_style';
import { useReportWhile } from './use_report_while';

interface VoiceButtonProps {
  audioSrc: string;
  logData: Record<string, unknown>;
  placement: PopoutPlacement;
  buttonSize: number;
  outline: Style | undefined;
  /** Whether the voice has its player, which goes on playing while it is not seen. */
  isActive: boolean;
  isFocused: boolean;
  isDisabled: boolean;
  onFocusChange: (isFocused: boolean) => void;
  onPlay: () => void;
  /** Takes the player away. */
  onExit: () => void;
  onOpenAudioPlayer?: () => void;
  onCloseAudioPlayer?: () => void;
}

/** Plays a voice recording in a small player that opens over the button. */
export function VoiceButton({
  audioSrc,
  logData,
  placement,
  isActive,
  isFocused,
  onFocusChange,
  onPlay,
  onExit,
  onOpenAudioPlayer,
  onCloseAudioPlayer,
  ...button
}: VoiceButtonProps) {
  const isOpen = isActive && isFocused;
  // Open means seen, not playing. When the pointer leaves, `onCloseAudioPlayer` is told although
  // the player stays mounted, and pointing at the button again tells `onOpenAudioPlayer` once
  // more.
  useReportWhile(isOpen, onOpenAudioPlayer, onCloseAudioPlayer);
  return (
    <View
      style={[SHARED_LAYERS, { position: 'absolute' }]}
      onMouseLeave={() => onFocusChange(false)}
    >
      <AreaActionButton
        {...button}
        testID=":follow-audio"
        accessibilityLabel="Listen to audio"
        picture={Images.Icons.audio_black}
        position={placement.position}
        isHighlighted={isActive || isFocused}
        onFocus={() => onFocusChange(true)}
        onHoverStart={() => {
          // Hovering brings back a player that is there already. Before that it changes nothing,
          // whereas `onFocus` has no such condition and can highlight a button that has no player
          // yet.
          if (isActive) onFocusChange(true);
        }}
        onPress={onPlay}
      />
      {isActive && (
        <AudioPlayer
          src={audioSrc}
          logData={{
            ...logData,
            assetS3Id: audioSrc,
            origin: 'Error on audio element in collection feed item',
          }}
          style={[
            getPopoutPositionStyle(PopoutAudioPlayerStyle.width, placement, button.buttonSize),
            !isOpen && { display: 'none' },
          ]}
          onOutsideClick={() => onFocusChange(false)}
          onExit={onExit}
        />
      )}
    </View>
  );
}
